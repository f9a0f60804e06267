/*
 * Builds a grid of cards for a list of rewards, reveals them one after another, and can later
 * double them or send their pictures off to the menu. Show creates one card for each reward in
 * list order, and Double and FlyAway match cards to rewards by index, so they need the same list
 * in the same order. The card size chosen for the grid is kept in cardScale, and the animations
 * multiply by it. Double waits for the running reveal before it touches a card.
 */
#include "game/pages/parcels/RewardSummary.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Numbers.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/CanvasGroup.h"
#include "game/pages/lobby/MainMenuRewardFly.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/characters/CharactersController.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowModel.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/WeaponRoster.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(RewardSummary)

namespace {

// 0 for the cards of a hero, which are nowhere among the items.
int ItemIdOf(const ChestOpenRewardEntryModel& reward) {
    // An explicit item id wins over the reward type, so a drop counts as that item whatever its
    // type says.
    if (reward.DropItemId > 0) return reward.DropItemId;
    switch (reward.RewardType) {
        case ChestRewardType::Coins: return CurrencyController::CoinItemId;
        case ChestRewardType::Diamonds: return CurrencyController::DiamondItemId;
        case ChestRewardType::HeroCards: return 0;
        default: return ItemTable::GetWeaponId(reward.WeaponId);
    }
}

Sprite* PictureOf(const ChestOpenRewardEntryModel& reward) {
    if (reward.RewardType == ChestRewardType::HeroCards) {
        const CharacterData* character = CharactersController::GetCharacter(reward.CharacterId);
        return character ? character->PreviewSprite() : nullptr;
    }
    const WeaponData* weapon = reward.WeaponId.empty() ? nullptr : WeaponRoster::GetWeapon(reward.WeaponId);
    return weapon ? weapon->Icon() : nullptr;
}

}

// A drop is named by its own item row, with a general text when the row or its text id is missing.
// Anything else is named by its type.
std::string RewardSummary::NameOf(const ChestOpenRewardEntryModel& reward) {
    if (reward.DropItemId > 0) {
        const ItemTableRow* item = ItemTable::Get(reward.DropItemId);
        return LanguageTable::Get(item && !item->TextId.empty() ? item->TextId : "ui-reward-default");
    }
    std::string weapon = ItemTable::GetLocalizedNameByItemId(ItemTable::GetWeaponId(reward.WeaponId));
    // Weapon cards put this name into a longer text and the default case returns it as it is, so
    // the fallback is filled in before the switch.
    if (weapon.empty()) weapon = LanguageTable::Get("ui-reward-weapon");
    switch (reward.RewardType) {
        case ChestRewardType::Coins: return LanguageTable::Get("ui-reward-gold");
        case ChestRewardType::Diamonds: return LanguageTable::Get("ui-reward-diamonds");
        case ChestRewardType::HeroCards: return LanguageTable::Get("ui-reward-hero-shards");
        case ChestRewardType::WeaponCards: return LanguageTable::Format("ui-reward-weapon-cards", weapon);
        default: return weapon;
    }
}

void RewardSummary::Fill(CommonItemView& card, const ChestOpenRewardEntryModel& reward, int multiplier) {
    // Only drops, coins and diamonds go on as items. Weapons, weapon cards and hero cards without
    // a drop id are drawn from a picture and a name instead.
    if (reward.DropItemId <= 0 && reward.RewardType != ChestRewardType::Coins &&
        reward.RewardType != ChestRewardType::Diamonds)
        return FillWithPicture(card, reward, multiplier);
    ItemData item(ItemIdOf(reward));
    // The product is taken in 64 bits so that it cannot overflow before it is clamped:
    // 1,500,000,000 doubled no longer fits a 32-bit int.
    item.Count = Numbers::Clamp(std::int64_t{reward.Amount} * multiplier);
    card.Refresh(&item);
    // A single weapon or piece of gear shows its level in place of the count, and a level below 1
    // is shown as 1. Two of them keep the count.
    if (item.Count == 1 && InventoryFlowModel::IsWeaponOrInstancedEquipmentBigType(ItemTable::Get(item.ItemId)))
        card.SetCountText(LanguageTable::Format("ui-level-short-space", std::max(reward.DisplayLevel, 1)));
}

void RewardSummary::FillWithPicture(CommonItemView& card, const ChestOpenRewardEntryModel& reward, int multiplier) {
    card.RefreshAsPicture(PictureOf(reward), NameOf(reward), reward.RewardRarity);
    int count = Numbers::Clamp(std::int64_t{reward.Amount} * multiplier);
    std::string level = LanguageTable::Format("ui-level-short-space", std::max(reward.DisplayLevel, 1));
    bool isWholeGun = reward.RewardType == ChestRewardType::Weapon;
    // One whole gun shows its level here. Doubled, its count is 2 and the amount takes that place.
    card.SetCountText(isWholeGun && count <= 1 ? level : LanguageTable::Format("ui-count-times", count));
    // A whole gun gets its name as caption only when the card has no name text of its own, so the
    // name is not shown twice. Everything else has its level here, since the count text already
    // holds the amount.
    card.SetCaption(!isWholeGun ? level : card.NameText() ? "" : NameOf(reward));
}

void RewardSummary::Show(const std::vector<ChestOpenRewardEntryModel>& rewards) {
    // The reveal works on references to the old cards, so it has to stop before they are
    // destroyed.
    revealing.Stop();
    for (SceneObject* cell : grid->Object().Children()) Destroy(cell);
    cards.clear();
    cardScale = ConfigureSummaryGrid(static_cast<int>(rewards.size()));
    for (const ChestOpenRewardEntryModel& reward : rewards) {
        // The grid places the cell, while the card inside it keeps a position and scale of its own
        // that the animations can change without disturbing the layout.
        SceneObject& cell = SceneObject::Create("Cell", &grid->Object());
        RectTransform::Ensure(cell);
        SceneObject& card = Clone(*cardTemplate, &cell);
        card.SetLocalScale(cardScale);
        // The card stays invisible until RevealCard fades it in, though it already takes up its
        // place.
        card.GetOrAddComponent<CanvasGroup>().SetAlpha(0);
        cards.push_back(card.GetComponent<CommonItemView>());
        Fill(*cards.back(), reward);
    }
    revealing = StartRoutine(RevealOneByOne());
}

float RewardSummary::ConfigureSummaryGrid(int itemCount) {
    constexpr int UsualColumns = 4;
    bool isCrowded = itemCount > 3 * UsualColumns;  // a fourth row would lie behind the buttons
    // Rows are rounded up: 12 rewards give 4 columns and 3 rows, and 13 are crowded and give 5
    // columns, again with 3 rows. The lower limit of one column keeps an empty list from dividing
    // by zero.
    int columns = std::clamp(itemCount, 1, isCrowded ? 5 : UsualColumns), rows = (itemCount + columns - 1) / columns;
    bool isWide = columns >= UsualColumns, hasRows = rows > 1;
    Insets padding = Insets::All(isWide ? 28 : 22);
    Vector2 spacing{isWide ? 22.0f : 16.0f, rows > 2 ? 12.0f : 34.0f};
    // What is left for the cells once both paddings and the gaps between columns are taken off;
    // four columns lose 56 and 66.
    float width =
        grid->Transform().Width() - padding.left - padding.right - spacing.x * static_cast<float>(columns - 1);
    Vector2 cell{width / static_cast<float>(columns), hasRows || !isWide ? 236.0f : 214.0f};
    grid->SetColumns(columns);
    grid->SetPadding(padding);
    grid->SetSpacing(spacing);
    // Few cards are large ones, and the tray grows with them.
    constexpr float Scales[] = {1.97f, 1.73f, 1.39f, 1.06f};
    // The table is reached only with a single row of one to four columns, so the index stays
    // inside it. Five columns occur only when crowded, which is decided first.
    float scale = isCrowded ? 0.9f : hasRows ? 0.96f : Scales[columns - 1];
    // Large cards need taller cells: a single one gets 236 * 1.97 = 464.92, while four in a row
    // get 250.16 instead of 214. At 0.96 the product is below 236 and the usual height stays.
    cell.y = std::max(cell.y, 236 * scale);
    grid->SetCellSize(cell);
    grid->Transform().SetHeight(padding.top + padding.bottom + cell.y * static_cast<float>(rows) +
                                spacing.y * static_cast<float>(rows - 1));
    return scale;
}

Routine RewardSummary::RevealOneByOne() {
    for (std::size_t i = 0; i < cards.size(); ++i) {
        AudioController::PlaySound(AudioController::AudioClips().cardArrangeAfterDraw);
        co_await RevealCard(*cards[i]);
    }
}

Routine RewardSummary::UntilAllAreSeen() { co_await revealing; }

Routine RewardSummary::RevealCard(CommonItemView& card) {
    constexpr float StartScale = 0.76f, PeakScale = 1.02f, Rise = 14;
    auto& rect = *RectTransform::Of(card.Object());
    auto& group = *card.GetComponent<CanvasGroup>();
    // The lambda may refer to locals because the routine waits here, which keeps them alive until
    // the movement ends.
    co_await Motion::Play(0.07f, [&](float part) {
        float eased = Motion::Smooth(part);
        group.SetAlpha(part);
        rect.SetAnchoredPosition({0, -Rise * (1 - eased)});
        // With a cardScale of 0.96 the card grows from about 0.73 to 0.98, slightly too large, and
        // the next step settles it at 0.96.
        card.Object().SetLocalScale(cardScale * Lerp(StartScale, PeakScale, eased));
    });
    co_await Motion::Play(
        0.05f, [&](float part) { card.Object().SetLocalScale(cardScale * Lerp(PeakScale, 1, Motion::Smooth(part))); });
}

Routine RewardSummary::Double(const std::vector<ChestOpenRewardEntryModel>& rewards) {
    // The reveal and the shaking both set position and scale, so they must not run together.
    co_await revealing;
    for (std::size_t i = 0; i < cards.size(); ++i) {
        // The amount is worked out from the reward itself and not from what the card shows, so
        // filling it again still gives twice and not four times as much.
        Fill(*cards[i], rewards[i], 2);
        AudioController::PlaySound(AudioController::AudioClips().cardArrangeAfterDraw);
        co_await ShakeCard(*cards[i]);
        co_await UnscaledSeconds(0.055f);
    }
}

void RewardSummary::FlyAway(MainMenuRewardFly& fly, const std::vector<ChestOpenRewardEntryModel>& rewards) const {
    constexpr float SecondsBetweenCards = 0.04f;
    // The pictures leave in card order: the first at once, the sixth after 0.2 seconds.
    for (std::size_t i = 0; i < cards.size(); ++i)
        fly.PlayExternalRewardFlyAnimation({.start = RectTransform::Of(cards[i]->Object()),
                                            .itemId = ItemIdOf(rewards[i]),
                                            .icon = cards[i]->Picture(),
                                            .iconCount = 1,
                                            .holdSeconds = SecondsBetweenCards * static_cast<float>(i),
                                            .targetOffset = {}});
}

Routine RewardSummary::ShakeCard(CommonItemView& card) {
    constexpr float Seconds = 0.22f, Way = 10, Degrees = 3.5f, Growth = 0.12f;
    auto& rect = *RectTransform::Of(card.Object());
    co_await Motion::PlayUnscaled(Seconds, [&](float part) {
        // Two full swings that die away. At one eighth of the time the swing is 0.875, which moves
        // the card 8.75 to the side and turns it by about 3 degrees; at the end it is zero and the
        // card rests again.
        float swing = (1 - part) * std::sin(4 * Pi * part);
        rect.SetAnchoredPosition({Way * swing, 0});
        card.Object().SetLocalEulerAngles({0, 0, Degrees * swing});
        card.Object().SetLocalScale(cardScale * (1 + Growth * std::sin(Pi * part)));
    });
}

}
