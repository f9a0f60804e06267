#pragma once

#include <functional>
#include <memory>

#include "game/pages/spare/upgrades/CharacterPanelUI.h"
#include "game/pages/spare/upgrades/UIUpgradesAbstractPage.h"
#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

// A card that asks to be looked at when the page opens.
struct CharacterDynamicAnimation {
    Ref<CharacterPanelUI> CharacterPanel;
    float Delay = 0;  // after it has come into view
    std::function<void()> OnAnimationStarted;
};

using UICharactersPanelBase = UIUpgradesAbstractPage<CharacterPanelUI, CharacterData>;

// Everybody who can be played, a card for each.
class UICharactersPanel : public UICharactersPanelBase {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    void EnableGamepadButtonTag() override;
    void HidePage(const std::function<void()>& onFinish) override;
    int SelectedIndex() const override;
    CharacterPanelUI* GetPanel(const CharacterData& character) const override;

    // Somebody new can be played, or can be upgraded.
    bool IsAnyActionAvailable() const;

    // For its cards. Nobody presses them while new characters are presented.
    bool IsControlBlocked() const { return presenting.IsRunning(); }
    void AddAnimation(CharacterDynamicAnimation animation) { animations.push_back(std::move(animation)); }
    void AddStageStar(SceneObject& mark);

private:
    CharacterPanelUI* CardAt(std::size_t index) const;
    Routine Present();
    Routine ScrollSmoothlyTo(const CharacterPanelUI& card);

    Ref<SceneObject> stageStarTemplate;
    std::unique_ptr<Pool> stageStarPool;
    std::vector<CharacterDynamicAnimation> animations;
    RoutineHandle presenting;
    BOOST_DESCRIBE_CLASS(UICharactersPanel, (UICharactersPanelBase), (), (), (stageStarTemplate))
};

}
