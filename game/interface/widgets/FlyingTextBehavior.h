#pragma once

#include <functional>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

// A reward's picture with "+12" beside it, which goes to where the reward is counted.
class FlyingTextBehavior : public Engine::Component {
public:
    void Init(Engine::SceneObject* parent, Engine::Vector2 position, Engine::Sprite* sprite);
    void UpdateText(int newAmount);
    // Puts it at its target, where it is seen for a moment longer.
    void Fly(Engine::Vector2 targetPosition, const std::function<void()>& onComplete = {});

    int Amount() const { return amount; }
    int Order() const { return order; }
    void SetOrder(int newOrder) { order = newOrder; }

    void OnFrame() override;

private:
    Engine::Ref<Engine::CanvasGroup> canvasGroup;
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Image> image;
    Engine::Curve scaleAnimationCurve;  // one beat of the pulse
    bool isAlive = false;               // pulses, ever larger and faster, until it flies

    int amount = 0, order = 0;
    float startTime = 0;
    BOOST_DESCRIBE_CLASS(FlyingTextBehavior, (Engine::Component), (), (),
                         (canvasGroup, text, image, scaleAnimationCurve, isAlive))
};

}
