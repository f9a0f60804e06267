/*
 * Draws a character's card and carries out choosing and upgrading him. Redraw takes everything
 * from the character's data, so a change is made there first and drawn afterwards. Selection comes
 * back to the cards through the event of CharactersController, while an upgrade redraws its own
 * card and is also shown on the hero in the world. The page can block input and plays the
 * presentation of a newly unlocked character.
 */
#include "game/pages/spare/upgrades/CharacterPanelUI.h"

#include <algorithm>
#include <cctype>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/pages/spare/upgrades/UICharactersPanel.h"
#include "game/rules/characters/CharactersController.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(CharacterPanelUI)

namespace {

constexpr const char* LockedName = "???";
constexpr float OpenDelay = 0.5f;
constexpr float PopSeconds = 0.4f, PopHeight = 0.12f;

CurrencyAmount PriceOf(const CharacterUpgrade& upgrade) {
    return {static_cast<CurrencyType>(upgrade.currencyType), upgrade.price};
}

std::string UpperCase(std::string name) {
    // Goes through unsigned char because toupper is undefined for negative values other than EOF.
    std::ranges::transform(name, name.begin(),
                           [](unsigned char letter) { return static_cast<char>(std::toupper(letter)); });
    return name;
}

}

void CharacterPanelUI::Init(CharacterData& newCharacter, UICharactersPanel& page) {
    character = &newCharacter;
    charactersPanel = &page;
    mainButton->Clicked.Add(this, &CharacterPanelUI::Select);
    offer->BuyButton().Clicked.Add(this, &CharacterPanelUI::OnUpgradeButtonClicked);
    // Listens to each selection, whoever is chosen, so that the card chosen before loses its mark.
    CharactersController::OnCharacterSelectedEvent.Add(this, [this](CharacterData*) { Redraw(); });
    AddStageStars();
    storedIsLocked = !IsUnlocked();
    Redraw();
}

// Upgrades after which the character looks different bear a star.
void CharacterPanelUI::AddStageStars() {
    const auto& upgrades = character->Upgrades();
    const auto& marks = offer->Marks();
    // The first upgrade is the state a character starts with, so mark 0 belongs to upgrade 1. With
    // four upgrades, marks 0 to 2 are looked at. Adding to i, and not subtracting from the size,
    // also keeps an empty list from wrapping round.
    for (std::size_t i = 0; i < marks.size() && i + 1 < upgrades.size(); ++i)
        if (upgrades[i + 1].changeStage) charactersPanel->AddStageStar(marks[i]->Object());
}

void CharacterPanelUI::Redraw() {
    bool isUnlocked = IsUnlocked();
    previewImage->SetSprite(character->GetCurrentStage().previewSprite.Get());
    previewImage->SetColor(isUnlocked ? Color::White : lockedPreviewColor);
    titleText->SetText(isUnlocked ? UpperCase(character->CharacterName()) : LockedName);
    lockedStateObject->SetActive(!isUnlocked);
    lockedStateText->SetText(LanguageTable::Format("ui-level-single", character->RequiredLevel()));
    selectionImage->Object().SetActive(character->IsSelected());
    powerObject->SetActive(isUnlocked);
    powerText->SetText(LocalizedNumberFormatter::Format(character->GetCurrentUpgrade().stats.power));
    offer->Object().SetActive(isUnlocked);
    RedrawUpgradeButton();
}

void CharacterPanelUI::RedrawUpgradeButton() {
    const CharacterUpgrade* next = character->GetNextUpgrade();
    // The starting state isn't counted as a step: with five upgrades and index 2, two of four are
    // taken.
    UpgradeOffer::State state{.taken = character->GetCurrentUpgradeIndex(),
                              .all = static_cast<int>(character->Upgrades().size()) - 1,
                              .isSelected = character->IsSelected()};
    // After the last upgrade there is no next one, and the price stays unset.
    if (next) state.next = PriceOf(*next);
    if (next && next->changeStage) state.word = "label_evolve";
    offer->Show(state);
}

void CharacterPanelUI::OnPanelOpened() {
    // Somebody new is presented when his card has come into view.
    if (IsNewCharacterOpened())
        charactersPanel->AddAnimation({this, OpenDelay, [this] {
                                           Redraw();
                                           PopIn();
                                       }});
    else Redraw();
    // Has to come after the question above, which compares the old value with the present state.
    // The next opening then no longer takes him for new.
    storedIsLocked = !IsUnlocked();
}

bool CharacterPanelUI::IsNextUpgradeCanBePurchased() const {
    const CharacterUpgrade* next = character->GetNextUpgrade();
    // A locked or fully upgraded character gives false before a price is needed.
    return IsUnlocked() && next && CurrencyController::HasAmount(PriceOf(*next));
}

void CharacterPanelUI::Select() {
    if (charactersPanel->IsControlBlocked() || !IsUnlocked() || character->IsSelected()) return;
    CharactersController::SelectCharacter(character.Get());
    if (CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour()) hero->Jump();
}

void CharacterPanelUI::OnUpgradeButtonClicked() {
    const CharacterUpgrade* next = character->GetNextUpgrade();
    if (charactersPanel->IsControlBlocked() || !IsUnlocked() || !next) return;
    // Comes before paying, so that ShowUpgradeOnHero finds the character selected. He stays
    // selected even if the payment fails.
    Select();
    if (UpgradeOffer::TryPay(PriceOf(*next))) {
        character->UpgradeCharacter();
        // Uses the upgrade fetched before UpgradeCharacter; asking again now would give the one
        // after it.
        ShowUpgradeOnHero(*next);
        Redraw();
        PopIn();
    }
}

void CharacterPanelUI::ShowUpgradeOnHero(const CharacterUpgrade& upgrade) const {
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    // The hero in the world wears the selected character, so upgrades of others must not touch
    // him.
    if (!hero || !character->IsSelected()) return;
    hero->SetStats(upgrade.stats);
    // The upgrade has already been made, so GetCurrentStage gives the new look. Without a change
    // of stage the model stays, and a particle and a bounce mark the upgrade.
    if (upgrade.changeStage) hero->SetGraphics(character->GetCurrentStage().modelTemplate.Get(), true, true);
    else if (BaseCharacterGraphics* graphics = hero->Graphics()) {
        graphics->PlayUpgradeParticle();
        graphics->PlayBounceAnimation();
    }
    hero->Jump();
}

void CharacterPanelUI::PopIn() {
    // Swells from 1 to 1.12 in the middle and ends at 1 again.
    StartRoutine(Motion::PlayUnscaled(
        PopSeconds, [this](float part) { backgroundTransform->SetLocalScale(1 + PopHeight * std::sin(Pi * part)); }));
}

}
