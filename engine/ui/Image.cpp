/*
 * Turns a sprite, or the plain colour without one, into the pieces of a mesh. Build lays them out
 * in PictureRect, lets the fill cut them and writes them in the own colour. Setters skip equal
 * values; a new sprite also asks for layout, because the preferred size comes from it and not from
 * the state sprite.
 */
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

void Image::SetStateSprite(Sprite* newSprite) {
    if (stateSprite == newSprite) return;
    stateSprite = newSprite;
    MarkChanged();
}

void Image::SetFillAmount(float amount) {
    amount = Clamp01(amount);
    if (fillAmount == amount) return;
    fillAmount = amount;
    MarkChanged();
}

void Image::SetTileShift(Vector2 shift) {
    if (tileShift == shift) return;
    tileShift = shift;
    MarkChanged();
}

Rect Image::PictureRect() const {
    Rect rect = Transform().LocalRect();
    const Sprite* shown = ShownSprite();
    if (!shown) return rect;
    Vector2 size = shown->Size();
    if (keepAspect && size.x > 0 && size.y > 0) {
        // The smaller scale lets both sides fit: a sprite of 100 by 50 in a rect of 200 by 200
        // gets 2, not 4, and becomes 200 by 100 in the middle. Its overhang grows by the same
        // factor.
        float scale = std::min(rect.width / size.x, rect.height / size.y);
        Vector2 middle = rect.Center();
        rect = {middle.x - size.x * scale * 0.5f, middle.y - size.y * scale * 0.5f, size.x * scale, size.y * scale};
        const Insets& over = shown->Overhang();
        return Insets{over.left * scale, over.top * scale, over.right * scale, over.bottom * scale}.Around(rect);
    }
    return shown->Overhang().Around(rect);
}

void Image::Build(UiMesh& mesh) {
    Sprite* shown = ShownSprite();
    ImageShape shape(PictureRect());
    if (!shown) shape.AddWhole({});
    else if (shown->TilesAcross() || shown->TilesUp()) shape.AddTiles(*shown, tileShift);
    else if (shown->IsSliced() && !keepAspect) shape.AddSlices(*shown);
    else shape.AddWhole(shown->Area());

    mesh.UseTexture(shown ? shown->Page() : nullptr);
    // A turning fill goes about the middle of the own rect, so an uneven overhang does not move
    // its centre.
    if (fill == Fill::Clockwise || fill == Fill::Counterclockwise)
        return shape.WriteTurn(mesh, OwnColor(), Transform().LocalRect(), fillAmount, fill == Fill::Clockwise);
    if (fill != Fill::None && fillAmount < 1) shape.CutByRect(FilledPart());
    shape.Write(mesh, OwnColor());
}

bool Image::IsSolid() const {
    const Sprite* shown = ShownSprite();
    return OwnColor().a == 1 && fill == Fill::None && !keepAspect &&
           (!shown || (shown->IsSolid() && !shown->IsSliced()));
}

// The amount counts along the own rect, while the starting side keeps its overhang. With a rect
// from 0 to 100, a picture from -10 to 110 and 0.4 from the left, the width is 0 + 40 + 10 = 50,
// so -10 to 40 is seen.
Rect Image::FilledPart() const {
    Rect rect = Transform().LocalRect(), part = PictureRect();
    switch (fill) {
        case Fill::FromLeft: part.width = rect.x + rect.width * fillAmount - part.x; break;
        case Fill::FromRight:
            part = Rect::Between({rect.Right() - rect.width * fillAmount, part.y}, part.High());
            break;
        case Fill::FromBottom: part.height = rect.y + rect.height * fillAmount - part.y; break;
        case Fill::FromTop: part = Rect::Between({part.x, rect.Top() - rect.height * fillAmount}, part.High()); break;
        default: break;
    }
    return part;
}

}
