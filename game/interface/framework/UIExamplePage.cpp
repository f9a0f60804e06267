/*
 * Fades its background in when shown and closes itself through UIController when the button is
 * clicked. Both animations report to UIController, so listeners hear of an opening that runs to
 * its end, and of a closing, twice.
 */
#include "game/interface/framework/UIExamplePage.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIExamplePage)

void UIExamplePage::Init() {
    // Has to be read before the first fade, which overwrites the alpha.
    defaultBackgroundColor = backgroundImage->OwnColor();
    closeButton->Clicked.Add(this, &UIExamplePage::OnCloseButtonClicked);
}

void UIExamplePage::PlayShowAnimation() { StartRoutine(FadeIn()); }

Routine UIExamplePage::FadeIn() {
    co_await Motion::PlayUnscaled(0.3f,
                                  [this](float part) { backgroundImage->SetAlpha(defaultBackgroundColor.a * part); });
    UIController::OnPageOpened(this);
}

// It may be closed while it still fades in.
void UIExamplePage::PlayHideAnimation() {
    // Otherwise the fade would run on and report the page as opened after it was closed.
    StopAllRoutines();
    UIController::OnPageClosed(this);
}

void UIExamplePage::OnCloseButtonClicked() { UIController::HidePage<UIExamplePage>(); }

}
