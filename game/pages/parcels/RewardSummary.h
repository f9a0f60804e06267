#pragma once

#include <vector>

#include "engine/ui/GridLayout.h"
#include "game/interface/cards/CommonItemView.h"
#include "game/rules/parcels/ChestOpenFlowController.h"

namespace Tolvane {

class MainMenuRewardFly;

// Everything that was in a parcel, laid out card by card.
class RewardSummary : public Engine::Component {
public:
    // Weapons and gear show their level, everything else how much there is.
    static void Fill(CommonItemView& card, const ChestOpenRewardEntryModel& reward, int multiplier = 1);

    void Show(const std::vector<ChestOpenRewardEntryModel>& rewards);
    // Each card is shaken until there is twice as much of it.
    Engine::Routine Double(const std::vector<ChestOpenRewardEntryModel>& rewards);

    // Every picture leaves its card for the counter or the tab it belongs to.
    void FlyAway(MainMenuRewardFly& fly, const std::vector<ChestOpenRewardEntryModel>& rewards) const;

private:
    float ConfigureSummaryGrid(int itemCount);  // gives the size of a card
    Engine::Routine RevealOneByOne();
    Engine::Routine RevealCard(CommonItemView& card);
    Engine::Routine ShakeCard(CommonItemView& card);

    Engine::Ref<Engine::GridLayout> grid;
    Engine::Ref<Engine::SceneObject> cardTemplate;
    std::vector<Engine::Ref<CommonItemView>> cards;
    float cardScale = 1;
    Engine::RoutineHandle revealing;
    BOOST_DESCRIBE_CLASS(RewardSummary, (Engine::Component), (), (), (grid, cardTemplate))
};

}
