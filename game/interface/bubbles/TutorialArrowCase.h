#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"

namespace Tolvane {

// An arrow that stands at a place. It grows and shrinks away.
class TutorialArrowCase : public Engine::Component {
public:
    void Show();
    void Hide(std::function<void()> onHidden = {});
    void Disable() { Object().SetActive(false); }  // at once
    bool IsDisabled() const { return !Object().IsActiveSelf(); }

    Engine::Vector3 Position() const { return Object().Position(); }
    void SetPosition(Engine::Vector3 position) { Object().SetPosition(position); }

private:
    Engine::Routine Shrink(std::function<void()> onHidden);

    Engine::RoutineHandle scaling;
    BOOST_DESCRIBE_CLASS(TutorialArrowCase, (Engine::Component), (), (), ())
};

}
