/*
 * Keeps the player's level and points in the record "Experience". The points count from the start
 * of the present level, while the table gives totals from the first level on. GainExperience only
 * collects; ApplyExperience moves the collected sum into the points, pays for one level after
 * another and raises the events. The model is a copy of the record for those who display it, so it
 * is refreshed after changes and before the events. Init must come first: without a table there
 * are 0 levels and none can be gained.
 */
#include "game/rules/progression/ExperienceController.h"

#include <algorithm>
#include <map>

#include "engine/core/Numbers.h"
#include "game/rules/progression/ExperienceDatabase.h"
#include "game/rules/progression/FunctionUnlockModel.h"
#include "game/services/GameMVCContext.h"
#include "game/services/SaveController.h"
#include "game/services/platform/HalvaneTrack.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(ExperienceDatabase)

int ExperienceDatabase::ExperienceRequired(int level) const {
    // With no levels std::clamp would get 1 as its lower and 0 as its upper bound, which it
    // doesn't allow. With 10 levels, level 0 reads the first entry and level 12 the tenth.
    if (experienceData.empty()) return 0;
    return experienceData[std::clamp(level, 1, LevelCount()) - 1].experienceRequired;
}

namespace {

// A new record has version 0 too and passes through the migration, which leaves it at level 1 with
// 0 points as long as level 2 needs more than 0.
struct ExperienceSave : ISaveObject {
    int ExperienceSaveSchemaVersion = 0;  // 0: the points are all the player ever got
    int CurrentLevel = 1;
    int CurrentExperiencePoints = 0;
    int CollectedExperiencePoints = 0;
    BOOST_DESCRIBE_CLASS(ExperienceSave, (),
                         (ExperienceSaveSchemaVersion, CurrentLevel, CurrentExperiencePoints,
                          CollectedExperiencePoints),
                         (), ())
};

constexpr int ResidualXpSchemaVersion = 1;

Ref<ExperienceDatabase> database;
// Lies outside the record: points collected before a restart are still applied, but no longer
// tracked by source.
std::map<int, int> pendingTrackedExperienceByExpId;

int LevelCount() { return database ? database->LevelCount() : 0; }
int Required(int level) { return database ? database->ExperienceRequired(level) : 0; }

void RefreshModel(const ExperienceSave& save) {
    if (auto model = GameMVCContext::Experience)
        *model = {save.CurrentLevel, save.CurrentExperiencePoints, save.CollectedExperiencePoints};
}

void MigrateExperienceSaveToResidualIfNeeded(ExperienceSave& save) {
    if (save.ExperienceSaveSchemaVersion >= ResidualXpSchemaVersion) return;
    save.ExperienceSaveSchemaVersion = ResidualXpSchemaVersion;
    if (LevelCount() == 0) return;
    // Finds the level that the total pays for, then keeps the rest. If the levels need 0, 100 and
    // 250, an old record of level 1 with 180 points becomes level 2 with 80.
    int total = save.CurrentExperiencePoints;
    int level = std::clamp(save.CurrentLevel, 1, LevelCount());
    while (level > 1 && total < Required(level)) --level;
    while (level < LevelCount() && total >= Required(level + 1)) ++level;
    save.CurrentLevel = level;
    save.CurrentExperiencePoints = std::max(0, total - Required(level));
    SaveController::MarkAsSaveIsRequired();
}

// Every use asks for the record, since a login brings another one, perhaps in the older form.
ExperienceSave& Save() {
    ExperienceSave& save = SaveController::GetSaveObject<ExperienceSave>("Experience");
    // Totals can't be split without the table, so an old record waits until Init has set it.
    if (database) MigrateExperienceSaveToResidualIfNeeded(save);
    return save;
}

// 0 at the last level.
int SpanToNextLevel(int level) { return level < LevelCount() ? std::max(0, Required(level + 1) - Required(level)) : 0; }

// Record and model hold the new level before the event, since listeners such as the feature
// unlocks read it at once.
void RaiseLevel() {
    int level = ++Save().CurrentLevel;
    RefreshModel(Save());
    ExperienceController::LevelIncreased.Raise();
    HalvaneTrack::UpdateRole(std::nullopt, level);
    HalvaneTrack::PushUserProperties();
    HalvaneTrack::TrackCityUpgrade(level);
}

void TrackAppliedExperience() {
    // Points within the level plus the level's own total give back the sum of all points: 80 at
    // level 2, which needs 100, is 180. It is added in 64 bits so that it can't overflow before
    // Clamp. The levels have been raised by now, so each source is sent the same final balance.
    int balance =
        Numbers::Clamp(std::int64_t{Save().CurrentExperiencePoints} + std::max(Required(Save().CurrentLevel), 0));
    for (auto [expId, amount] : pendingTrackedExperienceByExpId)
        if (amount != 0) HalvaneTrack::RoleExp(expId, amount, std::max(balance, 0));
    pendingTrackedExperienceByExpId.clear();
}

}

void ExperienceController::Init(ExperienceDatabase* newDatabase) {
    // Set before the first Save(), so that an old record is converted before the model copies it.
    database = newDatabase;
    pendingTrackedExperienceByExpId.clear();
    GameMVCContext::Experience = std::make_shared<ExperienceModel>();
    RefreshModel(Save());
    HalvaneTrack::UpdateRole(std::nullopt, CurrentLevel());
    // Comes before ApplyExperience, so that levels gained there reach the feature unlocks.
    FunctionUnlockModel::EnsureInitialized();
    // The last run's, when the game was ended before its victory page was closed.
    ApplyExperience();
}

int ExperienceController::CurrentLevel() { return Save().CurrentLevel; }
int ExperienceController::ExperiencePoints() { return Save().CurrentExperiencePoints; }
int ExperienceController::CollectedExperiencePoints() { return Save().CollectedExperiencePoints; }

void ExperienceController::GainExperience(int amount, int expId) {
    ExperienceSave& save = Save();
    save.CollectedExperiencePoints = Numbers::Clamp(std::int64_t{save.CollectedExperiencePoints} + amount);
    if (expId > 0) pendingTrackedExperienceByExpId[expId] += amount;
    RefreshModel(save);
    Collected.Raise(amount);
}

void ExperienceController::ApplyExperience() {
    int applied = Save().CollectedExperiencePoints;
    if (applied <= 0) return;
    Save().CurrentExperiencePoints = Numbers::Clamp(std::int64_t{Save().CurrentExperiencePoints} + applied);
    // Emptied before the events, so a listener that applies again finds nothing and the points
    // count once.
    Save().CollectedExperiencePoints = 0;
    SaveController::MarkAsSaveIsRequired();
    RefreshModel(Save());
    // With needs of 0, 100 and 250, 260 points at level 1 pay 100 for level 2 and 150 for level 3,
    // and 10 stay. The last level has a span of 0; without the check for it the loop would not end
    // there.
    for (int span = SpanToNextLevel(CurrentLevel()); span > 0 && ExperiencePoints() >= span;
         span = SpanToNextLevel(CurrentLevel())) {
        // Paid before the level rises, because RaiseLevel copies the points into the model.
        Save().CurrentExperiencePoints -= span;
        RaiseLevel();
    }
    ExperienceGained.Raise(applied);
    TrackAppliedExperience();
}

int ExperienceController::GetXpPointsForDisplay() {
    return CurrentLevel() < LevelCount() ? ExperiencePoints() : GetXpSpanForDisplay();
}

int ExperienceController::GetXpSpanForDisplay() {
    int level = CurrentLevel();
    // The last level has no span of its own and borrows the one that led to it: 250 - 100 = 150 in
    // a table of 0, 100 and 250.
    int span = level < LevelCount() ? SpanToNextLevel(level) : GetXpPointsRequiredForLevel(level);
    // Lets a bar divide by it.
    return std::max(span, 1);
}

int ExperienceController::GetXpPointsRequiredForLevel(int level) {
    return std::max(0, Required(level) - (level > 1 ? Required(level - 1) : 0));
}

// Raises the event once, however far the level jumps, and leaves collected points waiting.
void ExperienceController::SetLevelDev(int level) {
    Save().CurrentLevel = level;
    Save().CurrentExperiencePoints = 0;
    RefreshModel(Save());
    LevelIncreased.Raise();
}

}
