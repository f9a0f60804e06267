/*
 * Brings the workshop's level up to date, draws it with the progress towards the next one, and
 * returns it for the page to use.
 */
#include "game/pages/workshop/WorkshopTitleHeader.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/WorkShopLevelUpTable.h"
#include "game/rules/workshop/WorkShopSave.h"

namespace Tolvane {

ENGINE_COMPONENT(WorkshopTitleHeader)

int WorkshopTitleHeader::Refresh() {
    WorkShopSave& workshop = WorkShopSave::Get();
    workshop.RefreshLevel();
    levelText->SetText(LanguageTable::Format("ui-level-single", workshop.Level));
    // 0 or less stands for the last level, which has no next one.
    int required = WorkShopLevelUpTable::GetExperienceRequiredForLevel(workshop.Level);
    // Capped, so 120 gained of 100 required reads 100/100.
    int reached =
        std::min(WorkShopLevelUpTable::GetExperienceIntoLevel(workshop.TotalExperience, workshop.Level), required);
    bool isLastLevel = required <= 0;
    // The last level gets a range of 0 to 1 filled to 1, a full bar instead of an empty range.
    expSlider->SetRange(0, isLastLevel ? 1 : static_cast<float>(required));
    expSlider->SetValue(isLastLevel ? 1 : static_cast<float>(reached));
    expCountText->SetText(isLastLevel ? LanguageTable::Get("WorkRoomMaxLevel")
                                      : fmt::format("{}/{}", reached, required));
    return workshop.Level;
}

}
