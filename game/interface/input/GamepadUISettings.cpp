/*
 * Sorts the reachable controls into rows by their place on the screen, anew in each frame with a
 * gamepad in hand, and turns button presses into a move, a slider step or a click. Select keeps
 * the selection, its remembered place and the frame around it in step. When the selected control
 * is no longer in the rows, OnFrame picks another and leaves that frame's presses alone.
 */
#include "game/interface/input/GamepadUISettings.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Slider.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/input/GamepadControl.h"
#include "game/interface/input/UIGamepadButton.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(GamepadUISettings)

namespace {

constexpr float SliderSteps = 10;  // from one end to the other

Vector3 PlaceOf(const Selectable* control) { return RectTransform::Of(control->Object())->WorldCenter(); }

// Asks whether b's centre lies within a's height: if a reaches from 100 to 140, a centre at 120 is
// beside it and one at 90 isn't. Swapping a and b can change the answer when their heights differ.
bool AreSideBySide(const Selectable& a, const Selectable& b) {
    auto corners = RectTransform::Of(a.Object())->WorldCorners();
    float y = PlaceOf(&b).y;
    return corners[0].y <= y && y <= corners[1].y;
}

}

void GamepadUISettings::OnCreated() {
    if (auto* page = GetComponent<UIPage>()) ListenToPage(*page);
    Select(nullptr);
}

void GamepadUISettings::ListenToPage(UIPage& own) {
    // The event tells of every page, so the handler has to pick out its own.
    UIController::PageOpened.Add(this, [&own](UIPage* page, std::type_index) {
        if (page == &own) UIGamepadButton::EnableTag(UIGamepadButtonTag::Settings);
    });
    UIController::PageClosed.Add(this, [&own](UIPage* page, std::type_index) {
        if (page == &own) UIGamepadButton::DisableTag(UIGamepadButtonTag::Settings);
    });
}

void GamepadUISettings::OnDisabled() { Select(nullptr); }

std::vector<GamepadUISettings::Row> GamepadUISettings::FindRows() const {
    Row controls;
    for (Selectable* control : content->GetComponentsInChildren<Selectable>())
        if (!control->Object().GetComponentInChildren<UIGamepadButton>() && UIGamepadButton::IsInReach(*control))
            controls.push_back(control);
    // Highest first, since the loop below only ever adds to the last row.
    std::ranges::stable_sort(controls, std::greater(), [](const Selectable* control) { return PlaceOf(control).y; });
    std::vector<Row> rows;
    for (Selectable* control : controls) {
        // The row's first control, its highest, is the measure for all others, so a row can't
        // creep down the screen control by control.
        if (rows.empty() || !AreSideBySide(*rows.back().front(), *control)) rows.emplace_back();
        rows.back().push_back(control);
    }
    // Must wait until the grouping is done, which needs the highest control in front. From here on
    // the leftmost is in front, and that is where up and down lead.
    for (Row& row : rows)
        std::ranges::stable_sort(row, {}, [](const Selectable* control) { return PlaceOf(control).x; });
    return rows;
}

Selectable* GamepadUISettings::ChooseFrom(const std::vector<Row>& rows) const {
    if (rows.empty() || !lastPlace) return rows.empty() ? nullptr : rows.front().front();
    // Measured to the leftmost control of each row, as that is the one that gets selected.
    auto distance = [this](const Row& row) { return Distance(PlaceOf(row.front()), *lastPlace); };
    return std::ranges::min_element(rows, {}, distance)->front();
}

void GamepadUISettings::Select(Selectable* control) {
    selected = control;
    // Noted now because the control can't be asked once it is gone. Selecting nothing forgets the
    // place, so the next choice starts in the top row.
    lastPlace = control ? std::optional(PlaceOf(control)) : std::nullopt;
    if (!frame) return;
    frame->SetActive(control);
    if (control) frame->SetParentKeepingLocal(&control->Object());
}

void GamepadUISettings::OnFrame() {
    if (!Control::IsGamepadInHand()) return selected ? Select(nullptr) : void();
    std::vector<Row> rows = FindRows();
    // A control that has vanished gives null here, which is in no row, and so leads to a new
    // choice.
    auto row = std::ranges::find_if(
        rows, [this](const Row& controls) { return std::ranges::find(controls, selected.Get()) != controls.end(); });
    // What opened the settings doesn't press anything in them.
    if (row == rows.end()) return Select(ChooseFrom(rows));
    auto wasPressed = &GamepadControl::WasButtonPressedThisFrame;
    // The index counts from the found row, so row[1] is the one below and row[-1] the one above;
    // the checks keep both inside the list.
    if (wasPressed(GamepadButtonType::DDown) && row + 1 != rows.end()) Select(row[1].front());
    else if (wasPressed(GamepadButtonType::DUp) && row != rows.begin()) Select(row[-1].front());
    else if (wasPressed(GamepadButtonType::DLeft)) MoveAlong(*row, -1);
    else if (wasPressed(GamepadButtonType::DRight)) MoveAlong(*row, 1);
    else if (wasPressed(GamepadButtonType::A) && UIGamepadButton::TakesPress(*selected, GamepadButtonType::A))
        EventSystem::Send(selected->Object(), PointerEventKind::Click, {});
    else if (wasPressed(GamepadButtonType::B) && closeButton &&
             UIGamepadButton::TakesPress(*closeButton, GamepadButtonType::B))
        closeButton->Click();
}

void GamepadUISettings::MoveAlong(const Row& row, int direction) {
    // One press is a tenth of the range, 0.5 on a slider from 0 to 5. A slider uses up left and
    // right, so its neighbours in the row can't be reached from it.
    if (auto* slider = dynamic_cast<Slider*>(selected.Get()))
        return slider->SetValue(slider->Value() +
                                static_cast<float>(direction) * (slider->High() - slider->Low()) / SliderSteps);
    auto next = std::ranges::find(row, selected.Get()) - row.begin() + direction;
    // At either end of the row the selection stays where it is and doesn't wrap around.
    if (next >= 0 && next < std::ssize(row)) Select(row[static_cast<std::size_t>(next)]);
}

}
