/*
 * Joins a character's fixed settings with its saved progress: the saved upgrade level is an index
 * into the list of upgrades, from which price, stats and look follow. Looks change only at marked
 * upgrades, so the current one is found by searching backwards.
 */
#include "game/rules/characters/CharacterData.h"

#include <algorithm>

#include "game/rules/characters/CharactersController.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(CharacterData)

CharacterSave& CharacterData::Save() const { return SaveController::GetSaveObject<CharacterSave>("Character_" + id); }

// An index outside the list is moved to its nearest end; with no upgrades at all, at(0) throws.
const CharacterUpgrade& CharacterData::GetUpgrade(int index) const {
    int last = static_cast<int>(upgrades.size()) - 1;
    return upgrades.at(static_cast<std::size_t>(std::clamp(index, 0, std::max(last, 0))));
}

const CharacterUpgrade& CharacterData::GetCurrentUpgrade() const { return GetUpgrade(Save().UpgradeLevel); }

const CharacterUpgrade* CharacterData::GetNextUpgrade() const {
    auto next = static_cast<std::size_t>(Save().UpgradeLevel) + 1;
    return next < upgrades.size() ? &upgrades[next] : nullptr;
}

// With marks at upgrades 0 and 3, index 5 gives 3 and index 2 gives 0. The result is a place among
// the upgrades, not among the stages.
int CharacterData::StageUpgradeAt(int upgradeIndex) const {
    for (int i = std::clamp(upgradeIndex, 0, static_cast<int>(upgrades.size()) - 1); i > 0; --i)
        if (upgrades[static_cast<std::size_t>(i)].changeStage) return i;
    return 0;
}

const CharacterStageData& CharacterData::GetStage(int upgradeIndex) const {
    const CharacterUpgrade& upgrade = GetUpgrade(StageUpgradeAt(upgradeIndex));
    // Upgrade 0 may be reached without a mark; the first stage then serves.
    return stages.at(upgrade.changeStage ? static_cast<std::size_t>(upgrade.stageIndex) : 0);
}

const CharacterStageData& CharacterData::GetCurrentStage() const { return GetStage(Save().UpgradeLevel); }

int CharacterData::GetCurrentStageIndex() const { return StageUpgradeAt(Save().UpgradeLevel); }

void CharacterData::UpgradeCharacter() {
    if (IsMaxUpgrade()) return;
    // Raised before the event, so that listeners already read the new level.
    ++Save().UpgradeLevel;
    CharactersController::OnCharacterUpgraded(this);
}

bool CharacterData::IsSelected() const { return CharactersController::SelectedCharacter() == this; }

bool CharacterData::IsUnlocked() const {
    return ExperienceController::CurrentLevel() >= requiredLevel || Save().UnlockedByCards;
}

void CharacterData::AddCards(int amount) {
    CharacterSave& save = Save();
    save.CardsAmount += amount;
    // Once set, the flag stays. With 10 cards needed, 7 and then 3 more set it; the cards aren't
    // used up.
    save.UnlockedByCards |= save.CardsAmount >= cardsToUnlock;
}

}
