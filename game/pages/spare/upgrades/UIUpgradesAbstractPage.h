#pragma once

#include "game/pages/spare/upgrades/UIUpgradesPage.h"

namespace Tolvane {

using namespace Engine;

// Base of a page of upgrades with one panel for each entry, such as a weapon:
//
//     class UIWeaponPage : public UIUpgradesAbstractPage<WeaponPanelUI, WeaponData>
template <class Panel, class Entry>
class UIUpgradesAbstractPage : public UIUpgradesPage {
public:
    virtual Panel* GetPanel(const Entry& entry) const = 0;

protected:
    // Empty when the template has no such panel.
    Panel* AddNewPanel() {
        SceneObject* object = AddPanelObject();
        Panel* panel = object ? object->GetComponent<Panel>() : nullptr;
        if (panel) itemPanels.push_back(panel);
        return panel;
    }
    BOOST_DESCRIBE_CLASS(UIUpgradesAbstractPage, (UIUpgradesPage), (), (), ())
};

}
