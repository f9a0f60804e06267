#pragma once

#include <boost/describe/enum.hpp>

#include "engine/ui/Graphic.h"
#include "engine/ui/Sprite.h"

namespace Engine {

// Shows a sprite in its rect, or the plain colour without one. The sprite itself says whether its borders keep their
// size, whether it repeats and how far it reaches beyond the rect.
//
//     <Image sprite="bar_gold" fill="FromLeft" fillAmount="0.4"/>
//
// Most pictures of a page need no more than a sprite and perhaps a tint; templates write these as an attribute:
//
//     <Object name="Flag" rect="left 38 6 96 96" image="icon_flag"/>
//     <Object name="Strip" rect="wide top -50 100" image="fill #2B183880"/>
class Image : public Graphic {
public:
    // The last two turn from the top.
    enum class Fill { None, FromLeft, FromRight, FromBottom, FromTop, Clockwise, Counterclockwise };
    BOOST_DESCRIBE_NESTED_ENUM(Fill, None, FromLeft, FromRight, FromBottom, FromTop, Clockwise, Counterclockwise)

    Sprite* CurrentSprite() const { return sprite.Get(); }
    void SetSprite(Sprite* newSprite);
    // Shown instead of the other one until it is taken away again, for controls.
    void SetStateSprite(Sprite* newSprite);
    Sprite* ShownSprite() const { return stateSprite ? stateSprite.Get() : sprite.Get(); }

    // How much of the picture is seen.
    float FillAmount() const { return fillAmount; }  // 0 to 1
    void SetFillAmount(float amount);
    Fill FillWay() const { return fill; }

    // Moves a repeated pattern inside the rect.
    Vector2 TileShift() const { return tileShift; }
    void SetTileShift(Vector2 shift);

    // The picture's rect, around the pivot: the own rect and what reaches beyond it.
    Rect PictureRect() const;

    float PreferredWidth() override { return sprite ? sprite->Size().x : 0; }
    float PreferredHeight() override { return sprite ? sprite->Size().y : 0; }
    void Build(UiMesh& mesh) override;
    bool IsSolid() const override;

private:
    Rect FilledPart() const;

    Ref<Sprite> sprite, stateSprite;
    Fill fill = Fill::None;
    float fillAmount = 1;
    bool keepAspect = false;  // shows the whole sprite undistorted, as large as the rect allows
    Vector2 tileShift;
    BOOST_DESCRIBE_CLASS(Image, (Graphic), (), (), (sprite, fill, fillAmount, keepAspect, tileShift))
};

}
