/*
 * Fills the page with one item, lets the player step through its neighbours, and carries out
 * locking, recycling and levelling. Bind is the entrance: it stores currentItem, builds browseList
 * if that is empty, draws through Redraw and then wires the buttons. Redraw calls the virtual
 * ShowHeader, ShowStatistics and ShowTerms, so a derived page supplies its own parts while the
 * order stays here. Changes are written straight into the ItemData, after which the inventory is
 * notified and the affected part is drawn again. Hiding empties both currentItem and browseList,
 * so the next Bind starts with a fresh list.
 */
#include "game/pages/equipment/details/ItemDetailsPage.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Motion.h"
#include "engine/ui/Sight.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/details/MaterialView.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/rules/tables/AttributeTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/WeaponQualityOfStarTable.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The sine runs from 0 up to 1 and back to 0, so the object ends at the scale it should rest at: 1
// at the start, 1.35 halfway, 1 at the end.
Routine Jump(SceneObject& object) {
    constexpr float Seconds = 0.3f, Growth = 0.35f;
    return Motion::PlayUnscaled(Seconds,
                                [&object](float part) { object.SetLocalScale(1 + Growth * std::sin(Pi * part)); });
}

}

void ItemDetailsPage::Init() { Object().SetActive(false); }

void ItemDetailsPage::PlayHideAnimation() {
    ForgetBrowseList();
    // The handlers for level, lock and recycling return early without an item, so a late click
    // changes nothing.
    currentItem = nullptr;
    Object().SetActive(false);
    // They may have been in the middle of a jump.
    for (const Ref<Label>& label : {partsPanelLevelText, powerCountText}) label->Object().SetLocalScale(1);
}

// Anew for every item: somebody may have given them something else to do.
void ItemDetailsPage::WireButtons() {
    // Bind runs for every step of the arrows. Without RemoveAll each pass would add one more
    // handler, and a single press could then pay for several levels.
    auto wire = [this](const Ref<Button>& button, auto operation) {
        button->Clicked.RemoveAll();
        button->Clicked.Add(this, operation);
    };
    wire(closeButton, &ItemDetailsPage::OnCloseClicked);
    wire(btnCloseMask, &ItemDetailsPage::OnCloseClicked);
    wire(btnPrevious, &ItemDetailsPage::OnPreviousClicked);
    wire(btnNext, &ItemDetailsPage::OnNextClicked);
    wire(levelUpButton, &ItemDetailsPage::OnLevelUpClicked);
    // Both buttons share one handler, since a breakthrough is paid and counted like any other
    // level; only the button shown differs.
    wire(breakThroughButton, &ItemDetailsPage::OnLevelUpClicked);
    wire(switchLockButton, &ItemDetailsPage::OnLockClicked);
    wire(recycleOffButton, &ItemDetailsPage::OnRecycleClicked);
    wire(recycleOnButton, &ItemDetailsPage::OnRecycleClicked);
}

void ItemDetailsPage::OnCloseClicked() { UIController::HidePage(*this); }

// ---- what is shown ----

void ItemDetailsPage::Bind(ItemData& item) {
    // What costs or destroys something means another item now. Arrows go on answering every tap.
    if (currentItem != &item)
        for (const Ref<Button>& button : {levelUpButton, breakThroughButton, recycleOffButton, recycleOnButton})
            Sight::Forget(button->Object());
    currentItem = &item;
    InventoryFlowRuntime::Model().RevemoNewFlag(item);
    // Browsing comes back through Bind with a filled list, so the order stays put while the player
    // steps through it. Only an empty list, as after ForgetBrowseList, is built anew.
    if (browseList.empty())
        for (ItemData* other : BuildBrowseList()) browseList.emplace_back(other);
    Redraw();
    WireButtons();
}

// Needs currentItem, so it may run only between a Bind and the next hide.
void ItemDetailsPage::Redraw() {
    const ItemData& item = *currentItem;
    switchArrowRoot->SetActive(browseList.size() > 1);
    ShowUpgradeArea(item);
    ShowHeader(item);
    ShowStatistics(item);
    ShowTerms(item.Terms());
    ShowLock(item);
}

void ItemDetailsPage::ShowHeader(const ItemData& item) {
    weaponNameText->SetText(ItemTable::GetLocalizedNameByItemId(item.ItemId));
    levelCountText->SetText(
        LanguageTable::Format("ui-ItemInfo-Level-Number", item.Attributes.TryGetInt(AttrKeys::InitLevel).value_or(0)));
    partsPanelLevelText->SetText(fmt::format("Lv.{}/{}", item.Level, FightValueHelper::GetMaxLevel(item)));
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    const WeaponQualityOfStarTableRow* quality = row ? WeaponQualityOfStarTable::Get(row->Quality) : nullptr;
    // Qualities count from 1 and pictures from 0: quality 3 takes index 2. An item without a row
    // gets the first picture and no text.
    qualityMark->SetIndex(row ? row->Quality - 1 : 0);
    qualityText->SetText(quality ? LanguageTable::Get(quality->QualityText) : "");
}

// Returns a reference, so a weapon without a row needs a list that outlives the call; hence the
// static empty one.
const std::vector<WeaponShowAttr>& ItemDetailsPage::ShownAttributes(const ItemData& item) {
    static const std::vector<WeaponShowAttr> none;
    const WeaponBaseTableRow* base = WeaponBaseTable::Get(ItemTable::GetWeaponId(item.ItemId));
    return base ? base->ShowAttributes : none;
}

// An attribute missing from the table is known by its number written as text, so callers get a
// usable id either way.
std::string ItemDetailsPage::AttributeIdOf(const WeaponShowAttr& shown) {
    const AttributeTableRow* row = AttributeTable::GetByIndexId(shown.AttrId);
    return row ? row->AttributeId : std::to_string(shown.AttrId);
}

void ItemDetailsPage::Browse(int step) {
    // Items can vanish while the page is open, and their references are then empty. They have to
    // go before counting, or the step could land on one and dereference it.
    std::erase_if(browseList, [](const Ref<ItemData>& item) { return !item; });
    int count = static_cast<int>(browseList.size());
    if (count < 2) return;
    int place = static_cast<int>(std::ranges::find(browseList, currentItem) - browseList.begin());
    if (place == count) place = step > 0 ? -1 : 0;  // it is not among them
    // Adding count keeps the sum from going negative, so the ends meet. With five items, back from
    // place 0 gives (0 - 1 + 5) % 5 = 4, and forward from 4 gives 0. An item outside the list
    // starts at the first going forward and at the last going back.
    Bind(*browseList[static_cast<std::size_t>((place + step + count) % count)]);
}

// ---- level ----

std::vector<ItemDetailsPage::NeedMaterialDisplay> ItemDetailsPage::NeededMaterials(const ItemData& item) {
    // The owned amounts are read at the moment of the call, so the list is stale as soon as
    // something has been paid.
    std::vector<NeedMaterialDisplay> materials;
    for (const NeedItemEntry& need : FightValueHelper::GetLevelUpMaterials(item))
        materials.push_back({need.ItemId, need.Count, InventoryFlowRuntime::Model().GetItemCount(need.ItemId)});
    return materials;
}

// Level 10 or 20 shows the breakthrough button, level 11 the ordinary one; level 0 is excluded
// because 0 % 10 is 0 as well. Things without levels show neither root and neither button.
void ItemDetailsPage::ShowUpgradeArea(const ItemData& item) {
    bool canRise = CanLevelUp() && !WeaponUpgradeChecker::IsMaxLevel(item);
    bool isBreakThrough = item.Level > 0 && item.Level % BreakThroughInterval == 0;
    upRoot->SetActive(canRise);
    highestLevelRoot->SetActive(CanLevelUp() && !canRise);
    levelUpButton->Object().SetActive(CanLevelUp() && !isBreakThrough);
    breakThroughButton->Object().SetActive(CanLevelUp() && isBreakThrough);
    // Divided as floats: level 15 of 60 fills a quarter, where whole numbers would give 0.
    levelBar->SetValueSilently(static_cast<float>(item.Level) /
                               static_cast<float>(FightValueHelper::GetMaxLevel(item)));
    if (canRise) ShowMaterials(NeededMaterials(item));
}

void ItemDetailsPage::ShowMaterials(const std::vector<NeedMaterialDisplay>& materials) {
    RepeatedChild::Show(*needItemsRoot, static_cast<int>(materials.size()));
    for (std::size_t i = 0; i < materials.size(); ++i) {
        const NeedMaterialDisplay& material = materials[i];
        auto* row = needItemsRoot->Child(static_cast<int>(i)).GetComponent<MaterialView>();
        row->Show(material.ItemId, material.OwnCount, material.NeedCount);
    }
    // Grey, but it can be pressed: then it says what is missing.
    bool canPay = !materials.empty() && std::ranges::all_of(materials, &NeedMaterialDisplay::IsEnough);
    // An empty list counts as unpayable, although all_of alone would accept it. Inactive pictures
    // are included because one of the two buttons is usually hidden and must have the right colour
    // when it appears.
    for (const Ref<Button>& button : {levelUpButton, breakThroughButton})
        for (auto* picture : button->GetComponentsInChildren<ImageSwitcher>(Include::Inactive))
            picture->SetIndex(canPay ? 0 : 1);
}

void ItemDetailsPage::OnLevelUpClicked() {
    if (!currentItem || !CanLevelUp()) return;
    // The top level is checked first, so a finished item is not answered with a list of missing
    // materials.
    if (WeaponUpgradeChecker::IsMaxLevel(*currentItem))
        return FloatTips::Show(LanguageTable::Get("ui-details-max-level", "已达最大等级"));
    if (!WeaponUpgradeChecker::HasEnoughMaterials(*currentItem)) return TellWhatIsMissing(*currentItem);
    LevelUp(*currentItem);
}

// Names only the first material that falls short, with the gap: needing 5 and owning 2 reports 3.
void ItemDetailsPage::TellWhatIsMissing(const ItemData& item) {
    for (const NeedMaterialDisplay& material : NeededMaterials(item))
        if (!material.IsEnough())
            return FloatTips::Show(LanguageTable::Format("ui-details-lack-material",
                                                         ItemTable::GetLocalizedNameByItemId(material.ItemId),
                                                         material.NeedCount - material.OwnCount));
}

void ItemDetailsPage::LevelUp(ItemData& item) {
    InventoryFlowModel& inventory = InventoryFlowRuntime::Model();
    {
        // Both guards live until the inner block closes, so they cover the payments, the new level
        // and the notification together, and are gone before the task report and the redraw.
        auto reason = RoleItemTrackRuntime::UseAction(EventAction::Upgrade);
        auto notices = inventory.HoldBackNotices();
        // The cost is read from the item before its level rises; after the increment it would be
        // asked for the level that follows.
        for (const NeedItemEntry& need : FightValueHelper::GetLevelUpMaterials(item))
            inventory.UpdateItem(need.ItemId, -need.Count);
        ++item.Level;
        inventory.NotifyItemsChangedAfterInPlaceEdit();
    }
    MainTaskService::Report(MainTaskEventType::ItemLevelChanged, item.ItemId, item.Level);
    AudioController::PlaySound(AudioController::AudioClips().complete);
    Redraw();
    // Started after Redraw, so the labels already carry the new numbers while they jump.
    for (const Ref<Label>& grown : {partsPanelLevelText, powerCountText}) StartRoutine(Jump(grown->Object()));
}

// ---- lock and recycling ----

void ItemDetailsPage::ShowLock(const ItemData& item) {
    lockOpenIcon->SetActive(!item.IsLocked());
    lockCloseIcon->SetActive(item.IsLocked());
    // Exactly one of the two recycling buttons is shown. The off one still reacts to a press, and
    // OnRecycleClicked then tells why it refuses.
    bool canBeRecycled = !item.IsLocked() && !IsEquipped(item);
    recycleOnButton->Object().SetActive(canBeRecycled);
    recycleOffButton->Object().SetActive(!canBeRecycled);
}

void ItemDetailsPage::OnLockClicked() {
    if (!currentItem) return;
    currentItem->SetLocked(!currentItem->IsLocked());
    InventoryFlowRuntime::Model().NotifyItemsChangedAfterInPlaceEdit();
    ShowLock(*currentItem);
}

void ItemDetailsPage::OnRecycleClicked() {
    if (!currentItem) return;
    // An item both equipped and locked gets the message about being equipped. Both checks come
    // before the page closes, so a refusal leaves it open.
    if (IsEquipped(*currentItem))
        return FloatTips::Show(CanBeTakenOff() ? LanguageTable::Get("ui-details-unequip-first", "请先卸下武器")
                                               : LanguageTable::Get("text_keep_one_weapon"));
    if (currentItem->IsLocked())
        return FloatTips::Show(LanguageTable::Get("ui-details-locked-no-recycle", "锁定的装备无法报废"));
    UIController::HidePage(*this);
    OpenRecycling();
}

}
