#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// Base of one panel of a page of upgrades: a weapon or a character with its power and its upgrade button.
class UIUpgradeAbstractPanel : public Component {
public:
    virtual bool IsUnlocked() const = 0;  // only then it can be selected
    virtual void RedrawUpgradeButton() {}
    virtual void OnPanelOpened() {}
    virtual void Select() = 0;

    void OnMoneyAmountChanged() {
        if (!isUpgradeAnimationPlaying) RedrawUpgradeButton();
    }
    Engine::RectTransform& RectTransform() const { return Engine::RectTransform::Ensure(Object()); }

protected:
    Ref<SceneObject> powerObject;
    Ref<Label> powerText;
    Ref<Image> selectionImage;
    Ref<SceneObject> backgroundTransform;
    bool isUpgradeAnimationPlaying = false;  // it redraws the button itself when it ends
    BOOST_DESCRIBE_CLASS(UIUpgradeAbstractPanel, (Component), (),
                         (powerObject, powerText, selectionImage, backgroundTransform), ())
};

}
