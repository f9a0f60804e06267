#pragma once

#include <string>

#include "engine/core/Color.h"
#include "game/rules/inventory/Rarity.h"

namespace Tolvane {

using namespace Engine;

// How a quality is shown: its name and its colours.
class RarityData {
public:
    Tolvane::Rarity Rarity() const { return rarity; }
    const std::string& Name() const { return name; }
    const Color& MainColor() const { return mainColor; }  // behind cards and weapons
    const Color& TextColor() const { return textColor; }

private:
    Tolvane::Rarity rarity = Tolvane::Rarity::White;
    std::string name;
    Color mainColor, textColor;
    BOOST_DESCRIBE_CLASS(RarityData, (), (), (), (rarity, name, mainColor, textColor))
};

}
