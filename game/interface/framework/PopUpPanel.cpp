/*
 * Moves a panel in and out with two routines side by side: one fades the mask, the other fades and
 * scales the content. Open and Close both stop whatever is still running first, so that two
 * routines never write the same values.
 */
#include "game/interface/framework/PopUpPanel.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(PopUpPanel)

namespace {

constexpr float MaskSeconds = 0.3f, ContentSeconds = 0.22f;
constexpr float ShowStartScale = 0.88f, HideEndScale = 0.92f;

}

void PopUpPanel::Open() {
    StopMoving();
    Object().SetActive(true);
    SetPressable(true);
    maskFade =
        StartRoutine(Motion::PlayUnscaled(MaskSeconds, [this](float part) { mask->SetAlpha(maskAlpha * part); }));
    contentMove = StartRoutine(Motion::PlayUnscaled(ContentSeconds, [this](float part) {
        float eased = Motion::EaseOut(part);
        // At an eased 0.5 the content has alpha 0.5 and scale 0.94.
        ShowContent(eased, Lerp(ShowStartScale, 1, eased));
    }));
}

void PopUpPanel::Close() {
    if (!Object().IsActive()) return CloseAtOnce();
    StopMoving();
    SetPressable(false);
    // Close starts from what is seen now, so a panel closed halfway in doesn't jump. The values
    // are read once, because each step overwrites them and scaling the current ones would
    // compound.
    float startMask = mask->Alpha(), startAlpha = content->Alpha(), startScale = content->Object().LocalScale().x;
    maskFade = StartRoutine(
        Motion::PlayUnscaled(MaskSeconds, [this, startMask](float part) { mask->SetAlpha(startMask * (1 - part)); }));
    contentMove = StartRoutine(Motion::PlayUnscaled(ContentSeconds, [=, this](float part) {
        float eased = Motion::EaseOut(part);
        ShowContent(startAlpha * (1 - eased), Lerp(startScale, HideEndScale, eased));
        if (part == 1) Object().SetActive(false);
    }));
}

void PopUpPanel::CloseAtOnce() {
    StopMoving();
    Object().SetActive(false);
}

void PopUpPanel::SetPressable(bool isPressable) {
    // This group sits on the panel's own object. Close turns its hits off, so Open has to turn
    // them on again.
    Object().GetOrAddComponent<CanvasGroup>().SetBlocksHits(isPressable);
}

void PopUpPanel::StopMoving() {
    maskFade.Stop();
    contentMove.Stop();
}

void PopUpPanel::ShowContent(float alpha, float scale) {
    content->SetAlpha(alpha);
    content->Object().SetLocalScale({scale, scale, 1});
}

}
