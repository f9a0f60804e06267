/*
 * Keeps a label at the player's current level, and lets static calls reach it through the instance
 * created last.
 */
#include "game/pages/spare/sidemenu/UILevelNumberText.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UILevelNumberText)

void UILevelNumberText::OnCreated() {
    instance = this;
    ExperienceController::LevelIncreased.Add(this, &UILevelNumberText::Refresh);
    LanguageTable::LanguageChanged.Add(this, &UILevelNumberText::Refresh);
}

void UILevelNumberText::Refresh() {
    Label().SetText(LanguageTable::Format("ui-level-single", ExperienceController::CurrentLevel()));
}

void UILevelNumberText::SetDisplayed(bool isDisplayed) {
    // Switches the label and not the object, so the text can still follow level and language while
    // hidden. Without an instance nothing happens.
    if (instance) instance->Label().SetEnabled(isDisplayed);
}

}
