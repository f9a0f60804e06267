/*
 * Decides in every frame, from the saved flags of the gift, whether it is hidden, makes its
 * entrance or stands docked with its countdown. The entrance waits until the lobby is free and
 * marks the gift as visible, which later frames take as the sign to keep it docked. A successful
 * claim fades the gift and opens the item list, and closing that list sends the reward flying
 * through MainMenuRewardFly. The two routine handles keep OnFrame from interfering with a running
 * animation.
 */
#include "game/pages/lobby/MainMenuGiftPack.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/interface/widgets/UIGetItemList.h"
#include "game/pages/lobby/MainMenuRewardFly.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/progression/GiftPackAfterLevelRuntime.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MainMenuGiftPack)

namespace {

constexpr Vector2 DOCKED_POSITION{430, 450};
constexpr float DockedScale = 0.7f, StartScale = 5, HoldScale = 1.5f;
constexpr float FadeInSeconds = 0.6f, HoldSeconds = 2.2f, FlightSeconds = 0.9f, ClaimFadeSeconds = 0.18f;
constexpr float FloatHeight = 7, FloatsPerSecond = 0.45f;
constexpr float COUNTDOWN_LOCKED_TIP_OFFSET_Y = -45;

}

void MainMenuGiftPack::Init(UIMainMenu& page) {
    MainMenuArea::Init(page);
    button->Clicked.Add(this, &MainMenuGiftPack::OnClaimClicked);
    // A gift that already stands in the lobby takes its new name at once when the language
    // changes.
    LanguageTable::LanguageChanged.Add(this, &MainMenuGiftPack::ShowName);
}

void MainMenuGiftPack::OnFrame() {
    SceneObject& gift = giftPack->Object();
    // This comes before the check of Triggered, so that a claim cannot hide the gift before its
    // fade is over.
    if (fading.IsRunning()) return;
    if (!GiftPackSave::Get().Triggered) return gift.SetActive(false);
    // The intro sets Visible as it begins. Without this line the branch below would snap the gift
    // to its dock in the middle of the entrance.
    if (intro.IsRunning()) return;
    if (GiftPackSave::Get().Visible) {
        // A gift that was already visible but is inactive here gets its name and picture without a
        // second entrance.
        if (!gift.IsActiveSelf()) Place();
        SnapToDockedState();
        RefreshClaimState();
    } else if (Menu().IsFree()) {
        Place();
        intro = StartRoutine(PlayIntroAnimation());
    }
}

void MainMenuGiftPack::ShowName() {
    description->SetText(ItemTable::GetLocalizedNameByItemId(GiftPackConfig::LoadConfig().ItemId));
}

void MainMenuGiftPack::Place() {
    ShowName();
    // The picture is looked up by the item id as its name. If there is none, the icon keeps the
    // sprite it has.
    if (auto* sprite = Resources::Load<Sprite>(std::to_string(GiftPackConfig::LoadConfig().ItemId)))
        icon->SetSprite(sprite);
    giftPack->Object().SetActive(true);
}

void MainMenuGiftPack::SnapToDockedState() {
    RectTransform::Of(giftPack->Object())->SetAnchoredPosition(DOCKED_POSITION);
    giftPack->Object().SetLocalScale(DockedScale);
    giftPack->SetAlpha(1);
    giftPack->SetBlocksHits(true);
}

// Whoever leaves in the middle of it finds the gift in its place.
Routine MainMenuGiftPack::PlayIntroAnimation() {
    GiftPackSave::Get().Visible = true;
    time->SetActive(true);
    claim->SetActive(false);
    selection->SetActive(false);
    timeText->SetText(LanguageTable::Get("text_24hourCountdown"));
    // The gift takes no clicks on its way. SnapToDockedState turns them on again in the first
    // frame after the intro.
    giftPack->SetBlocksHits(false);
    RectTransform& rect = *RectTransform::Of(giftPack->Object());
    auto show = [this, &rect](Vector2 position, float scale, float alpha) {
        rect.SetAnchoredPosition(position);
        giftPack->Object().SetLocalScale(scale);
        giftPack->SetAlpha(alpha);
    };
    auto come = [show](float part) {
        // Cubed, so the gift stays large and faint at first: at half time eased is 0.125, which
        // gives a scale of about 4.56 and an alpha of 0.125.
        float eased = std::pow(part, 3.0f);
        show({}, Lerp(StartScale, HoldScale, eased), eased);
    };
    auto hold = [show](float part) {
        // The wave makes 0.45 * 2.2 = 0.99 turns and would end slightly below the middle. Forcing
        // 0 at the last step lets the flight begin exactly where the hold ends.
        float height = part == 1 ? 0 : FloatHeight * std::sin(2 * Pi * FloatsPerSecond * HoldSeconds * part);
        show({0, height}, HoldScale, 1);
    };
    auto fly = [show](float part) {
        float eased = Motion::EaseOut(part);
        // The middle of the lobby is the origin, so scaling the docked position is the whole path.
        show(DOCKED_POSITION * eased, Lerp(HoldScale, DockedScale, eased), 1);
    };
    co_await Motion::PlayUnscaled(FadeInSeconds, come);
    co_await Motion::PlayUnscaled(HoldSeconds, hold);
    co_await Motion::PlayUnscaled(FlightSeconds, fly);
}

void MainMenuGiftPack::RefreshClaimState() {
    std::int64_t seconds = GiftPackAfterLevelRuntime::GetRemainingSeconds();
    time->SetActive(seconds > 0);
    // Countdown and claim exclude each other: the claim parts appear only at exactly 0 seconds.
    claim->SetActive(seconds == 0);
    selection->SetActive(seconds == 0);
    timeText->SetText(GiftPackAfterLevelRuntime::FormatTime(seconds));
}

void MainMenuGiftPack::OnClaimClicked() {
    RectTransform& rect = *RectTransform::Of(giftPack->Object());
    if (GiftPackAfterLevelRuntime::GetRemainingSeconds() > 0)
        return Menu().ShowBottomRewardStyleTip(rect, "text_CountdownEnds", "倒计时结束即可领取",
                                               COUNTDOWN_LOCKED_TIP_OFFSET_Y);
    // A claim that fails leaves the gift as it is, with no fade and no reward list.
    if (!GiftPackAfterLevelRuntime::TryClaim()) return;
    fading = StartRoutine(FadeAway());
    ShowReward();
}

// It was waited for long enough to be looked at before it flies into the backpack.
void MainMenuGiftPack::ShowReward() {
    GiftPackConfig gift = GiftPackConfig::LoadConfig();
    UIController::ShowPage<UIGetItemList>();
    auto& list = *UIController::GetPage<UIGetItemList>();
    list.Show({{gift.ItemId, gift.ItemCount}});
    // The list may outlive this area, so the callback holds a Ref and does nothing once the area
    // is gone.
    list.SetPendingCloseCallback([self = Ref(this)] {
        if (self) self->PlayRewardFlyAnimation();
    });
}

void MainMenuGiftPack::PlayRewardFlyAnimation() {
    GiftPackConfig gift = GiftPackConfig::LoadConfig();
    // The faded gift serves only as the place to start from. One item flies as a single icon; for
    // larger amounts the count 0 leaves the usual number of icons.
    Menu().Area<MainMenuRewardFly>()->PlayExternalRewardFlyAnimation({.start = RectTransform::Of(giftPack->Object()),
                                                                      .itemId = gift.ItemId,
                                                                      .icon = icon->CurrentSprite(),
                                                                      .iconCount = gift.ItemCount == 1 ? 1 : 0,
                                                                      .targetOffset = {}});
}

Routine MainMenuGiftPack::FadeAway() {
    auto fade = [this](float part) { giftPack->SetAlpha(1 - part); };
    co_await Motion::PlayUnscaled(ClaimFadeSeconds, fade);
}

}
