#pragma once

#include <vector>

#include "engine/ui/Selectable.h"

namespace Tolvane {

// Shows everything below its object in grey and takes its buttons out of use. Clearing the grey brings back exactly
// what was there. Who changes the content below calls RefreshTargets.
class UIGrayscaleGroup : public Engine::Component {
public:
    void SetGrayscale(bool newGrayscale);
    void SetState(bool newGrayscale, bool interactable);
    void SetInteractable(bool interactable);
    void RefreshTargets();
    static Engine::Color ToGrayscale(Engine::Color color);

    void OnCreated() override { Capture(); }
    void OnEnabled() override { Apply(); }

private:
    struct CapturedGraphic {
        Engine::Ref<Engine::Graphic> graphic;
        Engine::Color color;
    };
    struct CapturedControl {
        Engine::Ref<Engine::Selectable> control;
        bool interactable;
        Engine::Selectable::Transition transition;
    };
    void Capture();
    void Apply();

    bool grayscale = false;
    bool isCaptured = false;
    std::vector<CapturedGraphic> graphics;
    std::vector<CapturedControl> controls;
    BOOST_DESCRIBE_CLASS(UIGrayscaleGroup, (Engine::Component), (), (), (grayscale))
};

}
