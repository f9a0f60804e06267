#pragma once

#include <vector>

#include "engine/ui/layout/GridLayout.h"
#include "game/interface/cards/CommonItemView.h"
#include "game/rules/parcels/ChestOpenFlowController.h"

namespace Tolvane {

using namespace Engine;

class MainMenuRewardFly;

// Everything that was in a parcel, laid out card by card.
class RewardSummary : public Component {
public:
    // Weapons and gear show their level, everything else how much there is; cards of a gun or a hero show both.
    static void Fill(CommonItemView& card, const ChestOpenRewardEntryModel& reward, int multiplier = 1);
    static std::string NameOf(const ChestOpenRewardEntryModel& reward);

    void Show(const std::vector<ChestOpenRewardEntryModel>& rewards);
    Routine UntilAllAreSeen();
    // Each card is shaken until there is twice as much of it.
    Routine Double(const std::vector<ChestOpenRewardEntryModel>& rewards);

    // Every picture leaves its card for the counter or the tab it belongs to.
    void FlyAway(MainMenuRewardFly& fly, const std::vector<ChestOpenRewardEntryModel>& rewards) const;

private:
    static void FillWithPicture(CommonItemView& card, const ChestOpenRewardEntryModel& reward, int multiplier);
    float ConfigureSummaryGrid(int itemCount);  // gives the size of a card
    Routine RevealOneByOne();
    Routine RevealCard(CommonItemView& card);
    Routine ShakeCard(CommonItemView& card);

    Ref<GridLayout> grid;
    Ref<SceneObject> cardTemplate;
    std::vector<Ref<CommonItemView>> cards;
    float cardScale = 1;
    RoutineHandle revealing;
    BOOST_DESCRIBE_CLASS(RewardSummary, (Component), (), (), (grid, cardTemplate))
};

}
