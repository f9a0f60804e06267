/*
 * Runs the boss's health bar: it waits for a boss, plays an entrance, follows the health and fades
 * out at the end. OnFrame drives it through the stages Waiting, Intro and Live, starting the
 * entrance once and calling Follow only when Live. Two fills share the work: the first shows the
 * health at once, the second trails behind to show what was just lost. Reset stops both routines
 * and returns to Waiting, which is what allows another entrance.
 */
#include "game/pages/hud/BossBar.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "engine/ui/CanvasGroup.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(BossBar)

namespace {

constexpr float SlamSeconds = 1.6f, SlamPause = 0.45f, MoveSeconds = 0.4f;
constexpr float BackgroundSeconds = 0.35f, FillSeconds = 0.4f, TextSeconds = 0.2f;
constexpr float SlamStartScale = 20, SlamEndScale = 1.5f;
constexpr Vector2 SlamOffset{34, -16};  // so large it needs more room to the corner, and hides neither boss nor thumb
constexpr float CatchUpDelay = 0.3f, CatchUpSeconds = 0.28f, LeaveSeconds = 0.4f;
constexpr float SmallestChange = 0.0001f;

// An empty skillId means that no skill line is shown.
struct Face {
    const char *sprite, *nameId, *skillId;
};
Face FaceOf(EnemyType type) {
    switch (type) {
        case EnemyType::BossBomber: return {"boss_bomber", "ui-boss-bomber", "ui-boss-skill-bombardment"};
        case EnemyType::BossSniper: return {"boss_sniper", "ui-boss-sniper", "ui-boss-skill-laser-snipe"};
        default: return {"icon_skull", "ui-boss-default", ""};
    }
}

void SetScale(Component& component, float scale) { component.Object().SetLocalScale({scale, scale, 1}); }

}

// Read before HideParts shifts the icon for the first time; read afterwards, the resting place
// would already include SlamOffset.
void BossBar::OnCreated() { iconPlace = icon->Transform().AnchoredPosition(); }

void BossBar::OnEnabled() { HideParts(); }

void BossBar::Reset() {
    intro.Stop();
    catchingUp.Stop();
    boss = nullptr;
    stage = Stage::Waiting;
    // Before creation iconPlace has not been read yet, so there is nothing to put back.
    if (HasBeenCreated()) HideParts();
}

void BossBar::HideParts() {
    icon->Transform().SetAnchoredPosition(iconPlace + SlamOffset);
    for (Graphic* part : std::initializer_list<Graphic*>{icon.Get(), background.Get(), nameText.Get(), skillText.Get()})
        part->SetAlpha(0);
    ShowFills(0);
    GetComponent<CanvasGroup>()->SetAlpha(1);
}

void BossBar::OnFrame() {
    BaseEnemyBehavior* present = FindBoss();
    if (!present) return;
    if (boss != present) Bind(*present);
    if (stage == Stage::Waiting) {
        stage = Stage::Intro;
        intro = StartRoutine(PlayIntro());
    }
    if (stage == Stage::Live) Follow();
}

BaseEnemyBehavior* BossBar::FindBoss() const {
    // The current boss is kept as long as it is active, so a second one can't take over the bar
    // halfway.
    if (boss && boss->Object().IsActive()) return boss.Get();
    for (const Ref<BaseEnemyBehavior>& enemy : ActiveRoom::Enemies())
        if (enemy && enemy->Tier() == EnemyTier::Boss && enemy->HasAppeared()) return enemy.Get();
    return nullptr;
}

void BossBar::Bind(BaseEnemyBehavior& newBoss) {
    boss = &newBoss;
    catchingUp.Stop();
    // Brings the bar back if it had faded out for the boss before.
    GetComponent<CanvasGroup>()->SetAlpha(1);
    Face face = FaceOf(newBoss.EnemyType());
    icon->SetSprite(Resources::Load<Sprite>(face.sprite));
    nameText->SetText(LanguageTable::Get(face.nameId));
    skillText->SetText(*face.skillId ? LanguageTable::Get(face.skillId) : "");
    // During the entrance the fills are left alone, since PlayIntro draws them itself and reads
    // the health of whoever is bound by then.
    if (stage == Stage::Live) ShowFills(Health());
}

Routine BossBar::PlayIntro() {
    icon->SetAlpha(1);
    co_await Motion::PlayUnscaled(SlamSeconds, [this](float part) {
        // EaseOutBack overshoots 1, which would shrink the icon below its end scale and let it
        // grow again. Clamped, it stays at 1.5 once it gets there.
        SetScale(*icon, Lerp(SlamStartScale, SlamEndScale, Clamp01(Motion::EaseOutBack(part))));
    });
    co_await UnscaledSeconds(SlamPause);
    co_await Motion::PlayUnscaled(MoveSeconds, [this](float part) {
        float eased = Motion::EaseOut(part);
        icon->Transform().SetAnchoredPosition(iconPlace + SlamOffset * (1 - eased));
        SetScale(*icon, Lerp(SlamEndScale, 1, eased));
    });
    co_await Motion::PlayUnscaled(BackgroundSeconds,
                                  [this](float part) { background->SetAlpha(Motion::EaseOut(part)); });
    // Health is read anew at each step, so hits taken during the entrance are already counted when
    // the fill arrives.
    co_await Motion::PlayUnscaled(FillSeconds, [this](float part) { ShowFills(Health() * Motion::EaseOut(part)); });
    co_await Motion::PlayUnscaled(TextSeconds, [this](float part) {
        nameText->SetAlpha(Motion::EaseOut(part));
        skillText->SetAlpha(Motion::EaseOut(part));
    });
    stage = Stage::Live;
    // A boss that died during the entrance is no longer found, so OnFrame returns before Follow
    // and nothing else would fade the bar.
    if (!FindBoss() || fill->FillAmount() <= SmallestChange) co_await Leave();
}

float BossBar::Health() const {
    // The lower bound keeps a maximum of 0 from dividing by zero. 300 of 1200 gives 0.25, no boss
    // gives 0.
    return boss ? Clamp01(boss->CurrentHealth() / std::max(boss->MaxHealth(), SmallestChange)) : 0;
}

void BossBar::ShowFills(float part) {
    fill->SetFillAmount(part);
    secondFill->SetFillAmount(part);
}

void BossBar::Follow() {
    float health = Health();
    if (health == fill->FillAmount()) return;
    fill->SetFillAmount(health);
    catchingUp.Stop();
    // From 0.8 to 0.5 the first fill drops at once and the second stays at 0.8 until CatchUp moves
    // it. Healing up to or past the second fill sets both together.
    if (health < secondFill->FillAmount()) catchingUp = StartRoutine(CatchUp());
    else ShowFills(health);
}

// Every hit keeps it waiting.
Routine BossBar::CatchUp() {
    co_await UnscaledSeconds(CatchUpDelay);
    float start = secondFill->FillAmount(), health = fill->FillAmount();
    co_await Motion::PlayUnscaled(CatchUpSeconds, [=, this](float part) {
        // Fast at first, then slowing: halfway through the time three quarters are done, so from
        // 0.8 to 0.5 it stands at 0.575.
        secondFill->SetFillAmount(Lerp(start, health, 1 - (1 - part) * (1 - part)));
    });
    // The bar leaves only after the trailing fill has run empty, so the last hit is still seen.
    if (health <= 0) co_await Leave();
}

Routine BossBar::Leave() {
    co_await Motion::PlayUnscaled(LeaveSeconds,
                                  [this](float part) { GetComponent<CanvasGroup>()->SetAlpha(1 - part); });
}

}
