#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Reference.h"
#include "game/rules/campaign/ChestRewardGenerator.h"
#include "game/services/IView.h"

namespace Tolvane {

using namespace Engine;

enum class ChestOpenFlowStage { Hidden = 0, BaseReveal = 1, Summary = 2 };

// A reward as the lobby shows it.
struct ChestOpenRewardEntryModel {
    ChestRewardType RewardType = ChestRewardType::Coins;
    int Amount = 0;
    int DisplayLevel = 0;  // 0: none
    int DropItemId = 0;    // the item it is, 0 for everything else
    std::string WeaponId, CharacterId;
    Rarity RewardRarity = Rarity::White;  // of these two

    ChestOpenRewardEntryModel() = default;
    ChestOpenRewardEntryModel(const ChestRewardResult& reward, int chestItemId);
};

struct ChestOpenRewardFlowModel {
    bool IsVisible = false;
    int SlotIndex = -1;  // -1: a parcel that lay in no slot
    int ChestItemId = 0;
    ChestOpenFlowStage Stage = ChestOpenFlowStage::Hidden;
    bool WaitingForSummaryTransition = false;  // everything was revealed
    int RevealIndex = 0;                       // of the next reward
    std::vector<ChestOpenRewardEntryModel> Rewards;
    bool IsDoubled = false;  // already, since the game was closed before he took them

    // The one on show; empty before the first.
    const ChestOpenRewardEntryModel* CurrentRevealReward() const {
        return RevealIndex > 0 ? &Rewards[RevealIndex - 1] : nullptr;
    }
};

// Takes the player through an open parcel: its rewards one by one, then all together, and then he takes them, or twice
// as much after an advertisement. Calls that don't fit the stage do nothing and answer false.
class ChestOpenFlowController : public Referable {
public:
    explicit ChestOpenFlowController(IView<ChestOpenRewardFlowModel>& view) : view(view) {}

    // From then on the rewards are in the save until they are taken. A slot of -1 is for a parcel that lay in none.
    void BeginOpen(int slotIndex, int chestItemId, std::vector<ChestRewardResult> rewards);
    // The parcel that was opened on the victory page, or before the game was closed; nothing happens without one.
    void ContinueOpen();
    bool RevealNext();  // true while more are to come
    void ShowSummary();

    bool Receive() { return ApplySummaryRewards(1); }
    bool ApplySummaryRewards(int multiplier);
    // Tells later whether the advertisement was watched. Then there is twice as much in the parcel; without applying,
    // it waits there to be received.
    bool ClaimWithAd(std::function<void(bool isRewarded)> onAdFinished, bool applyRewardsOnSuccess);

    const ChestOpenRewardFlowModel& Model() const { return model; }
    bool IsActive() const { return model.IsVisible; }

private:
    void Multiply(int multiplier);
    bool IsClaimable() const { return model.Stage == ChestOpenFlowStage::Summary && !preparedRewards.empty(); }

    IView<ChestOpenRewardFlowModel>& view;
    ChestOpenRewardFlowModel model;
    std::vector<ChestRewardResult> preparedRewards;
};

}
