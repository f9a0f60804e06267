#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/Button.h"

namespace Tolvane {

using namespace Engine;

class UIPage;

// Lets a gamepad walk through the settings page on its object: up and down from row to row, left and right within one.
// Every active child of the content that has buttons is a row.
class GamepadUISettings : public Component {
public:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;

    Button* SelectedButton() const;

private:
    using Row = std::vector<Ref<Button>>;

    void OnPageOpened(UIPage* page);
    void OnPageClosed(UIPage* page);
    void Select(int newRow, int newColumn);  // nothing beyond the ends

    Ref<SceneObject> content;
    Ref<Button> closeButton;
    Ref<SceneObject> frame;  // lies around the selected button

    std::vector<Row> rows;
    int row = 0, column = 0;
    BOOST_DESCRIBE_CLASS(GamepadUISettings, (Component), (), (), (content, closeButton, frame))
};

}
