#pragma once

#include <string>
#include <vector>

#include "engine/scene/Asset.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Sprite.h"
#include "game/rules/characters/CharacterSave.h"
#include "game/rules/characters/CharacterStats.h"

namespace Tolvane {

using namespace Engine;

// How a character looks from some upgrade on.
struct CharacterStageData {
    Ref<Sprite> previewSprite, lockedSprite;
    Ref<SceneObject> modelTemplate;
    Vector3 healthBarOffset;
    BOOST_DESCRIBE_CLASS(CharacterStageData, (), (previewSprite, lockedSprite, modelTemplate, healthBarOffset), (), ())
};

struct CharacterUpgrade {
    int currencyType = 0;  // coins or diamonds
    int price = 0;
    CharacterStats stats;
    bool changeStage = false;
    int stageIndex = -1;  // the look it changes to
    BOOST_DESCRIBE_CLASS(CharacterUpgrade, (), (currencyType, price, stats, changeStage, stageIndex), (), ())
};

// A character that can be played: content/settings/Characters/<id>.xml. Its progress lies in the save.
class CharacterData : public SettingsAsset {
public:
    const std::string& ID() const { return id; }
    const std::string& CharacterName() const { return characterName; }
    int RequiredLevel() const { return requiredLevel; }
    Sprite* PreviewSprite() const { return previewSprite.Get(); }
    Sprite* LockedSprite() const { return lockedSprite.Get(); }
    SceneObject* DropTemplate() const { return dropTemplate.Get(); }
    const std::vector<CharacterStageData>& Stages() const { return stages; }
    const std::vector<CharacterUpgrade>& Upgrades() const { return upgrades; }
    CharacterSave& Save() const;

    const CharacterUpgrade& GetUpgrade(int index) const;  // the nearest one there is
    const CharacterUpgrade& GetCurrentUpgrade() const;
    const CharacterUpgrade* GetNextUpgrade() const;
    int GetCurrentUpgradeIndex() const { return Save().UpgradeLevel; }
    bool IsMaxUpgrade() const { return !GetNextUpgrade(); }
    const CharacterStageData& GetStage(int upgradeIndex) const;
    const CharacterStageData& GetCurrentStage() const;
    int GetCurrentStageIndex() const;

    // The next upgrade, which the caller has paid for.
    void UpgradeCharacter();
    bool IsSelected() const;

    // By the player's level, or by cards before that.
    bool IsUnlocked() const;
    int CardsToUnlock() const { return cardsToUnlock; }
    int CardsAmount() const { return Save().CardsAmount; }
    void AddCards(int amount);

private:
    int StageUpgradeAt(int upgradeIndex) const;

    std::string id;
    std::string characterName;
    int requiredLevel = 0;
    Ref<Sprite> previewSprite, lockedSprite;
    Ref<SceneObject> dropTemplate;  // the card that lies in levels
    int cardsToUnlock = 10;
    std::vector<CharacterStageData> stages;
    std::vector<CharacterUpgrade> upgrades;
    BOOST_DESCRIBE_CLASS(CharacterData, (SettingsAsset), (), (),
                         (id, characterName, requiredLevel, previewSprite, lockedSprite, dropTemplate, cardsToUnlock,
                          stages, upgrades))
};

}
