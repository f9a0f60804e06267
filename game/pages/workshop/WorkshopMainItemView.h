#pragma once

#include "engine/ui/Button.h"
#include "game/interface/cards/CommonItemView.h"
#include "game/interface/framework/UIRedDot.h"
#include "game/rules/workshop/WorkshopRecipes.h"

namespace Tolvane {

// A recipe in the list of the workshop: what comes out, what it takes and how much of that is there.
class WorkshopMainItemView : public Engine::Component {
public:
    void SetData(const WorkShopFunctionRow& recipe, int workshopLevel);

    const WorkShopFunctionRow* Recipe() const { return recipe; }
    Engine::Button& MakeButton() const { return *makeButton; }

    void OnCreated() override;

private:
    void OnMakeButtonClicked();
    void ShowNeeds();

    Engine::Ref<CommonItemView> card;
    Engine::Ref<ImageSwitcher> ground;  // open, locked
    Engine::Ref<Engine::SceneObject> rangeIcon, lockRoot, newRoot;
    Engine::Ref<Engine::SceneObject> needs;  // its first child is the template
    Engine::Ref<Engine::Label> nameText, unlockText;
    Engine::Ref<Engine::Button> makeButton;
    Engine::Ref<UIRedDot> redDot;
    const WorkShopFunctionRow* recipe = nullptr;
    BOOST_DESCRIBE_CLASS(WorkshopMainItemView, (Engine::Component), (), (),
                         (card, ground, rangeIcon, lockRoot, newRoot, needs, nameText, unlockText, makeButton, redDot))
};

}
