#pragma once

#include <vector>

#include "engine/ui/Selectable.h"

namespace Tolvane {

using namespace Engine;

// Shows everything below its object in grey and takes its buttons out of use. Clearing the grey brings back exactly
// what was there. Who changes colours below calls RefreshTargets.
class UIGrayscaleGroup : public Component {
public:
    void SetGrayscale(bool newGrayscale);
    void SetState(bool newGrayscale, bool interactable);
    void SetInteractable(bool interactable);
    void RefreshTargets();
    static Color ToGrayscale(Color color);

    void OnCreated() override { Capture(); }
    void OnEnabled() override { Apply(); }

private:
    struct CapturedGraphic {
        Ref<Graphic> graphic;
        Color color;
    };
    struct CapturedControl {
        Ref<Selectable> control;
        bool interactable;
        Selectable::Transition transition;
    };
    void Capture();
    void Apply();
    Color Shown(Color own) const { return grayscale ? ToGrayscale(own) : own; }

    bool grayscale = false;
    bool isInteractable = true;  // as last applied
    std::vector<CapturedGraphic> graphics;
    std::vector<CapturedControl> controls;
    BOOST_DESCRIBE_CLASS(UIGrayscaleGroup, (Component), (), (), (grayscale))
};

}
