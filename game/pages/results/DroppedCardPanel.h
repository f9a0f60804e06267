#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

class WeaponData;

// A weapon that a run has brought, with a button that puts it into the hero's hands.
class DroppedCardPanel : public Engine::Component {
public:
    void Init(WeaponData& newWeapon);

    void OnCreated() override;

private:
    void OnEquipButtonClicked();

    Engine::Ref<Engine::Image> weaponBackgroundImage, weaponIconImage;
    Engine::Ref<Engine::Label> weaponNameText, levelCountText;
    Engine::Ref<Engine::Button> equipButton;
    Engine::Ref<WeaponData> weapon;
    BOOST_DESCRIBE_CLASS(DroppedCardPanel, (Engine::Component), (), (),
                         (weaponBackgroundImage, weaponIconImage, weaponNameText, levelCountText, equipButton))
};

}
