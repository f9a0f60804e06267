#pragma once

#include <boost/describe/enum.hpp>

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

class BaseEnemyBehavior;

// On a weapon that no bone carries: keeps it in the hands of its enemy. The anchors lie in the weapon, where he holds
// it.
class WeaponRigBehavior : public Component {
public:
    enum class WeaponRigType { OneHanded, TwoHanded };
    enum class PrimaryHandType { Left, Right };
    BOOST_DESCRIBE_NESTED_ENUM(WeaponRigType, OneHanded, TwoHanded)
    BOOST_DESCRIBE_NESTED_ENUM(PrimaryHandType, Left, Right)

    void Init(const BaseEnemyBehavior& enemy);
    bool NeedsOffHand() const { return rigType == WeaponRigType::TwoHanded; }

    void OnAfterFrame() override;

private:
    void HoldInOneHand();
    void HoldInTwoHands();

    WeaponRigType rigType = WeaponRigType::OneHanded;
    PrimaryHandType primaryHandType = PrimaryHandType::Right;
    Ref<SceneObject> primaryHandAnchor, offHandAnchor;
    bool stickToPrimaryHand = false;  // with two hands: lies in the first, the other one only turns it

    Ref<SceneObject> primaryHandBone, offHandBone;
    BOOST_DESCRIBE_CLASS(WeaponRigBehavior, (Component), (), (),
                         (rigType, primaryHandType, primaryHandAnchor, offHandAnchor, stickToPrimaryHand))
};

}
