#include "game/interface/widgets/RecommendedPower.h"

#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/FightValueHelper.h"

namespace Tolvane {

using namespace Engine;

void RecommendedPower::Show(Label& label, int power) {
    constexpr Color EnoughColor{0.55f, 0.94f, 0.56f}, ShortageColor{1, 0.54f, 0.54f};
    bool isEnough = FightValueHelper::CalcCurrentPlayerFightPower() >= power;
    // As exact as the player's own power in the corner of the lobby.
    label.SetText(LanguageTable::Format(isEnough ? "ui_battle_recommend_green" : "ui_battle_recommend_red",
                                        std::to_string(power)));
    label.SetColor(isEnough ? EnoughColor : ShortageColor);
}

}
