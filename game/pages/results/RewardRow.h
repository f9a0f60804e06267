#pragma once

#include <optional>

#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

class RewardCard;

// A row of cards that come up one after the other. With a GridLayout it has a second line for those that don't fit.
class RewardRow : public Component {
public:
    void Clear();
    void Add(int itemId, int amount);
    // Onto the card of the same item, when there is one.
    void Merge(int itemId, int amount);
    bool IsEmpty() const { return cards.empty(); }
    bool HasSecondLine() const;

private:
    Ref<SceneObject> cardTemplate;
    std::optional<Pool> pool;
    std::vector<Ref<RewardCard>> cards;
    BOOST_DESCRIBE_CLASS(RewardRow, (Component), (), (), (cardTemplate))
};

}
