/*
 * Shows a parcel and animates it in unscaled time, so a paused game doesn't hold it up. Show sets
 * texts, icon and full opacity and puts the glow out; BounceIn then plays hop and jelly and sets
 * isGlowing, from which OnFrame takes over the glow. Dim fades the whole group, and Show undoes
 * that.
 */
#include "game/pages/results/DroppedChest.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"
#include "game/world/level/loot/ChestLootVisualHelper.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(DroppedChest)

namespace {

constexpr Vector2 HopStart{220, -40};  // from its place
constexpr float HopSeconds = 0.4f, HopHeight = 160, HopStartScale = 0.78f;
constexpr float JellySeconds = 0.45f;
constexpr float GlowSeconds = 2.5f;
constexpr float DimSeconds = 0.2f, DimAlpha = 0.4f;

struct Names {
    const char *name, *tier;
};
constexpr Names ByTier[] = {{"ui-chest-normal", "ui-complete-loot-chest-grade-1"},
                            {"ui-chest-advanced", "ui-complete-loot-chest-grade-2"},
                            {"ui-chest-legend", "ui-complete-loot-chest-grade-3"}};

}

void DroppedChest::Show(int chestItemId, int tier) {
    // Tiers outside the table are drawn to its ends: 0 reads entry 0, 5 becomes 3 and reads entry
    // 2.
    const Names& names = ByTier[std::clamp(tier, 1, 3) - 1];
    nameText->SetText(LanguageTable::Get(names.name));
    levelText->SetText(LanguageTable::Get(names.tier));
    if (Sprite* sprite = ChestLootVisualHelper::ResolveLootChestIcon(nullptr, chestItemId)) icon->SetSprite(sprite);
    GetComponent<CanvasGroup>()->SetAlpha(1);
    glow->SetAlpha(0);
    isGlowing = false;
}

Routine DroppedChest::BounceIn() {
    RectTransform& rect = icon->Transform();
    // The resting place is read here, so the icon must not be in the middle of a hop when this
    // starts.
    Vector2 place = rect.AnchoredPosition();
    AudioController::PlaySound(AudioController::AudioClips().uiChestDropAfterClear);
    co_await Motion::PlayUnscaled(HopSeconds, [&rect, place](float part) {
        float eased = Motion::Smooth(part), scale = Lerp(HopStartScale, 1, eased);
        // The offset shrinks to nothing while the parabola adds height: 0 at both ends, 160 at
        // half time.
        rect.SetAnchoredPosition(place + HopStart * (1 - eased) + Vector2{0, 4 * HopHeight * part * (1 - part)});
        rect.Object().SetLocalScale({scale, scale, 1});
    });
    co_await Motion::PlayUnscaled(JellySeconds, [&rect](float part) {
        // Wide and flat, then narrow and tall, fading out. The last step is set to 0 so that the
        // scale ends at exactly 1.
        float swing = part < 1 ? 0.12f * std::exp(-5 * part) * std::sin(3 * Pi * part) : 0;
        rect.Object().SetLocalScale({1 + swing, 1 - swing, 1});
    });
    isGlowing = true;
}

Routine DroppedChest::Dim() {
    auto* group = GetComponent<CanvasGroup>();
    co_await Motion::PlayUnscaled(DimSeconds, [group](float part) { group->SetAlpha(Lerp(1, DimAlpha, part)); });
}

void DroppedChest::OnFrame() {
    // Swings between 0.2 and 1, once in 2.5 seconds.
    if (isGlowing) glow->SetAlpha(0.6f + 0.4f * std::sin(2 * Pi * Time::UnscaledNow() / GlowSeconds));
}

}
