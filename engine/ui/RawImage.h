#pragma once

#include "engine/ui/Graphic.h"

namespace Engine {

class Texture;

// Shows a texture that is no sprite, such as what a camera draws into. Without one it shows nothing.
class RawImage final : public Graphic {
public:
    Texture* CurrentTexture() const { return texture.Get(); }
    void SetTexture(Texture* newTexture);
    // The part that is shown; larger ones repeat a texture that does so.
    void SetSource(const TextureArea& area);

    void Build(UiMesh& mesh) override;

private:
    Ref<Texture> texture;
    TextureArea source;
    BOOST_DESCRIBE_CLASS(RawImage, (Graphic), (), (), (texture, source))
};

}
