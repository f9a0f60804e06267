#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Rect.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvents.h"

namespace Engine {
class CanvasGroup;
class Label;
class RectTransform;
}

namespace Tolvane {

using namespace Engine;

class LocalizedRichText;

// A speech bubble as large as its text. It stays with whoever speaks, somebody in the room or a control of a page, and
// moves aside where the screen ends. TutorialController hands them out; a hidden one goes back by itself.
class TutorialDialogBoxBehaviour : public Component, public IPointerClickHandler {
public:
    static constexpr int CallOrder = 130;  // after the camera

    // Each pops up anew and forgets everything that was set further below. Offsets are metres in the room, units on
    // pages.
    void Activate(const std::string& text, SceneObject& target, Vector3 offset);
    void ActivateLocalized(const std::string& textId, const std::string& fallback, SceneObject& target, Vector3 offset);
    void ActivateWithTemplateLocalization(SceneObject& target, Vector3 offset);

    void Disable();
    void DisableWithFade(float delay, float fadeDuration);
    // Draws attention to a bubble that is there already.
    void ReplayAlphaPulse(float lowAlpha, float duration);

    // A hand below the bubble that taps at the target.
    void SetPointerVisible(bool isVisible);
    void SetPointerAnchoredXOverride(std::optional<float> x);
    void SetPointerAnchoredYOverride(std::optional<float> y);
    // In place of the template's own shifts of the whole bubble and of its frame.
    void SetDialogRootExtraOffsetXOverride(std::optional<float> x);
    void SetDialogBgExtraOffsetXOverride(std::optional<float> x);
    // Point and hand stay at the target when the frame has to move aside.
    void SetDialogTopNearTarget(bool staysNear);
    // To a spot around its control that covers less of what can be read or pressed.
    void MoveToFreeGround();
    // Without it presses go through to what lies behind.
    void SetWhenTapped(std::function<void()> action);

    void ResizeDialogToFitText();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAfterFrame() override;
    void OnPointerClick(const PointerEvent&) override;

private:
    struct Authored {
        Vector2 frame, frameSize, top, topSize, topPivot, pointer;
        std::string textId;
    };

    enum class Side { Above, Below, Beside };
    // Where its frame stands: moved sideways, and further away than usual.
    struct Spot {
        Side side = Side::Above;
        float aside = 0, away = 0;
    };

    void Begin(SceneObject& newTarget, Vector3 offset);
    void PopUp();
    void ForgetOverrides();
    void ResetLayout();
    void SortInFront();
    void OnLanguageChanged();
    void StartTransition(Routine routine);
    Routine Pop();
    float WidestPop() const;
    Routine FadeOut(float delay, float duration);
    Routine Pulse(float lowAlpha, float duration);

    void Place();
    void PlaceBeside(Vector2 point);
    std::vector<Spot> SpotsNearby() const;
    std::optional<Vector2> FindTarget(const RectTransform& canvas) const;
    float FrameY() const;
    Rect FrameOn() const;
    float KeepOnScreen(const RectTransform& canvas, float y) const;
    float RoomAbove(const RectTransform& canvas) const;
    Vector2 Upright(Vector2 place) const { return {place.x, isBelowTarget ? -place.y : place.y}; }
    void PlaceFrame(const RectTransform& canvas, float targetX);
    void StretchTop(float length);
    void PlacePointer(const RectTransform& canvas, float shift);
    float LowestPointer(const RectTransform& canvas) const;

    float screenPadding = 24;
    float bubbleVerticalPadding = 48, bubbleHorizontalPadding = 48;
    float bubbleMinExtraCharWidth = 1;  // in letters
    float bubbleMinWidth = 140;
    float pointerExtraYOffset = -35;
    float dialogRootExtraOffsetX = 20, dialogBgExtraOffsetX = -15;
    Ref<RectTransform> dialogBgRect, dialogTopRect, pointerRect, handRect;
    Ref<Label> label;
    Ref<LocalizedRichText> labelLocalized;
    Ref<CanvasGroup> canvasGroup;

    Authored authored;
    Ref<SceneObject> target;
    Vector3 worldOffset;
    RoutineHandle transition, ending;
    float pointerAnimStartTime = 0;
    std::optional<float> pointerX, pointerY, rootOffsetX, frameOffsetX;
    bool keepDialogTopNearTarget = false;
    Spot spot;
    std::function<void()> whenTapped;
    bool isBelowTarget = false;
    BOOST_DESCRIBE_CLASS(TutorialDialogBoxBehaviour, (Component), (), (),
                         (screenPadding, bubbleVerticalPadding, bubbleHorizontalPadding, bubbleMinExtraCharWidth,
                          bubbleMinWidth, pointerExtraYOffset, dialogRootExtraOffsetX, dialogBgExtraOffsetX,
                          dialogBgRect, dialogTopRect, pointerRect, handRect, label, labelLocalized, canvasGroup))
};

}
