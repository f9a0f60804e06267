#pragma once

#include "engine/ui/Button.h"
#include "game/interface/framework/PopUpPanel.h"
#include "game/interface/framework/UIPage.h"

namespace Tolvane {

using namespace Engine;

// Marks an element of the settings that holds several others, such as a row of links.
class SettingsElementsGroup : public Component {
public:
    bool IsGroupActive() const;  // when one of them is
    BOOST_DESCRIBE_CLASS(SettingsElementsGroup, (Component), (), (), ())
};

// Settings as a page of their own, for menus without a panel for them. The panel is as high as what it holds; the
// content's own height is the room around that.
class UISettings : public UIPage {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override { popUp->CloseAtOnce(); }
    int SortingOrder() const override { return 200; }

private:
    void FitPanel();
    void OnCloseButtonClicked();

    Ref<PopUpPanel> popUp;
    Ref<Button> background, closeButton;
    Ref<RectTransform> panelRectTransform, contentRectTransform;
    BOOST_DESCRIBE_CLASS(UISettings, (UIPage), (), (),
                         (popUp, background, closeButton, panelRectTransform, contentRectTransform))
};

// Opens that page.
class SettingsPanelButton : public Component {
public:
    void OnCreated() override;
    BOOST_DESCRIBE_CLASS(SettingsPanelButton, (Component), (), (), ())
};

}
