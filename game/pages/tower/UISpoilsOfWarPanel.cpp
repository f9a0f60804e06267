/*
 * Shows what a level can yield: difficulty, experience, parcel level and a grid of item cards. The
 * ShowFor methods turn a table row of the campaign or the tower into Spoils, and Show fills the
 * page's texts and grid before the page appears. The paper's height follows the number of cards.
 */
#include "game/pages/tower/UISpoilsOfWarPanel.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/ui/layout/GridLayout.h"
#include "game/interface/cards/CommonItemView.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/interface/framework/UIController.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/LevelStatsTable.h"
#include "game/rules/tables/TrialLevelTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UISpoilsOfWarPanel)

void UISpoilsOfWarPanel::Init() {
    for (const Ref<Button>& button : {closeButton, ground})
        button->Clicked.Add(this, &UISpoilsOfWarPanel::OnCloseClicked);
    // Taken before ShowRows has changed the paper. ShowRows starts from this value each time, so
    // repeated showings don't add up.
    heightOfOneRow = paper->Height();
    Object().SetActive(false);
}

void UISpoilsOfWarPanel::PlayHideAnimation() {
    popUp->CloseAtOnce();
    Object().SetActive(false);
}

void UISpoilsOfWarPanel::OnCloseClicked() { UIController::HidePage<UISpoilsOfWarPanel>(); }

void UISpoilsOfWarPanel::ShowForMainMenuCurrentLevel() {
    const auto& campaign = LevelSave::Get();
    ShowForMainMenuLevel(campaign.WorldIndex, campaign.LevelIndex);
}

void UISpoilsOfWarPanel::ShowForMainMenuLevel(int worldIndex, int levelIndex) {
    const LevelStatsTableRow* row = LevelStatsTable::Get(worldIndex, levelIndex);
    // With no row for the level the page still opens, with default Spoils.
    Show(row ? Spoils{row->Star, row->Exp, row->BoxRewardLevel, row->WeaponLevelMin, row->WeaponLevelMax,
                      row->DropWeaponsId}
             : Spoils());
}

void UISpoilsOfWarPanel::ShowForTrialLevel(int trialLevelId) {
    const TrialLevelTableRow* row = TrialLevelTable::Get(trialLevelId);
    Show(row ? Spoils{row->Star, row->Exp, row->BoxRewardLevel, row->WeaponLevelMin, row->WeaponLevelMax,
                      row->DropWeaponIds}
             : Spoils());
}

void UISpoilsOfWarPanel::Show(const Spoils& spoils) {
    auto* page = UIController::GetPage<UISpoilsOfWarPanel>();
    if (!page) return;
    page->ApplyHeaderTexts(spoils);
    page->PopulateWeaponGrid(spoils.itemIds);
    UIController::ShowPage(*page);
}

void UISpoilsOfWarPanel::ApplyHeaderTexts(const Spoils& spoils) {
    std::string levels = std::to_string(spoils.itemLevelMin);
    // Levels 3 to 5 read "3-5"; equal ends read just "3".
    if (spoils.itemLevelMax > spoils.itemLevelMin) levels += "-" + std::to_string(spoils.itemLevelMax);
    titleText->SetText(LanguageTable::Format("ui-spoils-level-range", spoils.parcelLevel, levels));
    starText->SetText(LanguageTable::Format("label_difficulty", spoils.star));
    experienceText->SetText(LocalizedNumberFormatter::Format(spoils.experience));
}

// In the order of the table. Each card tells its quality at the foot.
void UISpoilsOfWarPanel::PopulateWeaponGrid(const std::vector<int>& itemIds) {
    int shown = 0;
    // Children are asked for by the number of ids first, as unknown ids turn up only in the loop.
    // Five ids with one unknown fill children 0 to 3, and the second Show below asks for four.
    RepeatedChild::Show(*weaponGrid, static_cast<int>(itemIds.size()));
    for (int itemId : itemIds) {
        const ItemTableRow* row = ItemTable::Get(itemId);
        if (!row) continue;
        ItemData item(itemId);
        auto* card = weaponGrid->Child(shown++).GetComponent<CommonItemView>();
        card->Refresh(&item);
        card->SetCountText(std::to_string(row->Quality));
    }
    RepeatedChild::Show(*weaponGrid, shown);
    ShowRows(shown);
}

// The paper is as high as its cards need.
void UISpoilsOfWarPanel::ShowRows(int cards) {
    const auto& grid = *weaponGrid->GetComponent<GridLayout>();
    // Rounds up: 7 cards in 3 columns give (7 + 2) / 3 = 3 rows, so the paper grows by two row
    // heights. No cards still count as one row, the height the paper starts with.
    int rows = std::max((cards + grid.Columns() - 1) / grid.Columns(), 1);
    float rowHeight = grid.CellSize().y + grid.Spacing().y;
    paper->SetHeight(heightOfOneRow + rowHeight * static_cast<float>(rows - 1));
}

}
