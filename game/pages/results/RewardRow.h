#pragma once

#include <optional>

#include "game/services/Pool.h"

namespace Tolvane {

class RewardCard;

// A row of cards that come up one after the other.
class RewardRow : public Engine::Component {
public:
    void Clear();
    void Add(int itemId, int amount);
    // Onto the card of the same item, when there is one.
    void Merge(int itemId, int amount);
    bool IsEmpty() const { return cards.empty(); }

private:
    Engine::Ref<Engine::SceneObject> cardTemplate;
    std::optional<Pool> pool;
    std::vector<Engine::Ref<RewardCard>> cards;
    BOOST_DESCRIBE_CLASS(RewardRow, (Engine::Component), (), (), (cardTemplate))
};

}
