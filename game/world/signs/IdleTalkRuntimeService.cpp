/*
 * Lets the hero and his enemies say a few chance lines in a room. OnRoomStarted clears what the
 * last room left and may start Talk, which waits, then calls Say up to three times with pauses
 * between. Say picks a speaker and a line, opens a bubble and gives it a routine of its own that
 * closes it. The lists of bubbles and of those who have spoken last for one room; BeQuiet empties
 * both.
 */
#include "game/world/signs/IdleTalkRuntimeService.h"

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/core/Utf8.h"
#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/bubbles/TutorialController.h"
#include "game/interface/bubbles/TutorialDialogBoxBehaviour.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/CoreExtensions.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(IdleTalkRuntimeService)

namespace {

constexpr Vector3 HeadOffset{0, 2.2f, 0.85f};  // above the health bar
constexpr int MostLines = 3;

Ref<IdleTalkRuntimeService> instance;

std::string WrapLine(std::string_view text) {
    constexpr int WordsInLine = 8, SignsInLine = 10;
    // One space decides for the whole line. With spaces, every eighth one becomes a line break;
    // without, a break goes in before the 11th sign, the 21st and so on, so 25 signs make lines of
    // 10, 10 and 5.
    bool hasWords = text.find(' ') != text.npos;
    std::string wrapped;
    int count = 0;
    for (std::size_t position = 0; position < text.size();) {
        char32_t letter = Utf8::Next(text, position);
        if (hasWords && letter == U' ') letter = ++count % WordsInLine == 0 ? U'\n' : letter;
        else if (!hasWords && count++ > 0 && (count - 1) % SignsInLine == 0) wrapped += '\n';
        Utf8::Append(wrapped, letter);
    }
    return wrapped;
}

bool IsWellOnScreen(Vector3 point) {
    constexpr float Padding = 0.08f;
    const Camera* camera = Camera::Main();
    // Without a camera nobody is ruled out.
    if (!camera) return true;
    Vector3 place = camera->WorldToViewport(point);
    auto isInside = [](float value) { return value >= Padding && value <= 1 - Padding; };
    // Points behind the camera can also land inside the viewport, hence the test of z. Across and
    // up, 0.08 to 0.92 counts as inside.
    return place.z > 0 && isInside(place.x) && isInside(place.y);
}

// Answers come quickly, or after everybody has thought about it.
float DrawPause() {
    // Short, middling and long pauses come in 35, 35 and 30 of 100 cases.
    float kind = Random::Value();
    return kind < 0.35f  ? Random::Range(0.5f, 1.5f)
           : kind < 0.7f ? Random::Range(1.8f, 3.5f)
                         : Random::Range(4.0f, 7.5f);
}

}

void IdleTalkRuntimeService::OnRoomStarted() {
    if (!instance) instance = &SceneObject::Create("[IDLE TALK RUNTIME]").AddComponent<IdleTalkRuntimeService>();
    instance->BeQuiet();
    // About every second room stays silent, even when there are lines to say.
    if (IdleTalkTable::LoadedCount() > 0 && Random::Between(0, 1) == 1) instance->StartRoutine(instance->Talk());
}

void IdleTalkRuntimeService::StopRoom() {
    if (instance) instance->BeQuiet();
}

void IdleTalkRuntimeService::BeQuiet() {
    // This also ends the routines that would have closed the bubbles, so those still open must be
    // closed here.
    StopAllRoutines();
    for (const Ref<TutorialDialogBoxBehaviour>& bubble : bubbles)
        if (bubble) bubble->Disable();
    bubbles.clear();
    roomTalkedSpeakers.clear();
}

Routine IdleTalkRuntimeService::Talk() {
    // The wait may be as long as five minutes, so a room that is finished sooner hears nothing.
    co_await Seconds(Random::Range(5.0f, 300.0f));
    int lineCount = Random::Between(1, MostLines);
    for (int i = 0; i < lineCount; ++i) {
        if (i > 0) co_await Seconds(DrawPause());
        // Asked anew before each line, since play may have ended during the pause.
        if (!LevelController::IsGameplayActive()) co_return;
        Say();
    }
}

void IdleTalkRuntimeService::Say() {
    Speaker speaker = PickSpeaker();
    const IdleTalkTableRow* row = speaker.object ? IdleTalkTable::RollByRole(speaker.role) : nullptr;
    // No speaker or no line for his role: this turn passes in silence, but Talk still counts it.
    if (!row) return;
    auto* box = TutorialController::CreateTutorialDialogBox(WrapTalkText(LanguageTable::Get(row->LanguageId)),
                                                            *speaker.object, HeadOffset);
    if (!box) return;
    box->SetPointerVisible(false);
    box->SetDialogRootExtraOffsetXOverride(0);
    box->SetDialogBgExtraOffsetXOverride(0);
    box->SetDialogTopNearTarget(true);
    bubbles.emplace_back(box);
    // Noted once the bubble is really there, so a failed attempt doesn't cost anybody his turn.
    roomTalkedSpeakers.push_back(speaker.object);
    // Runs beside Talk, so a short pause can bring the next bubble while this one is still open.
    StartRoutine(HideOnceRead(box, speaker));
}

// Whoever falls says no more. Then the bubble may speak for somebody else.
Routine IdleTalkRuntimeService::HideOnceRead(Ref<TutorialDialogBoxBehaviour> bubble, Speaker speaker) {
    constexpr float Lifetime = 3, Fade = 0.2f;
    float end = Time::Now() + Lifetime;
    co_await Until([&] { return Time::Now() >= end || speaker.HasFallen(); });
    // Taken off the list first, so that BeQuiet won't close a bubble that is already fading.
    std::erase(bubbles, bubble);
    if (bubble) bubble->DisableWithFade(0, Fade);
}

// ---- who speaks ----

bool IdleTalkRuntimeService::Speaker::HasFallen() const {
    if (role == IdleTalkRole::Player) return CharacterBehaviour::IsDead();
    const auto* enemy = object ? object->GetComponent<BaseEnemyBehavior>() : nullptr;
    // An enemy whose object or behaviour is gone counts as fallen, which closes his bubble early.
    return !enemy || enemy->IsDead();
}

bool IdleTalkRuntimeService::HasSpoken(const SceneObject& object) const {
    return std::ranges::find(roomTalkedSpeakers, &object, &Ref<SceneObject>::Get) != roomTalkedSpeakers.end();
}

std::vector<SceneObject*> IdleTalkRuntimeService::FindTalkativeEnemies(const SceneObject& hero) const {
    constexpr float Farthest = 18;
    std::vector<SceneObject*> enemies;
    if (IdleTalkTable::GetRowsByRole(IdleTalkRole::Enemy).empty()) return enemies;
    for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies()) {
        // Height is left out: 18 metres along the floor.
        bool isNear = (enemy->Position() - hero.Position()).WithY(0).Length() <= Farthest;
        if (isNear && !HasSpoken(enemy->Object()) && IsWellOnScreen(enemy->Position() + HeadOffset))
            enemies.push_back(&enemy->Object());
    }
    return enemies;
}

IdleTalkRuntimeService::Speaker IdleTalkRuntimeService::PickSpeaker() const {
    SceneObject* hero = CharacterBehaviour::Transform();
    if (!hero) return {};
    std::vector<SceneObject*> enemies = FindTalkativeEnemies(*hero);
    bool canHeroSpeak = !HasSpoken(*hero) && !IdleTalkTable::GetRowsByRole(IdleTalkRole::Player).empty();
    // When both could speak, a coin decides. The hero speaks alone if no enemy is fit to, and if
    // he can't either, the empty speaker makes Say give up.
    if (enemies.empty() || (canHeroSpeak && Random::Between(0, 1) == 0))
        return canHeroSpeak ? Speaker{hero, IdleTalkRole::Player} : Speaker{};
    return {CoreExtensions::GetRandomItem(enemies), IdleTalkRole::Enemy};
}

// ---- what it looks like ----

std::string IdleTalkRuntimeService::WrapTalkText(std::string_view text) {
    std::string wrapped;
    for (std::size_t end; (end = text.find_first_of("\r\n")) != text.npos;) {
        wrapped += WrapLine(text.substr(0, end)) + '\n';
        // "\r\n" is one break, not two, so no empty line slips in. Each line of the text is
        // wrapped on its own and starts counting afresh.
        text.remove_prefix(end + (text.substr(end).starts_with("\r\n") ? 2 : 1));
    }
    return wrapped + WrapLine(text);
}

}
