/*
 * Turns one typed line into a change of the player's save. OnMakeClicked splits the text into
 * words; "level" as the first word sends them to MoveCampaign, anything else goes to GrantItems,
 * and the string that either returns is shown as a tip. The words are views into a local copy of
 * the text, so they must not be kept beyond that click. UIGMHotkey opens the page from the
 * keyboard.
 */
#include "game/pages/console/UIGM.h"

#include <algorithm>

#include "engine/core/IgnoreCase.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/PageParts.h"
#include "game/interface/framework/UIController.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/tables/CellLists.h"
#include "game/services/Lasting.h"
#include "game/services/SaveController.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIGM)
ENGINE_COMPONENT(UIGMHotkey)

namespace {

// Each weapon is an entry of its own: thousands of them would freeze the game.
constexpr int MostPieces = InventoryFlowModel::MaxSlotCapacity;

std::vector<std::string_view> SplitWords(std::string_view text) {
    constexpr std::string_view Blanks = " \t\r\n";
    std::vector<std::string_view> words;
    // Skips a whole run of blanks at a time, so no word is ever empty: "  7   500 " gives "7" and
    // "500".
    for (std::size_t begin = 0; (begin = text.find_first_not_of(Blanks, begin)) != text.npos;) {
        // The last word may have no blank behind it; find_first_of then gives npos, which is cut
        // down to the text's size.
        std::size_t end = std::min(text.find_first_of(Blanks, begin), text.size());
        words.push_back(text.substr(begin, end - begin));
        begin = end;
    }
    return words;
}

// Empty when it is no number or below the least.
std::optional<int> ParseAtLeast(int least, std::string_view word) {
    auto number = ParseInt(word);
    return number && *number >= least ? number : std::nullopt;
}

}

void UIGM::Open() {
    if (!UIController::IsDisplayed<UIGM>()) UIController::ShowPage<UIGM>();
}

void UIGM::Init() {
    PageParts parts(*this);
    inputField = parts.Get<TextField>("InputField");
    parts.OnClick("MakeBtn", this, &UIGM::OnMakeClicked);
    parts.OnClick("CloseButton", this, &UIGM::OnCloseClicked);
}

void UIGM::PlayHideAnimation() {
    // Ends the standstill that PlayShowAnimation began.
    standstill.reset();
    Object().SetActive(false);
}

void UIGM::OnCloseClicked() { UIController::HidePage<UIGM>(); }

void UIGM::OnMakeClicked() {
    if (!inputField) return;
    std::string text = inputField->Text();
    Words words = SplitWords(text);
    if (words.empty()) FloatTips::Show("请输入：道具ID 数量 [level]（level 可省略默认 1；多组空格分隔）");
    else if (!TryHandleLevelCommand(words)) FloatTips::Show(GrantItems(words));
}

// Needs at least one word. True means the line was meant as a level command, even a malformed one,
// so it is never tried as a list of items.
bool UIGM::TryHandleLevelCommand(const Words& words) {
    if (!EqualsIgnoringCase(words[0], "level")) return false;
    FloatTips::Show(MoveCampaign(words));
    return true;
}

std::string UIGM::MoveCampaign(const Words& words) {
    if (words.size() != 4) return "格式：level worldIndex levelIndex loopId";
    auto world = ParseAtLeast(0, words[1]), level = ParseAtLeast(0, words[2]), loop = ParseAtLeast(1, words[3]);
    // All three numbers are checked before the save is touched, so a wrong one leaves it as it
    // was.
    if (!world || !level || !loop) return "参数无效：worldIndex/levelIndex>=0，loopId>=1";
    auto& save = LevelSave::Get();
    save.WorldIndex = *world;
    save.LevelIndex = *level;
    save.TestRoomIndex = -1;
    // Loops are typed from 1 but saved from 0: loop 3 stores 2 in both fields.
    save.DropPoolChallengeSegmentIndex = save.MainCampaignLoopCount = *loop - 1;
    TrialLevelFlowService::LeaveTower();
    SaveController::MarkAsSaveIsRequired();
    LevelController::LogLevelSaveProgress("UIGM.level");
    return fmt::format("已设置关卡存档：world={}, level={}, loop={}", *world, *level, *loop);
}

// Pairs of item and count, or with a level behind each. Groups before a wrong one stay granted.
std::string UIGM::GrantItems(const Words& words) {
    // An even count always means pairs: 6 words are three pairs, not two triples. Triples
    // therefore need an odd count such as 3 or 9, and 5 words are refused because 5 % 3 is 2.
    std::size_t groupSize = words.size() % 2 == 0 ? 2 : 3;
    if (words.size() % groupSize != 0)
        return "格式错误：偶数个词为「道具ID 数量」多组；或 3/9/15… 个词为「道具ID 数量 level」多组";
    // Held in a local until the function returns, so it spans each AddItem below.
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::GmAdd);
    for (std::size_t i = 0; i < words.size(); i += groupSize) {
        auto itemId = ParseAtLeast(1, words[i]), count = ParseAtLeast(1, words[i + 1]);
        auto level = groupSize == 3 ? ParseAtLeast(1, words[i + 2]) : 1;
        if (!itemId) return fmt::format("道具ID 无效：{}", words[i]);
        if (!count) return fmt::format("数量 无效：{}", words[i + 1]);
        if (!level) return fmt::format("level 无效：{}（须 >=1）", words[i + 2]);
        bool isPiece = InventoryFlowModel::IsWeaponOrInstancedEquipmentBigType(ItemTable::Get(*itemId));
        // Only pieces are capped; things that stack get the full count in one call.
        InventoryFlowRuntime::Model().AddItem(*itemId, isPiece ? std::min(*count, MostPieces) : *count, *level);
    }
    return fmt::format("已添加 {} 组道具", words.size() / groupSize);
}

void UIGMHotkey::EnsureListenerExists() {
    // Made on the first call; later calls find the same listener.
    static Lasting<UIGMHotkey> listener("[UIGMHotkey]");
    listener.Get();
}

void UIGMHotkey::OnFrame() {
    if (Input::WasPressed(Key::P)) UIGM::Open();
}

}
