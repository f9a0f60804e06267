#pragma once

#include "engine/core/Event.h"

namespace Tolvane {

using namespace Engine;

struct GameOverFlowState {
    int RevivePrice = 0;              // in diamonds
    int EffectiveDiamondBalance = 0;  // the wallet's and those collected in this run
    int RemainingRevives = 0;
    bool CanRevive = false;        // for diamonds
    bool IsParcelAtStake = false;  // who goes on can still take it home
};

// The rules of the revive page: what a revive costs and how many there are in a level. Whoever calls keeps the count of
// the level; every revive that succeeds raises it, saves, and brings the hero back.
class GameOverFlowController {
public:
    explicit GameOverFlowController(int maxRevivesPerLevel) : maxRevivesPerLevel(maxRevivesPerLevel) {}

    GameOverFlowState BuildState(int reviveCountThisLevel) const;
    bool TryRevive(int& reviveCountThisLevel) const;
    bool TryReviveViaAd(int& reviveCountThisLevel) const;  // after the ad has been watched

    // Every save owns one.
    bool IsFirstFreeReviveAvailable() const;
    bool TryReviveViaFirstFree(int& reviveCountThisLevel) const;

    void OpenFailPanel() const;

    static inline Event<> ReviveWanted, FailPanelWanted;

private:
    bool HasRevivesLeft(int reviveCountThisLevel) const { return reviveCountThisLevel < maxRevivesPerLevel; }
    void Revive(int& reviveCountThisLevel) const;

    int maxRevivesPerLevel;
};

}
