/*
 * Plays the campaign stage by stage with an automatic player and appends one line for each stage
 * won to a table: tries, time, lowest health, power against the recommended power, tasks and
 * belongings. Between stages the player spends what he has, and after each visit of ten minutes he
 * stays away for eight hours on a clock the class controls. The save folder is kept, so a later
 * run continues from it. The clock is set in the constructor, Open starts the game, and PlayStage
 * then repeats until no world is left or an assertion has failed.
 */
#include <fstream>
#include <optional>

#include "engine/core/Time.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/results/UIFailPanel.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/progression/MainTaskGoal.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/rules/tables/LevelStatsTable.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/services/SaveController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/play/LevelPlayer.h"
#include "tests/play/Spender.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float AtMostSeconds = 240, VisitSeconds = 600;
constexpr double HoursBetweenVisits = 8;  // as long as a cycle of the shop
// More tries than this are reported but don't stop the journey; three times as many do.
constexpr int MostTries = 3;

// One who plays the whole campaign from his first start on, ten minutes at a time. He lives in build/journey: whoever
// runs this again sees him go on where he was.
class Journey {
public:
    // The game's clock is the start, plus the seconds played, plus the hours away. After 90 s and
    // one pause of eight hours it stands 28,890 s past the start. It is installed before the game
    // is opened, and it refers to this object, so the destructor has to take it off.
    Journey() {
        Clock::SetSource([this] {
            double seconds = Time::PreciseUnscaledNow() + hoursAway * 3600;
            return start + static_cast<std::int64_t>(seconds * Clock::TicksPerSecond);
        });
    }
    ~Journey() { Clock::SetSource({}); }

    static bool IsOver() { return LevelSave::Get().WorldIndex >= LevelController::LevelsDatabase()->GetWorldsAmount(); }

    void Open() {
        // The old game ends before another opens the same folder. Unlike in other tests the folder
        // isn't emptied, which is what lets the journey go on.
        player.reset();
        player.emplace(folder);
        ASSERT_TRUE(player->WaitForLobby());
        // Time goes on where it was, also in the next run.
        start = std::max(start, Clock::TicksAtUnixEpoch + SaveController::LastExitTime() * Clock::TicksPerSecond);
        // The start has just been taken from the last exit if that was later, so the pauses are
        // counted anew from here.
        hoursAway = 0;
        visitEnd = Time::UnscaledNow() + VisitSeconds;
    }

    // Repeats one stage until it is won. Time, health and power in the table come from the first
    // try, the number of tries from all of them.
    void PlayStage() {
        std::string name = StageName(), tasks;
        int power = FightValueHelper::CalcCurrentPlayerFightPower(), tries = 0;
        const LevelStatsTableRow* row = LevelStatsTable::Get(LevelSave::Get().WorldIndex, LevelSave::Get().LevelIndex);
        int recommended = row ? row->Power : 0;
        float seconds = 0, lowestHealth = 0;
        // The count goes up after a win as well, so a stage won at once shows 1.
        for (bool isWon = false; !isWon; ++tries) {
            // Nine lost tries are fatal: the failure leaves this method, and the loop in the test
            // then stops.
            ASSERT_LT(tries, 3 * MostTries) << name << " can't be won";
            RestIfTired();
            Spender::LookAfterThings(false);
            // Measured after the spending, so the table shows the power he really went in with.
            if (tries == 0) power = FightValueHelper::CalcCurrentPlayerFightPower(), tasks = Tasks();
            player->Tap("Change");  // a parcel that finds no place takes that of the least
            ASSERT_TRUE(player->StartLevel()) << name;
            LevelPlayer level(*player);
            isWon = level.Play(AtMostSeconds);
            if (tries == 0) seconds = level.SecondsPlayed(), lowestHealth = level.LowestHealth();
            Return(isWon, level.HasDied());
        }
        EXPECT_LE(tries, MostTries) << name;
        Tell(fmt::format("{:8} {:2} {:5.0f} s {:4.0f} % {:7} {:7} task {:4} {}", name, tries, seconds,
                         100 * lowestHealth, power, recommended, tasks, Belongings()));
    }

    void End() {
        // Things are looked after with true at the end of a visit and of the journey, with false
        // before each try.
        Spender::LookAfterThings(true);
        Tell("the end, task " + Tasks());
    }

private:
    static std::string StageName() {
        const LevelSave& save = LevelSave::Get();
        // Indices count from zero and the names from one: world index 1, level index 4 and no
        // finished loop give "2-5/1".
        return fmt::format("{}-{}/{}", save.WorldIndex + 1, save.LevelIndex + 1, save.MainCampaignLoopCount + 1);
    }
    // "24+3": the task in hand, and how many after it are finished already; 0 when all are done.
    static std::string Tasks() {
        const MainTaskSave& save = MainTaskSave::Get();
        int finished = 0;
        // Starts behind the task in hand, since tasks further on can be completed before their
        // turn.
        for (int index = save.CurrentTaskIndex + 1; index < MainTaskTable::Count(); ++index)
            finished += MainTaskGoal(*MainTaskTable::GetRowByIndex(index), save).IsCompleted();
        MainTaskRuntimeState state = MainTaskService::CurrentState();
        return fmt::format("{}+{}", state.HasTask ? state.TaskId : 0, finished);
    }
    static std::string Belongings() {
        const WeaponData* weapon = WeaponsController::GetWeaponDataAtHudSlot(0);
        const ItemData* piece = FightValueHelper::TryPickInventoryItemForWeapon(*weapon);
        std::string gear;
        // One digit for each slot, the quality of what is worn or 0 for an empty one.
        for (int slot = 0; slot < EquipmentWearSlots::SlotCount; ++slot) {
            const ItemData* worn = EquipmentWearSlots::TryGetEquippedItem(slot);
            gear += std::to_string(worn ? ItemTable::Get(worn->ItemId)->Quality : 0);
        }
        return fmt::format("{} {} gear {} coins {} diamonds {}", weapon->ID(), piece ? piece->Level : 0, gear,
                           CurrencyController::Get(CurrencyType::Coins),
                           CurrencyController::Get(CurrencyType::Diamonds));
    }
    void Tell(const std::string& line) const {
        // Opened for appending and closed again with every line, so what has been written stays if
        // the run is broken off.
        std::ofstream(folder / "table.txt", std::ios::app) << line << std::endl;
    }

    void TellWhereHeIsStuck() const {
        auto place = [](Vector3 at) { return fmt::format("{:.1f} {:.1f}", at.x, at.z); };
        std::string line =
            fmt::format("{} stuck in room {} at {}, with", StageName(), LevelController::CurrentRoomIndex() + 1,
                        place(CharacterBehaviour::Transform()->Position()));
        for (const BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies())
            line += fmt::format(" {} at {}", enemy->Object().Name(), place(enemy->Position()));
        Tell(line);
    }

    void RestIfTired() {
        if (Time::UnscaledNow() < visitEnd) return;
        Spender::LookAfterThings(true);
        // The clock moves before the shop is visited; only then has a new cycle of the shop begun.
        hoursAway += HoursBetweenVisits;
        visitEnd = Time::UnscaledNow() + VisitSeconds;
        Spender::VisitShop();
    }

    // A try ends in one of three ways. A win and a death leave through their own pages and meet
    // again in the lobby. If he is neither victorious nor dead, his time ran out: the spot is
    // written down and the game is opened anew, which already includes the wait for the lobby.
    void Return(bool isWon, bool hasDied) {
        if (isWon) {
            player->Wait(3);
            UIController::GetPage<UIComplete>()->Leave();
        } else if (hasDied) {
            player->WaitUntil([] { return UIController::IsDisplayed<UIFailPanel>(); }, 15);
            // Its button comes after all that he has kept; what he has left behind would cost an advertisement.
            for (int seconds = 0; UIController::IsDisplayed<UIFailPanel>() && seconds < 20; ++seconds) {
                // One tap a second, first on the button to give up, otherwise on the one to close,
                // for at most 20 rounds.
                player->Wait(1);
                if (!player->Tap("AbandonBG")) player->Tap("CloseBtn");
            }
        } else {
            TellWhereHeIsStuck();
            return Open();
        }
        ASSERT_TRUE(player->WaitForLobby());
        player->Wait(1);
        if (player->Tap("Change")) player->Wait(1);  // a better parcel has found no place
    }

    const std::filesystem::path folder = "build/journey";
    std::int64_t start = Clock::UtcTicks();
    double hoursAway = 0;
    float visitEnd = 0;
    std::optional<GamePlayer> player;
};

}

TEST(JourneyTable, Take) {
    // HasFatalFailure also sees assertions that failed inside the journey's methods, which by
    // themselves only leave the method they stand in.
    Journey journey;
    journey.Open();
    while (!HasFatalFailure() && !Journey::IsOver()) journey.PlayStage();
    // The closing line is written only when every world is done; a journey that was stopped can be
    // taken up by the next run.
    if (Journey::IsOver()) journey.End();
}

}
