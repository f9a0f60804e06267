#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/Button.h"

namespace Tolvane {

using namespace Engine;

class UIPage;

// Lets a gamepad walk through settings: up and down from row to row, left and right within one. Left and right move a
// slider, A presses everything else. What lies side by side below the content is a row; buttons with a prompt of their
// own are left out.
//
// On a page it also lets the prompts of the settings react while that is open.
class GamepadUISettings : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    using Row = std::vector<Selectable*>;

    void ListenToPage(UIPage& page);
    std::vector<Row> FindRows() const;
    Selectable* ChooseFrom(const std::vector<Row>& rows) const;
    void Select(Selectable* control);  // none: nothing is selected
    void MoveAlong(const Row& row, int direction);

    Ref<SceneObject> content;
    Ref<Button> closeButton;
    Ref<SceneObject> frame;  // lies around the selected control

    Ref<Selectable> selected;
    std::optional<Vector3> lastPlace;  // what is selected may vanish, such as an entry of a list that closes
    BOOST_DESCRIBE_CLASS(GamepadUISettings, (Component), (), (), (content, closeButton, frame))
};

}
