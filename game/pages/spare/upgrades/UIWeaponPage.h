#pragma once

#include "game/pages/spare/upgrades/UIUpgradesAbstractPage.h"
#include "game/pages/spare/upgrades/WeaponPanelUI.h"

namespace Tolvane {

using UIWeaponPageBase = UIUpgradesAbstractPage<WeaponPanelUI, WeaponData>;

// Every regular weapon of the roster, a card for each.
class UIWeaponPage : public UIWeaponPageBase {
public:
    void Init() override;
    void EnableGamepadButtonTag() override;
    void HidePage(const std::function<void()>& onFinish) override;
    int SelectedIndex() const override;
    WeaponPanelUI* GetPanel(const WeaponData& weapon) const override;

    bool IsAnyActionAvailable() const;  // some weapon can be upgraded

private:
    void UpdateUI();
    BOOST_DESCRIBE_CLASS(UIWeaponPage, (UIWeaponPageBase), (), (), ())
};

}
