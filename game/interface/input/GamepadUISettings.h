#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/Button.h"

namespace Tolvane {

class UIPage;

// Lets a gamepad walk through the settings page on its object: up and down from row to row, left and right within one.
// Every active child of the content that has buttons is a row.
class GamepadUISettings : public Engine::Component {
public:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;

    Engine::Button* SelectedButton() const;

private:
    using Row = std::vector<Engine::Ref<Engine::Button>>;

    void OnPageOpened(UIPage* page);
    void OnPageClosed(UIPage* page);
    void Select(int newRow, int newColumn);  // nothing beyond the ends

    Engine::Ref<Engine::SceneObject> content;
    Engine::Ref<Engine::Button> closeButton;
    Engine::Ref<Engine::SceneObject> frame;  // lies around the selected button

    std::vector<Row> rows;
    int row = 0, column = 0;
    BOOST_DESCRIBE_CLASS(GamepadUISettings, (Engine::Component), (), (), (content, closeButton, frame))
};

}
