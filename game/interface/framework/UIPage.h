#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/HitTester.h"

namespace Tolvane {

using namespace Engine;

// Base of every screen and popup. It sits on an object with a canvas of its own; UIController shows and hides it.
class UIPage : public Component {
public:
    // Once, before it is first shown: find the children, listen to the buttons.
    virtual void Init() = 0;
    // The page has become visible: bring its content up to date.
    virtual void PlayShowAnimation() = 0;
    // Its canvas is off already: end what was going on.
    virtual void PlayHideAnimation() = 0;
    // Higher pages cover lower ones.
    virtual int SortingOrder() const { return 100; }

    bool IsPageDisplayed() const { return isPageDisplayed && Object().IsActive(); }
    bool WasShown() const { return isPageDisplayed; }  // and not hidden since, even while a parent is off
    Engine::Canvas* Canvas() const { return GetComponent<Engine::Canvas>(); }

    void EnableCanvas();
    void DisableCanvas();
    // Presses pass through the page while this is off.
    void SetHitTesting(bool enabled);

private:
    friend class UIController;
    bool isPageDisplayed = false;
    bool isInitialized = false;
    BOOST_DESCRIBE_CLASS(UIPage, (Component), (), (), ())
};

}
