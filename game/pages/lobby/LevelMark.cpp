/*
 * Shows a level mark in one of three states by switching its ground, size, tick and number.
 */
#include "game/pages/lobby/LevelMark.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(LevelMark)

void LevelMark::Show(State state) {
    constexpr Vector2 Size{100, 46}, CurrentSize{108, 62};
    constexpr Color ComingNumberColor{0.78f, 0.9f, 0.93f};
    bool isCurrent = state == State::Current;
    // The order of State is the order of the pictures in the switcher, so the two must change
    // together.
    ground->SetIndex(static_cast<int>(state));
    RectTransform::Of(Object())->SetSize(isCurrent ? CurrentSize : Size);
    tick->SetActive(state == State::Passed);
    number->Object().SetActive(state != State::Passed);
    number->SetColor(isCurrent ? Color() : ComingNumberColor);
}

}
