#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

class WeaponData;

// A weapon that a run has brought, with a button that puts it into the hero's hands.
class DroppedCardPanel : public Component {
public:
    void Init(WeaponData& newWeapon);

    void OnCreated() override;

private:
    void OnEquipButtonClicked();

    Ref<Image> weaponBackgroundImage, weaponIconImage;
    Ref<Label> weaponNameText, levelCountText;
    Ref<Button> equipButton;
    Ref<WeaponData> weapon;
    BOOST_DESCRIBE_CLASS(DroppedCardPanel, (Component), (), (),
                         (weaponBackgroundImage, weaponIconImage, weaponNameText, levelCountText, equipButton))
};

}
