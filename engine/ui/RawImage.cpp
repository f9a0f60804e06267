/*
 * Draws one quad over the object's own rect with the chosen part of the texture, and marks itself
 * changed when the texture differs or a part is set.
 */
#include "engine/ui/RawImage.h"

#include "engine/render/Texture.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(RawImage)

void RawImage::SetTexture(Texture* newTexture) {
    if (texture == newTexture) return;
    texture = newTexture;
    MarkChanged();
}

void RawImage::SetSource(const TextureArea& area) {
    source = area;
    MarkChanged();
}

void RawImage::Build(UiMesh& mesh) {
    if (!texture) return;
    mesh.UseTexture(texture.Get());
    mesh.AddQuad(Transform().LocalRect(), source, OwnColor());
}

}
