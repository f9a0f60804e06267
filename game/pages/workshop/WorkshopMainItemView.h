#pragma once

#include "engine/ui/Button.h"
#include "game/interface/cards/CommonItemView.h"
#include "game/interface/framework/UIRedDot.h"
#include "game/pages/workshop/WorkshopNeedsView.h"

namespace Tolvane {

using namespace Engine;

// A recipe in the list of the workshop: what comes out, what it takes and how much of that is there.
class WorkshopMainItemView : public Component {
public:
    void SetData(const WorkShopFunctionRow& recipe, int workshopLevel);

    const WorkShopFunctionRow* Recipe() const { return recipe; }
    Button& MakeButton() const { return *makeButton; }

    void OnCreated() override;

private:
    void OnMakeButtonClicked();

    Ref<CommonItemView> card;
    Ref<ImageSwitcher> ground;  // open, locked
    Ref<SceneObject> rangeIcon, lockRoot, newRoot;
    Ref<WorkshopNeedsView> needs;
    Ref<ImageSwitcher> makeGround;  // bright, quiet
    Ref<Label> nameText, makeText, unlockText;
    Ref<Button> makeButton;
    Ref<UIRedDot> redDot;
    const WorkShopFunctionRow* recipe = nullptr;
    BOOST_DESCRIBE_CLASS(WorkshopMainItemView, (Component), (), (),
                         (card, ground, rangeIcon, lockRoot, newRoot, needs, makeGround, nameText, makeText, unlockText,
                          makeButton, redDot))
};

}
