#include "game/interface/input/GamepadUISettings.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/input/GamepadControl.h"
#include "game/interface/input/UIGamepadButton.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(GamepadUISettings)

void GamepadUISettings::OnCreated() {
    UIController::PageOpened.Add(this, [this](UIPage* page, std::type_index) { OnPageOpened(page); });
    UIController::PageClosed.Add(this, [this](UIPage* page, std::type_index) { OnPageClosed(page); });
    if (frame) frame->SetActive(false);
}

void GamepadUISettings::OnFirstFrame() {
    if (!content) return;
    for (SceneObject* child : content->Children()) {
        Row buttons;
        for (Button* button : child->GetComponentsInChildren<Button>()) buttons.push_back(button);
        if (!buttons.empty()) rows.push_back(std::move(buttons));
    }
}

Button* GamepadUISettings::SelectedButton() const {
    return rows.empty() ? nullptr : rows[static_cast<std::size_t>(row)][static_cast<std::size_t>(column)].Get();
}

void GamepadUISettings::OnPageOpened(UIPage* page) {
    if (page != GetComponent<UIPage>()) return;
    UIGamepadButton::EnableTag(UIGamepadButtonTag::Settings);
    if (Control::IsGamepadInHand()) Select(0, 0);
}

void GamepadUISettings::OnPageClosed(UIPage* page) {
    if (page != GetComponent<UIPage>()) return;
    UIGamepadButton::DisableTag(UIGamepadButtonTag::Settings);
    if (frame) frame->SetActive(false);
}

void GamepadUISettings::Select(int newRow, int newColumn) {
    if (newRow < 0 || newRow >= static_cast<int>(rows.size())) return;
    if (newColumn < 0 || newColumn >= static_cast<int>(rows[static_cast<std::size_t>(newRow)].size())) return;
    row = newRow;
    column = newColumn;
    if (!frame || !SelectedButton()) return;
    frame->SetActive(true);
    frame->SetParentKeepingLocal(&SelectedButton()->Object());
}

void GamepadUISettings::OnFrame() {
    auto* page = GetComponent<UIPage>();
    if (!page || !page->IsPageDisplayed() || !Control::IsGamepadInHand()) return;
    auto wasPressed = &GamepadControl::WasButtonPressedThisFrame;
    if (wasPressed(GamepadButtonType::DDown)) Select(row + 1, 0);
    else if (wasPressed(GamepadButtonType::DUp)) Select(row - 1, 0);
    else if (wasPressed(GamepadButtonType::DLeft)) Select(row, column - 1);
    else if (wasPressed(GamepadButtonType::DRight)) Select(row, column + 1);
    else if (wasPressed(GamepadButtonType::A) && SelectedButton()) SelectedButton()->Click();
    else if (wasPressed(GamepadButtonType::B) && closeButton) closeButton->Click();
}

}
