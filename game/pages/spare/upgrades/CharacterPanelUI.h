/*
 * Declares the card that ties one character to the page of characters. Init has to come before the
 * other calls, because they go through character and charactersPanel, which it fills. The page can
 * then ask the card whether its character is new or can be upgraded.
 */
#pragma once

#include "game/pages/spare/upgrades/UIUpgradeAbstractPanel.h"
#include "game/pages/spare/upgrades/UpgradeOffer.h"
#include "game/rules/characters/CharacterData.h"

namespace Tolvane {

using namespace Engine;

// Named here without its header, which the .cpp includes where it calls the page.
class UICharactersPanel;

// A character with his upgrades. Whoever is still locked shows only his outline and the level he comes with.
class CharacterPanelUI : public UIUpgradeAbstractPanel {
public:
    void Init(CharacterData& newCharacter, UICharactersPanel& page);

    bool IsUnlocked() const override { return character->IsUnlocked(); }
    // Redraws the offer alone and leaves picture, name and power as they are.
    void RedrawUpgradeButton() override;
    void OnPanelOpened() override;
    void Select() override;

    const CharacterData& Character() const { return *character; }
    // Since the card was last drawn.
    bool IsNewCharacterOpened() const { return storedIsLocked && IsUnlocked(); }
    bool IsNextUpgradeCanBePurchased() const;

private:
    void Redraw();
    void AddStageStars();
    void OnUpgradeButtonClicked();
    void ShowUpgradeOnHero(const CharacterUpgrade& upgrade) const;
    void PopIn();

    Ref<Image> previewImage;
    Ref<Label> titleText, lockedStateText;
    Ref<Button> mainButton;
    Ref<UpgradeOffer> offer;
    Ref<SceneObject> lockedStateObject;
    Color lockedPreviewColor;

    Ref<CharacterData> character;
    Ref<UICharactersPanel> charactersPanel;
    // The lock state as of Init or the last OnPanelOpened. Redraw leaves it alone, so an unlock in
    // between is still noticed at the next opening.
    bool storedIsLocked = false;
    BOOST_DESCRIBE_CLASS(CharacterPanelUI, (UIUpgradeAbstractPanel), (), (),
                         (previewImage, titleText, lockedStateText, mainButton, offer, lockedStateObject,
                          lockedPreviewColor))
};

}
