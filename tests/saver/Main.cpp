#include <unistd.h>

#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/flow/InitModules.h"
#include "game/flow/Startup.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Changes with the coins and lies in a record of its own: a save holds both as they were at one moment.
struct CountSave : ISaveObject {
    int count = 0;
    BOOST_DESCRIBE_CLASS(CountSave, (), (count), (), ())
};

constexpr int Pieces = 500;  // so that a file takes a moment to write

InventoryFlowModel& Inventory() { return InventoryFlowRuntime::Model(); }
CountSave& Counted() { return SaveController::GetSaveObject<CountSave>("count"); }

void Tell(int number) {
    std::string line = std::to_string(number) + "\n";
    if (write(STDOUT_FILENO, line.data(), line.size()) < 0) std::exit(1);
}

void Start(const std::filesystem::path& dataFolder) {
    ApplicationSettings settings = GameApplication();
    settings.dataFolder = settings.applicationDataFolder = dataFolder;
    settings.display = Display::None;
    settings.scenes.clear();
    Log::SetLowestShown(LogLevel::Warning);
    {
        LogCapture complaintsAboutTheMissingScene;
        Application::Start(std::move(settings));
    }
    Resources::Load<SaveInitModule>("Save Module")->CreateComponent();
    PlayerProfileManager::EnsureLocalProfile();
    SaveController::ReloadFromCurrentProfile(true);
}

void FillBackpack() {
    constexpr int Pistol = 20010101;
    Inventory().AddItem(Pistol, Pieces, 1);
}

void EarnOneCoin(int coins) {
    Inventory().UpdateItem(CurrencyController::CoinItemId, 1);
    SaveController::Save(true, false);
    Counted().count = coins;
}

// Asks for the save when only half is done. Whoever dies then finds all of it or nothing.
class Earner : public Component {
public:
    static inline int coins = 0;
    void OnFrame() override { EarnOneCoin(++coins); }
    BOOST_DESCRIBE_CLASS(Earner, (Component), (), (), ())
};
ENGINE_COMPONENT(Earner)

}

}

// The game with nothing but its saves: finds its player, then earns coins until somebody ends it. Writes first how many
// coins it found, or -1 when the save doesn't agree with itself, and then each number that has safely been saved.
int main(int count, char** words) {
    using namespace Tolvane;
    if (count != 2) return 2;
    Start(words[1]);
    int coins = Inventory().GetItemCount(CurrencyController::CoinItemId);
    bool isWhole = coins == Counted().count && (coins == 0 || Inventory().ItemMap().size() > Pieces);
    if (coins == 0) FillBackpack();
    Earner::coins = coins;
    SceneObject::Create("Earner").AddComponent<Earner>();
    for (Tell(isWhole ? coins : -1);; Tell(Earner::coins)) Application::RunFrame(0.02);
}
