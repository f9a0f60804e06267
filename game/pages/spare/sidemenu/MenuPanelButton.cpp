/*
 * Runs the side buttons of a menu: a click hides the main menu and opens the button's page, and a
 * highlight shows that something can be done there. Init must come first, since it stores the
 * resting place and makes the button active. Each opening then asks IsHighlightRequired again, and
 * closing or disabling ends the movement.
 */
#include "game/pages/spare/sidemenu/MenuPanelButton.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/spare/UIStore.h"
#include "game/pages/spare/sidemenu/TabAnimation.h"
#include "game/pages/spare/upgrades/UICharactersPanel.h"
#include "game/pages/spare/upgrades/UIWeaponPage.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MenuStoreButton)
ENGINE_COMPONENT(MenuCharacterButton)
ENGINE_COMPONENT(MenuWeaponButton)

namespace {

constexpr float TintDelay = 0.3f, TintSeconds = 0.3f;
constexpr Vector2 BounceWay{0, 30};
constexpr float BounceSeconds = 1.2f;
constexpr float DisabledAlpha = 0.5f;

}

void MenuPanelButton::Init() {
    // Read before anything moves the button, because the bounce starts from this place and
    // OnWindowClosed returns to it.
    defaultAnchoredPosition = RectTransform::Of(button->Object())->AnchoredPosition();
    button->Clicked.Add(this, &MenuPanelButton::OnButtonClicked);
    isActive = true;
}

void MenuPanelButton::OnWindowOpened() {
    if (!isActive) return;
    // Ends a movement left from an earlier opening and puts the button back, so two of them never
    // pull at it together.
    OnWindowClosed();
    tabImage->SetColor(defaultColor);
    bool isHighlighted = IsHighlightRequired();
    notificationObject->SetActive(isHighlighted);
    if (isHighlighted) movement = StartRoutine(Highlight());
}

void MenuPanelButton::OnWindowClosed() {
    movement.Stop();
    RectTransform::Of(button->Object())->SetAnchoredPosition(defaultAnchoredPosition);
}

// The tint begins after 0.3 seconds and the bounce after 0.6. One way takes 1.2 seconds, so a
// round takes 2.4.
Routine MenuPanelButton::Highlight() {
    co_await Seconds(TintDelay);
    co_await Motion::Play(TintSeconds,
                          [this](float part) { tabImage->SetColor(Lerp(defaultColor, notificationColor, part)); });
    // Doesn't end by itself; it runs until movement is stopped.
    co_await TabAnimation::Play(*RectTransform::Of(button->Object()), defaultAnchoredPosition + BounceWay,
                                BounceSeconds);
}

void MenuPanelButton::Disable() {
    // From here on OnWindowOpened returns at once, so opening the menu can't bring back the colour
    // or the highlight.
    isActive = false;
    OnWindowClosed();
    button->SetInteractable(false);
    tabImage->SetColor(disabledColor);
    notificationObject->SetActive(false);
    canvasGroup->SetAlpha(DisabledAlpha);
}

void MenuPanelButton::Activate() {
    isActive = true;
    button->SetInteractable(true);
    canvasGroup->SetAlpha(1);
    // Openings were ignored while the button was disabled, so colour and highlight are caught up
    // with here.
    OnWindowOpened();
}

void MenuPanelButton::OnButtonClicked() {
    UIController::HidePage<UIMainMenu>();
    OpenPage();
}

void MenuStoreButton::OpenPage() { UIController::ShowPage<UIStore>(); }

void MenuCharacterButton::OpenPage() { UIController::ShowPage<UICharactersPanel>(); }
bool MenuCharacterButton::IsHighlightRequired() const {
    const auto* page = UIController::GetPage<UICharactersPanel>();
    // Without the page there is nothing to ask, and the button stays calm.
    return page && page->IsAnyActionAvailable();
}

void MenuWeaponButton::OpenPage() { UIController::ShowPage<UIWeaponPage>(); }
bool MenuWeaponButton::IsHighlightRequired() const {
    const auto* page = UIController::GetPage<UIWeaponPage>();
    return page && page->IsAnyActionAvailable();
}

}
