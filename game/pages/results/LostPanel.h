#pragma once

#include "engine/ui/Button.h"
#include "game/pages/results/RewardRow.h"
#include "game/rules/campaign/LevelRewardSessionService.h"

namespace Tolvane {

using namespace Engine;

// Offers what was left lying in the level. The page it belongs to says what taking it costs; it waits until the panel
// has closed:
//
//     lostPanel->Open();
//     lostPanel->Show(unpicked);
//     co_await Until([this] { return !lostPanel->IsOpen(); });
class LostPanel : public Component {
public:
    Button& GetBtn() const { return *getBtn; }
    Button& AbandonBtn() const { return *abandonBtn; }

    void Open();  // empty at first
    void Show(const LevelRewardSessionService::UnpickedSummary& unpicked);
    void SetUsable(bool isUsable);
    void Close();
    void CloseAtOnce() { Object().SetActive(false); }
    bool IsOpen() const { return Object().IsActiveSelf(); }

private:
    void SetPressable(bool isPressable);

    Ref<Button> getBtn, abandonBtn;
    Ref<RewardRow> row;
    BOOST_DESCRIBE_CLASS(LostPanel, (Component), (), (), (getBtn, abandonBtn, row))
};

}
