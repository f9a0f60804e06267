#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"

namespace Tolvane {

using namespace Engine;

// An arrow that stands at a place. It grows and shrinks away.
class TutorialArrowCase : public Component {
public:
    void Show();
    void Hide(std::function<void()> onHidden = {});
    void Disable() { Object().SetActive(false); }  // at once
    bool IsDisabled() const { return !Object().IsActiveSelf(); }

    Vector3 Position() const { return Object().Position(); }
    void SetPosition(Vector3 position) { Object().SetPosition(position); }

private:
    Routine Shrink(std::function<void()> onHidden);

    RoutineHandle scaling;
    BOOST_DESCRIBE_CLASS(TutorialArrowCase, (Component), (), (), ())
};

}
