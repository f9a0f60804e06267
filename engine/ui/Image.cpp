#include "engine/ui/Image.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/ImageShape.h"

namespace Engine {

ENGINE_COMPONENT(Image)

void Image::SetSprite(Sprite* newSprite) {
    if (sprite == newSprite) return;
    sprite = newSprite;
    MarkResized();
}

void Image::SetFillAmount(float amount) {
    amount = Clamp01(amount);
    if (fillAmount == amount) return;
    fillAmount = amount;
    MarkChanged();
}

void Image::SetFillWay(Fill way) {
    fill = way;
    MarkChanged();
}

void Image::SetKeepsAspect(bool keeps) {
    keepAspect = keeps;
    MarkChanged();
}

void Image::TakeSpriteSize() {
    if (sprite) Transform().SetSize(sprite->Size());
}

Rect Image::PictureRect() const {
    Rect rect = Transform().LocalRect();
    if (!sprite) return rect;
    Vector2 size = sprite->Size();
    if (keepAspect && size.x > 0 && size.y > 0) {
        float scale = std::min(rect.width / size.x, rect.height / size.y);
        Vector2 middle = rect.Center();
        rect = {middle.x - size.x * scale * 0.5f, middle.y - size.y * scale * 0.5f, size.x * scale, size.y * scale};
        const Insets& over = sprite->Overhang();
        return Insets{over.left * scale, over.top * scale, over.right * scale, over.bottom * scale}.Around(rect);
    }
    return sprite->Overhang().Around(rect);
}

void Image::Build(UiMesh& mesh) {
    ImageShape shape(PictureRect());
    if (!sprite) shape.AddWhole({});
    else if (sprite->TilesAcross() || sprite->TilesUp()) shape.AddTiles(*sprite);
    else if (sprite->IsSliced() && !keepAspect) shape.AddSlices(*sprite);
    else shape.AddWhole(sprite->Area());

    mesh.UseTexture(sprite ? sprite->Page() : nullptr);
    if (fill == Fill::Clockwise || fill == Fill::Counterclockwise)
        return shape.WriteTurn(mesh, OwnColor(), Transform().LocalRect(), fillAmount, fill == Fill::Clockwise);
    if (fill != Fill::None && fillAmount < 1) shape.CutByRect(FilledPart());
    shape.Write(mesh, OwnColor());
}

Rect Image::FilledPart() const {
    Rect rect = Transform().LocalRect(), part = PictureRect();
    switch (fill) {
        case Fill::FromLeft: part.width = rect.x + rect.width * fillAmount - part.x; break;
        case Fill::FromRight: part = Rect::Between({rect.Right() - rect.width * fillAmount, part.y}, part.High()); break;
        case Fill::FromBottom: part.height = rect.y + rect.height * fillAmount - part.y; break;
        case Fill::FromTop: part = Rect::Between({part.x, rect.Top() - rect.height * fillAmount}, part.High()); break;
        default: break;
    }
    return part;
}

}
