#pragma once

namespace Tolvane {

// Lends the player a weapon for one run and gives him back what he had. The offer writes its wish into the level
// record; the session flow calls these around each run. Everything needed to restore is in the save, so a run that was
// cut off by a restart is restored as well.
class WeaponTryOutSessionService {
public:
    // Before a level of the campaign, in this order.
    static void ClearStaleWeaponTryOutPending();
    static void ApplyBeforeLevelLoadIfPending();
    // Before a run that is none of the campaign.
    static void ClearPendingForNonCampaignSession();
    // With the victory, before the weapon goes back: the shop has it, and the lobby asks whether he wants to keep it.
    static void OfferAfterVictory();
    // The run was won or lost: the loan is used up.
    static void OnRunDecided();
    // After every run, and whenever the game scene starts. Harmless when nothing is lent. A run that was left or cut
    // off gives the loan back: the next offer is free.
    static void TryRestoreAfterRun();
};

}
