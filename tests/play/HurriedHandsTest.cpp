/*
 * Taps every button on each page twice in quick succession and fails if the second tap presses a
 * different button or costs diamonds. One pass over the page collects the paths of its buttons;
 * then each button gets a game of its own, started from an empty save. Paths and not pointers
 * carry a button from one game to the next, because the objects are gone with the old player.
 */
#include <algorithm>
#include <iostream>

#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/services/platform/AdsManager.h"
#include "tests/TestData.h"
#include "tests/play/Places.h"

namespace Tolvane {

using namespace Engine;

// Somebody who taps twice wherever once would do.
class HurriedHands : public testing::TestWithParam<Place> {
protected:
    // A new player on the page, who can pay for everything.
    void GoThere() {
        // The old game has to end before its save folder is deleted and a new one is started on
        // it.
        player.reset();
        std::filesystem::remove_all(TestData("hurried"));
        player.emplace(TestData("hurried"));
        ASSERT_TRUE(player->WaitForLobby());
        OpenEverything(100'000, 10'000);
        player->Wait(1);
        ASSERT_TRUE(GetParam().goThere(*player));
        player->Wait(3);
    }

    // Climbs to the root first, so a button Close in Page under Canvas becomes
    // "/Canvas/Page/Close".
    static std::string PathOf(const SceneObject& object) {
        return (object.Parent() ? PathOf(*object.Parent()) : "") + "/" + object.Name();
    }
    static Vector2 PlaceOf(const SceneObject& control) {
        Vector3 middle = RectTransform::Of(control)->WorldCenter();
        return {middle.x, middle.y};
    }
    // What can be pressed in its middle.
    static std::vector<Button*> ShownButtons() {
        std::vector<Button*> buttons = Scenes::FindAll<Button>();
        // Drops buttons that can't be used, and those whose middle is covered: there a press would
        // reach another object.
        std::erase_if(buttons, [](const Button* button) {
            return !button->CanBeUsed() || EventSystem::PressedAt(PlaceOf(button->Object())) != &button->Object();
        });
        return buttons;
    }

    std::optional<GamePlayer> player;
};

INSTANTIATE_TEST_SUITE_P(On, HurriedHands, testing::ValuesIn(Places()), testing::PrintToStringParamName());

TEST_P(HurriedHands, TheSecondTapPressesNothingNew) {
    GoThere();
    std::vector<std::string> paths;
    for (const Button* button : ShownButtons()) paths.push_back(PathOf(button->Object()));
    ASSERT_FALSE(paths.empty());
    constexpr float Delays[] = {0.04f, 0.1f, 0.16f, 0.22f, 0.28f, 0.34f, 0.4f};
    for (std::size_t i = 0; i < paths.size(); ++i) {
        // The delays are dealt out in turn, so the eighth button begins again with 0.04 s.
        float delay = Delays[i % std::size(Delays)];
        GoThere();
        std::vector<Button*> buttons = ShownButtons();
        auto found =
            std::ranges::find(buttons, paths[i], [](const Button* button) { return PathOf(button->Object()); });
        // A fresh game needn't show the same buttons; what is missing this time is passed over.
        if (found == buttons.end()) continue;
        Ref<SceneObject> first(&(*found)->Object());
        Vector2 place = PlaceOf(*first);
        player->PressAtOnce(place);
        // The first 0.04 s count as spent on the press itself: a delay of 0.1 waits 0.06 more, the
        // shortest waits nothing.
        player->Wait(delay - 0.04f);
        // Read after the first tap, which may well buy something. Only the second must not.
        int diamonds = CurrencyController::Get(CurrencyType::Diamonds);
        SceneObject* second = EventSystem::PressedAt(place);
        bool wasPressed = false;
        auto* button = second ? second->GetComponent<Button>() : nullptr;
        // Pressing the same button twice is allowed; the listener is for another one that has come
        // to lie under the finger.
        if (button && first != second) button->Clicked.Add(button, [&] { wasPressed = true; });
        // Noted before the press, since that may take the object away.
        std::string secondPath = second ? PathOf(*second) : "";
        player->PressAtOnce(place);
        EXPECT_FALSE(wasPressed) << secondPath << " " << delay << " s after " << paths[i];
        EXPECT_GE(CurrencyController::Get(CurrencyType::Diamonds), diamonds) << delay << " s after " << paths[i];
        // Neither where it leads to nor an advertisement is left for the next player.
        player->Wait(1);
        EXPECT_TRUE(player->WaitUntil(&AdsManager::StopWaiting, 60));
    }
    std::cout << paths.size() << " buttons" << std::endl;
}

}
