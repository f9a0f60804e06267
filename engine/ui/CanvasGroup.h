#pragma once

#include "engine/ui/RectTransform.h"

namespace Engine {

// Fades everything below it and decides whether it can be pressed. Groups add up on the way down.
class CanvasGroup final : public Component {
public:
    float Alpha() const { return alpha; }
    void SetAlpha(float newAlpha);

    // Controls below one that is not interactable look disabled and don't react.
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool isInteractable);

    // Graphics below one that doesn't block hits let presses through to whatever lies behind.
    bool BlocksHits() const { return blocksHits; }
    void SetBlocksHits(bool blocks);

    // What all groups at and above an object come to.
    static bool AllowsInteraction(const SceneObject& object);

    void OnAttached() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    float alpha = 1;
    bool interactable = true;
    bool blocksHits = true;
    BOOST_DESCRIBE_CLASS(CanvasGroup, (Component), (), (), (alpha, interactable, blocksHits))
};

}
