#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/pages/results/RewardRow.h"
#include "game/rules/campaign/LevelRewardSessionService.h"

namespace Tolvane {

using namespace Engine;

// Offers what was left lying in the level. The page it belongs to says what taking it costs, and closes the panel.
class LostPanel : public Component {
public:
    Button& GetBtn() const { return *getBtn; }
    Button& AbandonBtn() const { return *abandonBtn; }

    // Ends when the panel has closed.
    Routine Offer(LevelRewardSessionService::UnpickedSummary unpicked);
    void Close();
    void CloseAtOnce() { Object().SetActive(false); }

private:
    Ref<Button> getBtn, abandonBtn;
    Ref<RewardRow> row;
    Ref<Image> mask;
    Ref<RectTransform> panel;
    Ref<SceneObject> diamondsText;  // why some of them are among it
    BOOST_DESCRIBE_CLASS(LostPanel, (Component), (), (), (getBtn, abandonBtn, row, mask, panel, diamondsText))
};

}
