/*
 * Keeps the page's displayed flag and its canvas in step; the flag is set even when there is no
 * canvas.
 */
#include "game/interface/framework/UIPage.h"

namespace Tolvane {

void UIPage::EnableCanvas() {
    isPageDisplayed = true;
    if (auto* canvas = Canvas()) canvas->SetEnabled(true);
}

void UIPage::DisableCanvas() {
    isPageDisplayed = false;
    if (auto* canvas = Canvas()) canvas->SetEnabled(false);
}

void UIPage::SetHitTesting(bool enabled) {
    if (auto* tester = GetComponent<Engine::HitTester>()) tester->SetEnabled(enabled);
}

}
