/*
 * Shows one speech bubble for a target and keeps it in place. Begin clears what the last showing
 * left, then the text is set, then PopUp measures it, places the bubble and starts the popping.
 * Place runs again after each frame and works the layout out anew from target, authored values and
 * overrides, so positions written elsewhere do not last. Popping and pulsing share one routine
 * handle; hiding has its own, so a delayed fade can wait while the bubble still pops up.
 */
#include "game/interface/bubbles/TutorialDialogBoxBehaviour.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Screen.h"
#include "engine/ui/text/Label.h"
#include "game/interface/bubbles/FreeGround.h"
#include "game/interface/framework/LocalizedRichText.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(TutorialDialogBoxBehaviour)

namespace {

constexpr int OrdersInFront = 500;
constexpr float TopToCorner = 20;  // the point keeps clear of the frame's round corners
constexpr float LongestPoint = 40;

// The lower bound wins when there is no room in between.
float ClampLowFirst(float value, float low, float high) { return value < low ? low : value > high ? high : value; }

}

void TutorialDialogBoxBehaviour::OnCreated() {
    // Taken before anything is moved or resized: placing starts from these values, and a reused
    // bubble is reset to them.
    authored = {dialogBgRect->AnchoredPosition(), dialogBgRect->SizeDifference(), dialogTopRect->AnchoredPosition(),
                dialogTopRect->SizeDifference(),  dialogTopRect->Pivot(),         pointerRect->AnchoredPosition(),
                labelLocalized->TextId()};
}

void TutorialDialogBoxBehaviour::OnEnabled() {
    LanguageTable::LanguageChanged.Add(this, &TutorialDialogBoxBehaviour::OnLanguageChanged);
}

void TutorialDialogBoxBehaviour::OnDisabled() {
    LanguageTable::LanguageChanged.Remove(this, &TutorialDialogBoxBehaviour::OnLanguageChanged);
}

void TutorialDialogBoxBehaviour::OnLanguageChanged() {
    ResizeDialogToFitText();
    Place();
}

// ---- showing ----

void TutorialDialogBoxBehaviour::Activate(const std::string& text, SceneObject& newTarget, Vector3 offset) {
    Begin(newTarget, offset);
    labelLocalized->SetEnabled(false);  // else the next change of language would overwrite the text
    label->SetText(text);
    PopUp();
}

void TutorialDialogBoxBehaviour::ActivateLocalized(const std::string& textId, const std::string& fallback,
                                                   SceneObject& newTarget, Vector3 offset) {
    Begin(newTarget, offset);
    labelLocalized->SetEnabled(true);
    // The text has to be set before PopUp, which measures the frame's size from the label.
    labelLocalized->SetTextId(textId, fallback);
    PopUp();
}

void TutorialDialogBoxBehaviour::ActivateWithTemplateLocalization(SceneObject& newTarget, Vector3 offset) {
    Begin(newTarget, offset);
    labelLocalized->SetEnabled(true);
    labelLocalized->SetTextId(authored.textId, "");
    PopUp();
}

void TutorialDialogBoxBehaviour::Begin(SceneObject& newTarget, Vector3 offset) {
    // A fade from the last showing may still be waiting; left running, it would disable the bubble
    // in the middle of the new one.
    ending.Stop();
    target = &newTarget;
    worldOffset = offset;
    Object().SetActive(true);
    ForgetOverrides();
    ResetLayout();
    SortInFront();
}

void TutorialDialogBoxBehaviour::PopUp() {
    SetPointerVisible(false);
    ResizeDialogToFitText();
    Place();
    // Under an inactive parent no routine is started, so the bubble is made fully visible here, at
    // the scale of 1 set by ResetLayout.
    canvasGroup->SetAlpha(1);
    if (Object().IsActive()) StartTransition(Pop());
}

void TutorialDialogBoxBehaviour::ForgetOverrides() {
    pointerX = pointerY = rootOffsetX = frameOffsetX = std::nullopt;
    keepDialogTopNearTarget = false;
    spot = {};
    SetWhenTapped({});
}

void TutorialDialogBoxBehaviour::ResetLayout() {
    Object().SetLocalScale(1);
    dialogBgRect->SetAnchoredPosition(authored.frame);
    dialogBgRect->SetSizeDifference(authored.frameSize);
    dialogTopRect->SetAnchoredPosition(authored.top);
    pointerRect->SetAnchoredPosition(authored.pointer);
}

// What explains a page lies in front of all pages. What is said in the room stays behind the pause panel.
void TutorialDialogBoxBehaviour::SortInFront() {
    auto* own = GetComponent<Canvas>();
    const Canvas* parent = Object().Parent() ? Canvas::Of(*Object().Parent()) : nullptr;
    own->SetOwnOrder(Canvas::Of(*target));
    if (parent) own->SetOrder(parent->Order() + OrdersInFront);
}

void TutorialDialogBoxBehaviour::StartTransition(Routine routine) {
    transition.Stop();
    transition = StartRoutine(std::move(routine));
}

Routine TutorialDialogBoxBehaviour::Pop() {
    struct Step {
        Vector2 from, to;
        float seconds;
    };
    constexpr Step Steps[] = {
        {{0.35f, 0.35f}, {1.8f, 0.82f}, 0.14f}, {{1.8f, 0.82f}, {0.9f, 1.18f}, 0.11f}, {{0.9f, 1.18f}, {1, 1}, 0.1f}};
    // The steps take 0.35 seconds in all, and alpha rises during the first alone. Unscaled time
    // keeps them running while the game's time stands still.
    for (const Step& step : Steps)
        co_await Motion::PlayUnscaled(step.seconds, [this, &step, appears = &step == Steps](float part) {
            float eased = Motion::EaseOut(part);
            Vector2 scale = step.from + (step.to - step.from) * eased;
            // The scale is set before Place, because PlaceFrame divides the frame's offset by it.
            Object().SetLocalScale({std::min(scale.x, WidestPop()), scale.y, 1});
            canvasGroup->SetAlpha(appears ? eased : 1);
            Place();
        });
}

// As far as the screen reaches on both sides.
float TutorialDialogBoxBehaviour::WidestPop() const {
    const Canvas* parent = Object().Parent() ? Canvas::Of(*Object().Parent()) : nullptr;
    if (!parent || spot.side == Side::Beside) return 1;
    // On a canvas 1000 wide, a frame 300 wide centred at 300 has 200 left on the nearer side, so
    // it widens to 200 / 150 = 1.33 at most instead of 1.8.
    float room = parent->GetComponent<RectTransform>()->Width() / 2 - std::abs(FrameOn().Center().x);
    return std::max(room / (dialogBgRect->Width() / 2), 1.0f);
}

void TutorialDialogBoxBehaviour::ReplayAlphaPulse(float lowAlpha, float duration) {
    Object().SetActive(true);
    if (Object().IsActive()) StartTransition(Pulse(Clamp01(lowAlpha), std::max(duration, 0.01f)));
}

Routine TutorialDialogBoxBehaviour::Pulse(float lowAlpha, float duration) {
    // A Pop that was cut short may have left the alpha below 1, so the pulse starts from there.
    float start = canvasGroup->Alpha();
    co_await Motion::PlayUnscaled(duration / 2,
                                  [=, this](float part) { canvasGroup->SetAlpha(Lerp(start, lowAlpha, part)); });
    co_await Motion::PlayUnscaled(duration / 2,
                                  [=, this](float part) { canvasGroup->SetAlpha(Lerp(lowAlpha, 1, part)); });
}

// ---- hiding ----

void TutorialDialogBoxBehaviour::DisableWithFade(float delay, float fadeDuration) {
    ending.Stop();
    if (Object().IsActive()) ending = StartRoutine(FadeOut(delay, std::max(fadeDuration, 0.01f)));
    else Disable();
}

Routine TutorialDialogBoxBehaviour::FadeOut(float delay, float duration) {
    // Until then it goes on popping up.
    if (delay > 0) co_await UnscaledSeconds(delay);
    // Otherwise Pop could go on setting the alpha against the fade. The fade begins at the alpha
    // reached: from 0.6 it is at 0.3 halfway.
    transition.Stop();
    float start = canvasGroup->Alpha();
    co_await Motion::PlayUnscaled(duration, [=, this](float part) { canvasGroup->SetAlpha(start * (1 - part)); });
    Disable();
}

void TutorialDialogBoxBehaviour::Disable() {
    // Cleared first, so that the Place called by SetPointerVisible below returns at once.
    target = nullptr;
    ForgetOverrides();
    SetPointerVisible(false);
    canvasGroup->SetAlpha(0);
    Object().SetActive(false);  // ends the transition as well
}

// ---- settings of one showing ----

void TutorialDialogBoxBehaviour::SetPointerVisible(bool isVisible) {
    pointerRect->Object().SetActive(isVisible);
    pointerAnimStartTime = Time::UnscaledNow();
    Place();
}

void TutorialDialogBoxBehaviour::SetPointerAnchoredXOverride(std::optional<float> x) {
    pointerX = x;
    Place();
}
void TutorialDialogBoxBehaviour::SetPointerAnchoredYOverride(std::optional<float> y) {
    pointerY = y;
    Place();
}
void TutorialDialogBoxBehaviour::SetDialogRootExtraOffsetXOverride(std::optional<float> x) {
    rootOffsetX = x;
    Place();
}
void TutorialDialogBoxBehaviour::SetDialogBgExtraOffsetXOverride(std::optional<float> x) {
    frameOffsetX = x;
    Place();
}
void TutorialDialogBoxBehaviour::SetDialogTopNearTarget(bool staysNear) {
    keepDialogTopNearTarget = staysNear;
    Place();
}

void TutorialDialogBoxBehaviour::SetWhenTapped(std::function<void()> action) {
    whenTapped = std::move(action);
    canvasGroup->SetBlocksHits(static_cast<bool>(whenTapped));
}

// Runs a copy: an action that calls Disable empties whenTapped through ForgetOverrides while it is
// still running.
void TutorialDialogBoxBehaviour::OnPointerClick(const PointerEvent&) {
    // It may end this bubble.
    if (auto action = whenTapped) action();
}

// Really places the bubble at each spot, so the limits at the screen's edges count in the
// comparison. Show or hide the hand beforehand, because SpotsNearby depends on it.
void TutorialDialogBoxBehaviour::MoveToFreeGround() {
    const Canvas* parent = Object().Parent() ? Canvas::Of(*Object().Parent()) : nullptr;
    if (!parent) return;
    std::vector<Spot> spots = SpotsNearby();
    std::vector<Rect> frames;
    for (const Spot& each : spots) {
        spot = each;
        Place();
        frames.push_back(FrameOn());
    }
    spot = spots[FreeGround(*parent->GetComponent<RectTransform>(), *target).Choose(frames)];
    Place();
}

// Above is where people look for it.
std::vector<TutorialDialogBoxBehaviour::Spot> TutorialDialogBoxBehaviour::SpotsNearby() const {
    using enum Side;
    // A frame 300 wide is shifted by 130, which leaves the target 20 within its edge.
    const float aside = dialogBgRect->SizeDifference().x / 2 - TopToCorner;
    std::vector<Spot> spots;
    // The order is one of preference, as Choose favours earlier frames when later ones are hardly
    // better. Without the hand 130 is dropped, since the point is not drawn beyond 40 and nothing
    // would link bubble and control.
    for (float away : {0.0f, -14.0f, 40.0f, 130.0f}) {
        if (away > LongestPoint && !pointerRect->Object().IsActiveSelf()) break;
        for (float shift : {0.0f, -aside, aside})
            for (Side side : {Above, Below}) spots.push_back({side, shift, away});
    }
    // The hand needs that room.
    if (!pointerRect->Object().IsActiveSelf()) spots.insert(spots.begin() + 2, {Beside});
    return spots;
}

// Once it has popped up, and without its rim, which may lie over other rims.
Rect TutorialDialogBoxBehaviour::FrameOn() const {
    constexpr float Rim = 14;
    // PlaceFrame divided x by the scale; multiplying undoes that, so the middle is right during
    // the pop too. A frame of 300 by 100 counts as 272 by 72.
    Vector2 shift{dialogBgRect->AnchoredPosition().x * Object().LocalScale().x, dialogBgRect->AnchoredPosition().y};
    Vector2 middle = GetComponent<RectTransform>()->AnchoredPosition() + shift;
    Vector2 half = dialogBgRect->Size() / 2 - Vector2{Rim, Rim};
    return Rect::Between(middle - half, middle + half);
}

// ---- size and place ----

void TutorialDialogBoxBehaviour::ResizeDialogToFitText() {
    // A rendered width of 200, a font size of 30 and an extra of 0.5 give 215; a padding of 40
    // makes the frame 255 wide, unless bubbleMinWidth is larger.
    float letters = label->RenderedWidth() + label->FontSize() * bubbleMinExtraCharWidth;
    float width = std::max(bubbleMinWidth, letters + bubbleHorizontalPadding);
    float height = std::max(authored.frameSize.y, label->PreferredHeight() + bubbleVerticalPadding);
    dialogBgRect->SetSizeDifference({width, height});
}

void TutorialDialogBoxBehaviour::OnAfterFrame() { Place(); }

void TutorialDialogBoxBehaviour::Place() {
    const Canvas* parent = Object().Parent() ? Canvas::Of(*Object().Parent()) : nullptr;
    if (!parent || !target) return;
    const RectTransform& canvas = *parent->GetComponent<RectTransform>();
    std::optional<Vector2> point = FindTarget(canvas);
    if (!point) return;
    if (spot.side == Side::Beside) return PlaceBeside(*point);
    // Tested for the upright position. A target without a RectTransform keeps its bubble above
    // even when it does not fit.
    bool fitsAbove = point->y + FrameY() + dialogBgRect->Height() / 2 <= RoomAbove(canvas);
    isBelowTarget = RectTransform::Of(*target) && (spot.side == Side::Below || !fitsAbove);
    // For a control, point already contains the offset, so taking it off twice mirrors it: a
    // centre at 100 with an offset of 30 gives 130 above and 70 below.
    if (isBelowTarget) point->y = KeepOnScreen(canvas, point->y - 2 * worldOffset.y);
    Vector2 shift{rootOffsetX.value_or(dialogRootExtraOffsetX), 0};
    GetComponent<RectTransform>()->SetAnchoredPosition(*point - Upright(authored.top) + shift);
    PlaceFrame(canvas, point->x);
}

// To the right, its point turned to the control.
void TutorialDialogBoxBehaviour::PlaceBeside(Vector2 point) {
    float gap = authored.frame.y - authored.frameSize.y / 2 - authored.top.y;
    // Takes the offset out of point again and goes to the control's right edge, half its width
    // from the centre.
    Vector2 edge{RectTransform::Of(*target)->Width() / 2 - worldOffset.x, -worldOffset.y};
    GetComponent<RectTransform>()->SetAnchoredPosition(point + edge);
    dialogBgRect->SetAnchoredPosition({gap + dialogBgRect->Width() / 2, 0});
    StretchTop(0);
    dialogTopRect->SetAnchoredPosition({});
    dialogTopRect->Object().SetLocalEulerAngles({0, 0, -90});
}

// It grows away from the target.
float TutorialDialogBoxBehaviour::FrameY() const {
    // Half of the extra height goes to the middle, so the edge near the target stays put: with 100
    // authored and 160 needed, the middle moves 30 outwards.
    return authored.frame.y + spot.away + (dialogBgRect->Height() - authored.frameSize.y) / 2;
}

// Above the lower edge the point may reach a little into its control.
float TutorialDialogBoxBehaviour::KeepOnScreen(const RectTransform& canvas, float y) const {
    constexpr float Margin = 2, DeepestPoint = 28;
    // If the canvas ends at -300 and the frame would end at -310, the bubble rises by 12, margin
    // included. It rises by 28 at most, even if the frame still sticks out.
    float lowerEdge = y + authored.top.y - FrameY() - dialogBgRect->Height() / 2;
    return y + Clamp(canvas.LocalRect().y + Margin - lowerEdge, 0, DeepestPoint);
}

// What is explained at the screen's upper edge, or at its notch, has its bubble below.
float TutorialDialogBoxBehaviour::RoomAbove(const RectTransform& canvas) const {
    return canvas.LocalRect().At({0, Screen::SafeArea().Top() / Screen::Height()}).y;
}

std::optional<Vector2> TutorialDialogBoxBehaviour::FindTarget(const RectTransform& canvas) const {
    const Canvas* ownCanvas = canvas.GetComponent<Canvas>();
    const RectTransform* control = RectTransform::Of(*target);
    if (const Canvas* controlCanvas = control ? Canvas::Of(*target) : nullptr) {
        // Goes by way of screen pixels, since the two canvases may use different cameras. The
        // offset is in canvas units here, but in world units for a target in the room.
        Vector2 pixel = RectTransform::WorldToScreen(control->WorldCenter(), controlCanvas->CurrentCamera());
        std::optional<Vector2> place = canvas.ScreenToLocal(pixel, ownCanvas->CurrentCamera());
        if (place) return *place + Vector2{worldOffset.x, worldOffset.y};
    }
    const Camera* camera = Camera::Main();
    if (!camera) return std::nullopt;
    Vector3 seen = camera->WorldToViewport(target->Position() + worldOffset);
    if (seen.z <= 0) return std::nullopt;
    return canvas.LocalRect().At({seen.x, seen.y});
}

void TutorialDialogBoxBehaviour::PlaceFrame(const RectTransform& canvas, float targetX) {
    float width = dialogBgRect->SizeDifference().x;
    // A canvas of 1000, a frame of 300 and a padding of 10 let the middle go 340 to either side; a
    // target at 400 then shifts the frame by -60.
    float reach = canvas.Width() / 2 - width / 2 - screenPadding;
    float shift =
        frameOffsetX.value_or(dialogBgExtraOffsetX) + ClampLowFirst(targetX + spot.aside, -reach, reach) - targetX;
    float frameX = authored.frame.x + shift;
    // While it pops up its middle stays where it is.
    dialogBgRect->SetAnchoredPosition(Upright({frameX / Object().LocalScale().x, FrameY()}));

    float topReach = width / 2 - TopToCorner;
    // With that shift, and frame and point authored at 0, a point kept near the target stays at 0,
    // within -190 to 70; otherwise it goes to -60 with the frame.
    float topX = keepDialogTopNearTarget ? ClampLowFirst(authored.top.x, frameX - topReach, frameX + topReach)
                                         : authored.top.x + shift;
    // It reaches from the frame to the control, however far that is.
    StretchTop(std::max(spot.away, 0.0f));
    dialogTopRect->SetAnchoredPosition(Upright({topX, authored.top.y + std::min(spot.away, 0.0f)}));
    dialogTopRect->Object().SetLocalEulerAngles({0, 0, isBelowTarget ? 180.0f : 0.0f});
    if (pointerRect->Object().IsActiveSelf()) PlacePointer(canvas, topX - authored.top.x);
}

// Its tip stays where it is. From further away the hand alone shows what is meant.
void TutorialDialogBoxBehaviour::StretchTop(float length) {
    dialogTopRect->GetComponent<Image>()->SetEnabled(length <= LongestPoint);
    // The pivot shrinks as the height grows: at 40 high, a pivot of 0.5 lies 20 from the lower
    // end; stretched to 80 it becomes 0.25, still 20.
    float height = authored.topSize.y + length;
    dialogTopRect->SetPivot({authored.topPivot.x, authored.topPivot.y * authored.topSize.y / height});
    dialogTopRect->SetSizeDifference({authored.topSize.x, height});
}

// The hand taps along its finger. What catches presses stays where it is: a press begins and ends on the same object.
void TutorialDialogBoxBehaviour::PlacePointer(const RectTransform& canvas, float shift) {
    constexpr float BobsPerSecond = 1.25f, BobHeight = 10;
    // One bob takes 0.8 seconds; 0.2 seconds after the start the sine is 1, so the hand stands 10
    // higher at a scale of 1.05.
    float bob = std::sin(2 * Pi * BobsPerSecond * (Time::UnscaledNow() - pointerAnimStartTime));
    float x = pointerX.value_or(authored.pointer.x);
    float y = pointerY.value_or(std::max(authored.pointer.y + pointerExtraYOffset, LowestPointer(canvas)));
    pointerRect->SetAnchoredPosition({shift + x, y});
    handRect->SetAnchoredPosition({0, BobHeight * bob});
    float scale = 1 + 0.05f * bob;
    handRect->Object().SetLocalScale({scale, scale, 1});
}

// At the middle of its control, or above the name that is written below.
float TutorialDialogBoxBehaviour::LowestPointer(const RectTransform& canvas) const {
    constexpr float HalfHand = 62;
    // Finds the label whose rectangle reaches lowest and goes above its text: a line centred at
    // -50 with text 24 high gives -50 + 12 + 62 = 24. Without labels the control's centre is used.
    float lowest = std::numeric_limits<float>::max();
    float height = canvas.BoundsOf(*RectTransform::Of(*target)).Center().y;
    for (Label* label : target->GetComponentsInChildren<Label>()) {
        Rect line = canvas.BoundsOf(*RectTransform::Of(label->Object()));
        if (line.y >= lowest) continue;
        lowest = line.y;
        height = line.Center().y + label->PreferredHeight() / 2 + HalfHand;
    }
    // The result is relative to the bubble's root, so Place has to position the root before the
    // hand.
    return height - GetComponent<RectTransform>()->AnchoredPosition().y;
}

}
