#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/rules/inventory/ItemData.h"

namespace Tolvane {

using namespace Engine;

// The talents among the bonuses of a piece. Its first child is the entry that the others are copies of.
class TalentTermListView : public Component {
public:
    void RefreshFromItem(const ItemData& item) { Refresh(item.Terms()); }
    void Refresh(const std::vector<TermEntry>& terms);
    void Clear() { Refresh({}); }

private:
    BOOST_DESCRIBE_CLASS(TalentTermListView, (Component), (), (), ())
};

}
