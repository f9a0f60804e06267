#pragma once

#include "engine/ui/RectTransform.h"
#include "engine/ui/UiMesh.h"

namespace Engine {

class Canvas;

// Base of everything a canvas shows: images, raw images, labels. An object has at most one.
class Graphic : public Component {
public:
    // The colour as it was last set. Buttons and groups tint what is seen, not this value.
    Color OwnColor() const { return color; }
    void SetColor(Color newColor);
    float Alpha() const { return color.a; }
    void SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }

    // Whether presses land on it. Fully transparent graphics catch them as well.
    bool CatchesHits() const { return catchesHits; }
    void SetCatchesHits(bool catches) { catchesHits = catches; }
    // Negative insets enlarge the area that can be pressed.
    const Insets& HitInsets() const { return hitInsets; }
    void SetHitInsets(const Insets& insets) { hitInsets = insets; }

    // Whether masks above it cut it off.
    bool IsMaskable() const { return isMaskable; }

    // 1: full colour, 0: shades of grey.
    void SetSaturation(float newSaturation);

    RectTransform& Transform() const { return *transform; }
    // The nearest canvas above, switched on or not; empty when there is none.
    Canvas* NearestCanvas() const;

    // The size it would like to have; layout groups and size fitters ask for it.
    virtual float PreferredWidth() { return 0; }
    virtual float PreferredHeight() { return 0; }

    // Draws itself into an empty mesh, inside Transform().LocalRect() and in its own colour. Called before a frame in
    // which it is seen, when MarkChanged was called or its rect has another size.
    virtual void Build(UiMesh& mesh) = 0;
    // Whether nothing is seen through its rect, as long as nobody fades it.
    virtual bool IsSolid() const { return false; }
    // Its picture no longer fits its fields. For derived classes; cheap, call it as often as you like.
    void MarkChanged();
    // The same, and its preferred size may differ, so groups and fitters above it lay out again.
    void MarkResized();

    // A tint on top of the own colour, for controls.
    Color StateTint() const { return stateTint; }
    void SetStateTint(Color tint);

    void OnAttached() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class CanvasPicture;

    Color color;
    bool catchesHits = true;
    Insets hitInsets;
    bool isMaskable = true;
    float saturation = 1;

    Ref<RectTransform> transform;
    Color stateTint;
    UiMesh mesh;
    bool isMeshStale = true;
    int edition = 0;  // of the pages its sprites are on
    BOOST_DESCRIBE_CLASS(Graphic, (Component), (), (), (color, catchesHits, hitInsets, isMaskable, saturation))
};

}
