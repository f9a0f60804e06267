/*
 * Gives each reason a fixed number, which AdsManager hands on with a request for an advertisement.
 * Since the numbers are written out, entries can be moved or added without changing the others,
 * and a new one needs a number that is still free. None is 0, so a zero value matches no reason.
 */
#pragma once

namespace Tolvane {

// Why something happened, as statistics have it.
enum class EventAction {
    Death = 1,
    DiamondRevive = 2,
    AdRevive = 3,
    AdvancedAdChest = 4,
    InLevelChest = 1011,
    InLevelAdChest = 1012,
    SettlementChestBasic = 1021,
    SettlementChestMedium = 1022,
    SettlementChestHigh = 1023,
    SettlementChestTop = 1024,
    MoneyPurchase = 2001,
    DiamondPurchase = 2002,
    // Without its own number this would be 2003, one more than the entry above.
    AdPurchase = 2004,
    LevelDrop = 3000,
    Decompose = 4000,
    Upgrade = 5000,
    CraftArmor = 6001,
    SynthesizeArmor = 6002,
    CraftMaterial = 6003,
    SynthesizeMaterial = 6004,
    AdInLevelAdvancedChest = 7001,
    AdSettlementChestDouble = 7002,
    AdShopDailyRefresh = 7003,
    AdShopDailyFirstFree = 7004,
    AdShopNormalChest = 7005,
    AdShopLegendaryChest = 7006,
    AdShopCoinDiscountFirstFree = 7007,
    AdWeaponShopSlot1 = 7008,
    AdWeaponShopSlot2 = 7009,
    AdAdventureBossMoney = 7010,
    AdBattleRevive = 7011,
    ShopBuy = 8001,
    MonthlyCardReward = 8002,
    VipReward = 8003,
    BossSupplyClaim = 8004,
    MainTaskReward = 8006,
    TrialSweepReward = 8007,
    GmAdd = 9001,
};

}
