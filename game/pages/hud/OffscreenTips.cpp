/*
 * Keeps one sign for each pair of target and icon type in a map. At short intervals Refresh marks
 * all signs as unwanted, walks through the room and marks again those that still have something to
 * tell, taking new ones from a pool. In every frame Advance glides the signs to their goals and
 * fades the unwanted ones until they are dropped. Goals lie where the line from the middle of the
 * free area towards the target meets its edge.
 */
#include "game/pages/hud/OffscreenTips.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIPage.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/ExitPointBehaviour.h"
#include "game/world/level/loot/AbstractChestBehavior.h"
#include "game/world/level/loot/Drop.h"
#include "game/world/level/loot/HealDropBehaviour.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(OffscreenTips)

namespace {

// Above the feet of what a sign points at.
constexpr float EnemyHeight = 1.25f, HealHeight = 0.8f, ChestHeight = 1.1f, ExitHeight = 1.2f, DiamondHeight = 0.5f;
constexpr float SmallestReach = 8;  // from the middle to the edge

// The radius of a circle that holds the rectangle however it is turned.
float HalfDiagonal(const RectTransform& rect) { return rect.Size().Length() * 0.5f; }

float PartOfWay(float speed) { return Motion::PartOfWay(speed, Time::UnscaledDelta()); }

// Too narrow a room would hand Clamp crossed limits; the middle is taken instead.
float ClampInto(float value, float low, float high) {
    return low > high ? (low + high) * 0.5f : Clamp(value, low, high);
}

}

void OffscreenTips::OnAfterFrame() {
    // Erasing hands back the next entry, so the walk goes on unharmed. This runs in every frame,
    // the search below only now and then.
    for (auto tip = tips.begin(); tip != tips.end();) tip = Advance(tip->second) ? std::next(tip) : tips.erase(tip);
    if (Time::UnscaledNow() < nextTipsRefreshTime) return;
    nextTipsRefreshTime = Time::UnscaledNow() + tipsRefreshInterval;
    Refresh();
}

// Without a fade. The next Refresh finds no keys and takes every sign anew.
void OffscreenTips::HideAtOnce() {
    for (auto& [key, tip] : tips) tip.group->Object().SetActive(false);
    tips.clear();
}

// ---- what there is to tell ----

void OffscreenTips::Refresh() {
    // Whatever isn't pointed at again below fades out, also when the page is hidden and this
    // returns early.
    for (auto& [key, tip] : tips) tip.isWanted = false;
    auto* page = GetComponentInParents<UIPage>();
    if (!page || !page->IsPageDisplayed() || !CameraController::MainCamera()) return;
    ShowEnemies();
    ShowLoot();
    // Exits and leftovers are told only when nobody is left to fight.
    if (!ActiveRoom::AreAllEnemiesDead()) return;
    ShowExits();
    ShowWhatWouldStayBehind();
}

void OffscreenTips::ShowEnemies() {
    for (const Ref<BaseEnemyBehavior>& enemy : ActiveRoom::Enemies()) {
        if (!enemy || enemy->IsBeaten()) continue;
        // The room looks empty, but its gate stays shut until he has come.
        if (!enemy->HasAppeared()) PointTowards(*enemy, EnemyHeight, TipIconType::Enemy);
        // An enemy who has not appeared may get here too. Unless he is alerted, the call below
        // finds the same key, so he still has one sign.
        if (enemy->IsDead()) continue;
        bool isAlerted = enemy->HasTakenDamage() || enemy->IsTargetInVisionRange();
        // Being in range isn't enough: he must be alerted and have a clear sight as well.
        bool isDangerous = isAlerted && enemy->IsTargetInAttackRange() && enemy->IsTargetInSight();
        Point(*enemy, EnemyHeight, isAlerted ? TipIconType::AlertedEnemy : TipIconType::Enemy, isDangerous);
    }
}

void OffscreenTips::ShowLoot() {
    // Nobody runs after a heart that he can't use yet.
    for (const Ref<BaseDropBehavior>& pickup : Drop::ActiveObjects())
        if (pickup && !pickup->IsPicked() && dynamic_cast<HealDropBehaviour*>(pickup.Get()) &&
            pickup->IsPickable(CharacterBehaviour::GetBehaviour()))
            Point(*pickup, HealHeight, TipIconType::Heal);
    for (const Ref<AbstractChestBehavior>& chest : ActiveRoom::Chests())
        if (chest && !chest->IsOpened()) Point(*chest, ChestHeight, TipIconType::TreasureBox);
}

void OffscreenTips::ShowExits() {
    for (const Ref<ExitPointBehaviour>& exit : ActiveRoom::ExitPoints())
        if (exit && exit->IsExitActivated()) Point(*exit, ExitHeight, TipIconType::Exit);
}

void OffscreenTips::ShowWhatWouldStayBehind() {
    for (const Ref<BaseDropBehavior>& pickup : Drop::ActiveObjects()) {
        if (!pickup || pickup->IsPicked() || pickup->IsAutoPickable()) continue;
        if (IsInSight(pickup->Object().Position() + Vector3::Up * DiamondHeight)) continue;
        // The first one out of sight wins and ends the search. PointTowards is enough, as the
        // sight has just been tested.
        return PointTowards(*pickup, DiamondHeight, TipIconType::Diamond);  // one sign for all of them
    }
}

// ---- where it is told ----

void OffscreenTips::Point(const Component& target, float height, TipIconType type, bool isDangerous) {
    if (target.Object().IsActive() && !IsInSight(target.Object().Position() + Vector3::Up * height))
        PointTowards(target, height, type, isDangerous);
}

// Points without asking whether the target is in sight, which is what an enemy who has not
// appeared needs. It relies on a main camera, which Refresh has checked.
void OffscreenTips::PointTowards(const Component& target, float height, TipIconType type, bool isDangerous) {
    Rect layer = GetComponent<RectTransform>()->LocalRect(), area = coveredEdges.Inside(layer);
    Vector3 seen = CameraController::MainCamera()->WorldToViewport(target.Object().Position() + Vector3::Up * height);
    // Behind the camera everything is mirrored through the middle.
    if (seen.z < 0) seen = Vector3::One - seen;
    // The edge belongs to the area without covered parts and padding, but the target is placed on
    // the whole layer, because the viewport spans all of that.
    EdgePlace edge = FindEdgePlace(Insets::All(tipsEdgePadding).Inside(area), layer.At({seen.x, seen.y}));
    bool turns = type == TipIconType::Enemy || type == TipIconType::AlertedEnemy;
    // The type is part of the key: an enemy who becomes alerted gets a second sign, while the
    // first one, no longer wanted, fades away.
    Key key{target.InstanceId(), type};
    bool isNew = !tips.contains(key);
    Tip& tip = isNew ? Take(key) : tips[key];
    tip.isWanted = true;
    tip.danger->SetActive(isDangerous);
    tip.goal = edge.point;
    // The other icons stay upright wherever their target lies.
    tip.goalRotation = turns ? edge.angle : 0;
    // A known sign glides to its goal in Advance; a new one starts there, or it would fly in from
    // the origin.
    if (!isNew) return;
    tip.position = tip.goal;
    tip.rotation = tip.goalRotation;
    Place(tip);
}

bool OffscreenTips::IsInSight(Vector3 point) const {
    Vector3 seen = CameraController::MainCamera()->WorldToViewport(point);
    // With a margin of 0.04 a point counts as seen from 0.04 to 0.96 on both axes, so a sign comes
    // a little before its target has quite left the screen.
    float low = tipsVisibleViewportMargin, high = 1 - low;
    return seen.z > 0 && seen.x >= low && seen.x <= high && seen.y >= low && seen.y <= high;
}

OffscreenTips::EdgePlace OffscreenTips::FindEdgePlace(const Rect& area, Vector2 target) {
    Vector2 way = target - area.Center();
    // A target right in the middle has no direction to normalize; it is sent to the right.
    if (way.SquaredLength() <= 0.0001f) way = {1, 0};
    Vector2 direction = way.Normalized();
    auto stepsTo = [](float reach, float speed) {
        return std::abs(speed) > 0.0001f ? std::max(reach, SmallestReach) / std::abs(speed)
                                         : std::numeric_limits<float>::max();
    };
    // The nearer edge stops the line. In an area of 800 by 400 with direction (0.8, 0.6), the
    // sides take 500 steps and the top 333, so the sign lies about 267 right and 200 up from the
    // middle, at 37 degrees.
    float steps = std::min(stepsTo(area.width * 0.5f, direction.x), stepsTo(area.height * 0.5f, direction.y));
    return {area.Center() + direction * steps, std::atan2(direction.y, direction.x) * RadiansToDegrees};
}

OffscreenTips::Tip& OffscreenTips::Take(const Key& key) {
    // Made at the first need, with this object as the parent of the signs.
    if (!tipsPool) tipsPool.emplace(tipsTemplate.Get(), 0, &Object());
    SceneObject& object = *tipsPool->GetPooledObject();
    object.SetActive(true);
    // In the order of TipIconType, whose value is the index; a new type needs its sprite at the
    // same position.
    Sprite* const sprites[] = {enemyTipSprite.Get(),       enemyAlertedTipSprite.Get(), healTipSprite.Get(),
                               treasureBoxTipSprite.Get(), exitTipSprite.Get(),         diamondTipSprite.Get()};
    object.GetComponentInChildren<Image>()->SetSprite(sprites[static_cast<int>(key.second)]);
    Tip& tip = tips[key];
    tip.group = object.GetComponent<CanvasGroup>();
    // Its last use may have left it almost transparent.
    tip.group->SetAlpha(1);
    tip.danger = object.FindChild("Danger");
    return tip;
}

bool OffscreenTips::Advance(Tip& tip) {
    float alpha = MoveTowards(tip.group->Alpha(), tip.isWanted ? 1 : 0, Time::UnscaledDelta() / tipsFadeDuration);
    // The last step to zero isn't written to the group; Take sets the alpha anew.
    if (alpha <= 0) {
        tip.group->Object().SetActive(false);
        return false;
    }
    tip.group->SetAlpha(alpha);
    tip.position = Lerp(tip.position, tip.goal, PartOfWay(tipsPositionSmoothSpeed));
    tip.rotation = LerpAngle(tip.rotation, tip.goalRotation, PartOfWay(tipsRotationSmoothSpeed));
    Place(tip);
    return true;
}

void OffscreenTips::Place(Tip& tip) const {
    auto& rect = *tip.group->GetComponent<RectTransform>();
    float radius = HalfDiagonal(rect);
    if (tip.danger->IsActive()) {
        auto& danger = *RectTransform::Of(*tip.danger);
        // A visible danger mark sticks out of the sign, so the circle grows until it holds the
        // mark as well.
        radius = std::max(radius, danger.AnchoredPosition().Length() + HalfDiagonal(danger));
    }
    radius += tipsEdgePadding * 0.25f;
    Rect room = GetComponent<RectTransform>()->LocalRect();
    // Position and goal are kept apart: only the position is clamped, in every frame, since the
    // danger mark can change the radius.
    tip.position.x = ClampInto(tip.position.x, room.x + radius, room.Right() - radius);
    tip.position.y = ClampInto(tip.position.y, room.y + radius, room.Top() - radius);
    rect.SetAnchoredPosition(tip.position);
    tip.group->Object().SetLocalEulerAngles({0, 0, tip.rotation});
    // Nobody's face stands on its head.
    bool pointsLeft = std::abs(DeltaAngle(0, tip.rotation)) > 90;
    // At 180 degrees the icon would stand upside down; mirroring its height puts it upright again
    // and leaves its direction alone.
    tip.group->Object().SetLocalScale({1, pointsLeft ? -1.0f : 1.0f, 1});
}

}
