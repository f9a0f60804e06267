/*
 * Lets reward icons fly from a place on the page to a currency counter or the backpack tab. Task
 * rewards and external requests both become a Flight, whose start and end are in the local space
 * of this object, and Fly runs one routine for each icon. The icons are children of this object
 * and report through a shared counter; only when all of them have arrived does the target pop with
 * a sound. Destroying the children therefore cancels a flight, since its routines run on but no
 * longer count.
 */
#include "game/pages/lobby/MainMenuRewardFly.h"

#include "engine/core/Motion.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UICurrencyView.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/tables/ItemTable.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MainMenuRewardFly)

namespace {

constexpr float SecondsBetweenRewards = 0.05f;
constexpr float BurstSeconds = 0.3f, BurstDistanceMin = 170, BurstDistanceMax = 340;
constexpr float AbsorbSeconds = 1.12f, AbsorbDelay = 0.03f, AbsorbBend = 96, AbsorbEndScale = 0.72f;
constexpr float SingleIconEndScale = 0.84f;
constexpr float PopSeconds = 0.16f;
// Task icons have a fixed size, which also serves external flights whose start has no size. The
// external size is only an upper limit for each side.
constexpr float TaskIconSize = 96, ExternalIconSize = 144;
constexpr float LeastSecondsBetweenSounds = 0.05f;

bool IsCurrency(int itemId) {
    return itemId == CurrencyController::CoinItemId || itemId == CurrencyController::DiamondItemId;
}

// Gains from elsewhere end on the number beside the icon.
Vector2 ExternalTargetOffset(int itemId) {
    if (itemId == CurrencyController::CoinItemId) return {100, 0};
    if (itemId == CurrencyController::DiamondItemId) return {100, -40};
    return {};
}

// A cubic curve that begins at start and ends at end, while the controls only pull it to their
// side. At half way the four points weigh 1/8, 3/8, 3/8 and 1/8.
Vector2 Bezier(Vector2 start, Vector2 control1, Vector2 control2, Vector2 end, float part) {
    float rest = 1 - part;
    return start * (rest * rest * rest) + control1 * (3 * rest * rest * part) + control2 * (3 * rest * part * part) +
           end * (part * part * part);
}

// Up, when two places are one.
Vector2 Direction(Vector2 from, Vector2 to) {
    Vector2 way = to - from;
    // Places less than 0.01 apart count as one, which avoids normalizing a vector of almost no
    // length.
    return way.SquaredLength() < 0.0001f ? Vector2{0, 1} : way.Normalized();
}

Vector2 BurstWay() {
    Vector2 direction = Direction({}, Random::InsideUnitCircle());
    // The range reaches further up than down, so the bursts lean slightly upwards. The sum is
    // normalized again so that the distance stays between 170 and 340.
    direction.y += Random::Range(-0.12f, 0.2f);
    return direction.Normalized() * Random::Range(BurstDistanceMin, BurstDistanceMax);
}

// Grows from 0 to 1.48 in the first 16 percent of the burst and then settles to 0.96.
float BurstScale(float part) { return part < 0.16f ? 1.48f * part / 0.16f : 1.48f - 0.52f * (part - 0.16f) / 0.84f; }

float AbsorbScale(float part) { return Lerp(1, AbsorbEndScale, (part - 0.72f) / 0.28f); }

void Move(const Ref<RectTransform>& icon, Vector2 position, float scale) {
    // The icon may have been cleared during the flight; its animation then runs out without
    // touching anything.
    if (!icon) return;
    icon->SetAnchoredPosition(position);
    icon->Object().SetLocalScale(scale);
}

}

// ---- who flies where ----

void MainMenuRewardFly::PlayTaskRewardFlyAnimation(std::vector<MainTaskRewardDefinition> rewards,
                                                   const RectTransform& start) {
    Clear();
    Flight flight;
    flight.start = PlaceOf(start);
    flight.iconSize = Vector2::One * TaskIconSize;
    StartRoutine(FlyTaskRewards(std::move(rewards), std::move(flight)));
}

Routine MainMenuRewardFly::FlyTaskRewards(std::vector<MainTaskRewardDefinition> rewards, Flight flight) {
    for (const MainTaskRewardDefinition& reward : rewards) {
        const Image* target = TargetOf(reward.ItemId);
        const ItemTableRow* item = reward.ResolveItem();
        // A reward without a target or an item row is skipped, and costs no pause before the next
        // one.
        if (!target || !item) continue;
        flight.itemId = reward.ItemId;
        // A currency borrows the picture of its counter, so what flies looks like what it flies
        // to.
        flight.icon = IsCurrency(reward.ItemId) ? target->CurrentSprite() : Resources::Load<Sprite>(item->Icon);
        flight.target = &target->Transform();
        flight.end = PlaceOf(target->Transform());
        // Not awaited, so the rewards overlap and start 0.05 seconds apart. Fly takes its own
        // copy, which leaves this flight free to be refilled for the next reward.
        StartRoutine(Fly(flight));
        co_await UnscaledSeconds(SecondsBetweenRewards);
    }
}

void MainMenuRewardFly::PlayExternalRewardFlyAnimation(ExternalFlight flight) {
    // A request without a valid item or start is dropped silently.
    if (flight.itemId > 0 && flight.start) StartRoutine(FlyExternal(std::move(flight)));
}

Routine MainMenuRewardFly::FlyExternal(ExternalFlight external) {
    Flight flight;
    flight.itemId = external.itemId;
    flight.icon = external.icon;
    Vector2 size = external.start->Size() * 1.5f;
    bool hasSize = size.x > 0 && size.y > 0;
    // Each side is limited on its own: a start of 80 by 120 becomes 120 by 180 and is cut to 120
    // by 144.
    flight.iconSize = hasSize ? Vector2{std::min(size.x, ExternalIconSize), std::min(size.y, ExternalIconSize)}
                              : Vector2::One * TaskIconSize;
    // The start is measured before the hold, so the flight still begins there if the object moves
    // in the meantime.
    flight.start = PlaceOf(*external.start);
    // A count of 0 keeps the default of Flight, which is 5.
    if (external.iconCount > 0) flight.iconCount = external.iconCount;
    flight.singleIconHoldSeconds = external.singleIconHoldSeconds;
    if (external.holdSeconds > 0) co_await UnscaledSeconds(external.holdSeconds);
    // The target is sought only after the hold, so that it is the counter shown at that moment.
    const Image* target = TargetOf(external.itemId);
    if (!target) co_return;
    flight.target = &target->Transform();
    flight.end = PlaceOf(target->Transform()) + ExternalTargetOffset(external.itemId) + external.targetOffset;
    co_await Fly(std::move(flight));
}

// Other tabs have counters of their own.
UICurrencyView* MainMenuRewardFly::ShownCurrencies() const {
    // The first view on a shown canvas wins. If there is none, the lobby's own view is taken, even
    // when it is inactive.
    for (UICurrencyView* view : Scenes::FindAll<UICurrencyView>())
        if (Canvas* canvas = Canvas::Of(view->Object()); canvas && canvas->IsShown()) return view;
    return Menu().GetComponentInChildren<UICurrencyView>(Include::Inactive);
}

Image* MainMenuRewardFly::TargetOf(int itemId) const {
    if (IsCurrency(itemId)) {
        UICurrencyView* currencies = ShownCurrencies();
        if (!currencies) return nullptr;
        return itemId == CurrencyController::CoinItemId ? currencies->CoinIcon() : currencies->DiamondIcon();
    }
    // Everything that is not a currency goes to the backpack tab. If any step of this path is
    // missing the result is null, and callers then skip the flight.
    SceneObject* tabs = Menu().Object().FindDeep("BottomPanel");
    SceneObject* backpack = tabs ? tabs->FindChild("Equip/Icon") : nullptr;
    return backpack ? backpack->GetComponent<Image>() : nullptr;
}

// ---- the flight ----

Routine MainMenuRewardFly::Fly(Flight flight) {
    if (!flight.icon) co_return;
    // Shared by all routines of this flight, so the counter lives until the last of them has let
    // go of it.
    auto arrivals = std::make_shared<int>(0);
    std::vector<RoutineHandle> icons;
    if (flight.iconCount == 1) icons.push_back(StartRoutine(FlySingleIcon(flight, arrivals)));
    else
        for (int i = 0; i < flight.iconCount; ++i) icons.push_back(StartRoutine(FlyIcon(flight, i, arrivals)));
    // The routines run side by side, so waiting for them in turn takes only as long as the
    // slowest.
    for (const RoutineHandle& icon : icons) co_await icon;
    // Those that were cleared away have not arrived.
    if (*arrivals < flight.iconCount) co_return;
    PlayArrivalSound(flight.itemId);
    co_await Pop(flight.target);
}

Routine MainMenuRewardFly::FlySingleIcon(Flight flight, Arrivals arrivals) {
    // Shown at full size at once, so that it can be read during the hold. The icons of a burst
    // begin at scale 0 and grow instead.
    Ref<RectTransform> icon = &CreateIcon(flight, 1);
    if (flight.singleIconHoldSeconds > 0) co_await UnscaledSeconds(flight.singleIconHoldSeconds);
    Vector2 way = flight.end - flight.start;
    // The controls lie at 28 and 72 percent of the way and are lifted by random amounts, the first
    // one more, so the icon rises early in its arc.
    Vector2 control1 = flight.start + way * 0.28f + Vector2{Random::Range(-60.0f, 60.0f), Random::Range(80.0f, 150.0f)};
    Vector2 control2 = flight.start + way * 0.72f + Vector2{Random::Range(-40.0f, 40.0f), Random::Range(30.0f, 90.0f)};
    auto fly = [=](float part) {
        float eased = Motion::EaseOut(part);
        Move(icon, Bezier(flight.start, control1, control2, flight.end, eased), Lerp(1, SingleIconEndScale, eased));
    };
    co_await Motion::PlayUnscaled(AbsorbSeconds, fly);
    if (!icon) co_return;
    ++*arrivals;
    Destroy(&icon->Object());
}

Routine MainMenuRewardFly::FlyIcon(Flight flight, int number, Arrivals arrivals) {
    Ref<RectTransform> icon = &CreateIcon(flight, 0);
    Vector2 burst = flight.start + BurstWay();
    auto flyApart = [=](float part) { Move(icon, Lerp(flight.start, burst, Motion::EaseOut(part)), BurstScale(part)); };
    co_await Motion::PlayUnscaled(BurstSeconds, flyApart);

    // Icons leave one after another: number 0 at once, number 4 after 0.12 seconds times a factor
    // from 0.9 to 1.15.
    float delay = static_cast<float>(number) * AbsorbDelay * Random::Range(0.9f, 1.15f);
    Vector2 direction = Direction(burst, flight.end);
    // At a right angle to the way home, on a random side, so the icons spread to both sides of the
    // straight line.
    Vector2 aside = Vector2{-direction.y, direction.x} * (Random::Value() < 0.5f ? -1.0f : 1.0f);
    float back = Random::Range(0.35f, 0.58f), firstBend = Random::Range(8.0f, 26.0f);
    float ahead = Random::Range(0.22f, 0.42f), lastBend = AbsorbBend * Random::Range(0.7f, 1.2f);
    // The first control lies back towards the start, so an icon swings inwards before it turns to
    // the target. The second bends the path much further to the same side.
    Vector2 control1 = Lerp(burst, flight.start, back) + aside * firstBend;
    Vector2 control2 = Lerp(flight.start, flight.end, ahead) + aside * lastBend;
    co_await UnscaledSeconds(delay);
    auto flyHome = [=](float part) {
        // The power holds the icon back and then speeds it up: after half the time it has covered
        // only about 13 percent of the curve parameter.
        Move(icon, Bezier(burst, control1, control2, flight.end, std::pow(part, 2.9f)), AbsorbScale(part));
    };
    co_await Motion::PlayUnscaled(AbsorbSeconds, flyHome);
    // A cleared icon neither sounds nor counts, which is how Fly learns that the flight was cut
    // short.
    if (!icon) co_return;
    PlayPerIconArrivalSound(flight.itemId);
    ++*arrivals;
    Destroy(&icon->Object());
}

Routine MainMenuRewardFly::Pop(Ref<RectTransform> target) {
    if (!target) co_return;
    // Remembered so that OnEnabled can restore the scale if the pop is cut off half way.
    popping = target;
    auto pop = [target](float part) {
        // Swells to 1.14 at half time. The last step sets exactly 1, so that no rounding error
        // stays on the target.
        if (target) target->Object().SetLocalScale(part == 1 ? 1 : 1 + 0.14f * std::sin(Pi * part));
    };
    co_await Motion::PlayUnscaled(PopSeconds, pop);
}

Vector2 MainMenuRewardFly::PlaceOf(const RectTransform& rect) const {
    // Icons are placed as children of this object, so places from anywhere on the page are first
    // brought into its space.
    Vector3 place = Object().WorldToLocal(rect.WorldCenter());
    return {place.x, place.y};
}

RectTransform& MainMenuRewardFly::CreateIcon(const Flight& flight, float scale) {
    SceneObject& object = SceneObject::Create("TaskRewardFlyIcon", &Object());
    object.SetLayer(Object().Layer());
    auto& rect = RectTransform::Ensure(object);
    rect.SetSize(flight.iconSize);
    auto& image = object.AddComponent<Image>();
    image.SetSprite(flight.icon.Get());
    // The icons fly above the page and must not take clicks meant for the buttons below.
    image.SetCatchesHits(false);
    Move(&rect, flight.start, scale);
    return rect;
}

// Flights that have lost their icons end by themselves.
void MainMenuRewardFly::Clear() {
    // Every child goes, whatever it is, so nothing lasting may be put under this object.
    for (SceneObject* icon : Object().Children()) Destroy(icon);
}

// Flights end with the page, wherever they are.
void MainMenuRewardFly::OnEnabled() {
    // Icons left over from an interrupted flight would otherwise stand still on the page when it
    // is shown again.
    Clear();
    if (popping) popping->Object().SetLocalScale(1);
}

// ---- sounds ----

void MainMenuRewardFly::PlayPerIconArrivalSound(int itemId) {
    // One clock for all flights together, so icons landing within 0.05 seconds of the last sound
    // stay silent. Starting at -1 lets the very first one be heard.
    static float lastSound = -1;
    if (!IsCurrency(itemId) || std::abs(Time::UnscaledNow() - lastSound) < LeastSecondsBetweenSounds) return;
    lastSound = Time::UnscaledNow();
    AudioController::PlaySound(AudioController::AudioClips().coinPickUp);
}

void MainMenuRewardFly::PlayArrivalSound(int itemId) {
    const MD_AudioClips& clips = AudioController::AudioClips();
    if (IsCurrency(itemId)) return AudioController::PlaySound(clips.coinPickUp);
    // Other items use the card sound, or the ground item sound if no card clip is set.
    AudioController::PlaySound(clips.cardPickUp ? clips.cardPickUp : clips.groundItemPickUp);
}

}
