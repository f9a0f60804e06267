#pragma once

#include <functional>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// A reward's picture with "+12" beside it, which goes to where the reward is counted.
class FlyingTextBehavior : public Component {
public:
    void Init(SceneObject* parent, Vector2 position, Sprite* sprite);
    void UpdateText(int newAmount);
    // Puts it at its target, where it is seen for a moment longer.
    void Fly(Vector2 targetPosition, const std::function<void()>& onComplete = {});

    int Amount() const { return amount; }
    int Order() const { return order; }
    void SetOrder(int newOrder) { order = newOrder; }

    void OnFrame() override;

private:
    Ref<CanvasGroup> canvasGroup;
    Ref<Label> text;
    Ref<Image> image;
    Curve scaleAnimationCurve;  // one beat of the pulse
    bool isAlive = false;       // pulses, ever larger and faster, until it flies

    int amount = 0, order = 0;
    float startTime = 0;
    BOOST_DESCRIBE_CLASS(FlyingTextBehavior, (Component), (), (),
                         (canvasGroup, text, image, scaleAnimationCurve, isAlive))
};

}
