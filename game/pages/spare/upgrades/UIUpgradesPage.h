#pragma once

#include <functional>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "game/interface/framework/UIPage.h"
#include "game/interface/input/UIGamepadButton.h"
#include "game/pages/spare/upgrades/UIUpgradeAbstractPanel.h"

namespace Tolvane {

using namespace Engine;

// What every page of upgrades does, whatever its panels show: a row of panels that scrolls to the selected one, and a
// gamepad that walks along it. Derive pages from UIUpgradesAbstractPage.
class UIUpgradesPage : public UIPage {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    void OnFrame() override;

    virtual void EnableGamepadButtonTag() = 0;
    // Through UIController, as the page's own type.
    virtual void HidePage(const std::function<void()>& onFinish) = 0;
    virtual int SelectedIndex() const = 0;  // of the panels, in the order they were added

    void BackButton();
    UIGamepadButton* GamepadCloseButton() const { return gamepadCloseButton.Get(); }

protected:
    SceneObject* AddPanelObject();
    std::vector<Ref<UIUpgradeAbstractPanel>> itemPanels;

    // Where the row must stand for a panel to be in view.
    static float ScrollPositionOf(const UIUpgradeAbstractPanel& panel);
    void ScrollTo(float position);
    Engine::ScrollView* ScrollView() const { return scrollView.Get(); }

private:
    void OnItemUpdated(int itemId, int count);
    UIUpgradeAbstractPanel* PanelAt(int index) const;
    void SelectNeighbour(int index);

    Ref<RectTransform> safeAreaRectTransform, backgroundPanelRectTransform;
    Ref<Button> backButton;
    Ref<SceneObject> panelUITemplate, panelsContainer;
    Ref<Engine::ScrollView> scrollView;
    Ref<UIGamepadButton> gamepadCloseButton;
    BOOST_DESCRIBE_CLASS(UIUpgradesPage, (UIPage), (), (),
                         (safeAreaRectTransform, backgroundPanelRectTransform, backButton, panelUITemplate,
                          panelsContainer, scrollView))
};

}
