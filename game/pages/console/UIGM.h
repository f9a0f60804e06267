#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Standstill.h"
#include "engine/ui/TextField.h"
#include "game/interface/framework/UIPage.h"

namespace Tolvane {

using namespace Engine;

// The developers' page, one line to type into: "10000001 500" grants coins, "level 0 3 1" moves the place in the
// campaign. The P key opens it, and so do five presses of the settings button.
class UIGM : public UIPage {
public:
    static void Open();  // unless it is open

    void Init() override;
    void PlayShowAnimation() override { standstill.emplace(); }
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 300; }

private:
    using Words = std::vector<std::string_view>;

    void OnMakeClicked();
    void OnCloseClicked();
    static bool TryHandleLevelCommand(const Words& words);
    // What they tell the developer.
    static std::string MoveCampaign(const Words& words);
    static std::string GrantItems(const Words& words);

    std::optional<Standstill> standstill;  // many a player presses P to pause
    Ref<TextField> inputField;
    BOOST_DESCRIBE_CLASS(UIGM, (UIPage), (), (), ())
};

// Waits for the P key as long as the game runs.
class UIGMHotkey : public Component {
public:
    static void EnsureListenerExists();
    void OnFrame() override;
    BOOST_DESCRIBE_CLASS(UIGMHotkey, (Component), (), (), ())
};

}
