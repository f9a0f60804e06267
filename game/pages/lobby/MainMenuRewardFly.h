#pragma once

#include <memory>
#include <vector>

#include "engine/ui/Image.h"
#include "game/pages/lobby/MainMenuArea.h"
#include "game/rules/progression/MainTaskTable.h"

namespace Tolvane {

using namespace Engine;

class UICurrencyView;

// Rewards that jump out of a place on the screen and are drawn into the counter or the tab they belong to. Only a
// picture: whoever asks for it has granted them already. Its object covers the page and everything on it.
class MainMenuRewardFly : public MainMenuArea {
public:
    // Of a claimed task. Whatever still flies is gone.
    void PlayTaskRewardFlyAnimation(std::vector<MainTaskRewardDefinition> rewards, const RectTransform& start);

    struct ExternalFlight {
        Ref<RectTransform> start;
        int itemId = 0;
        Ref<Sprite> icon;
        int iconCount = 0;                // 0: as many as usual
        float holdSeconds = 0;            // before anything is seen
        float singleIconHoldSeconds = 0;  // with one icon: how long it can be read before it leaves
        Vector2 targetOffset;
    };
    // For other features, from any page. Several may fly at once.
    void PlayExternalRewardFlyAnimation(ExternalFlight flight);

    // The icon that a reward flies to.
    Image* TargetOf(int itemId) const;

    void OnEnabled() override;

private:
    struct Flight {
        int itemId = 0;
        Ref<Sprite> icon;
        Vector2 start, end, iconSize;
        int iconCount = 5;
        float singleIconHoldSeconds = 0;
        Ref<RectTransform> target;
    };
    using Arrivals = std::shared_ptr<int>;

    Routine FlyTaskRewards(std::vector<MainTaskRewardDefinition> rewards, Flight flight);
    Routine FlyExternal(ExternalFlight external);
    Routine Fly(Flight flight);
    Routine FlySingleIcon(Flight flight, Arrivals arrivals);
    Routine FlyIcon(Flight flight, int number, Arrivals arrivals);
    Routine Pop(Ref<RectTransform> target);

    UICurrencyView* ShownCurrencies() const;
    Vector2 PlaceOf(const RectTransform& rect) const;
    RectTransform& CreateIcon(const Flight& flight, float scale);
    static void PlayPerIconArrivalSound(int itemId);
    static void PlayArrivalSound(int itemId);
    void Clear();

    Ref<RectTransform> popping;
    BOOST_DESCRIBE_CLASS(MainMenuRewardFly, (MainMenuArea), (), (), ())
};

}
