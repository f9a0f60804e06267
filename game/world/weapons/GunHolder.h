#pragma once

#include <vector>

#include "game/rules/characters/CharacterData.h"

namespace Tolvane {

using namespace Engine;

// Where the hands take a gun, for any character and for those who are built differently.
class GunHolder {
public:
    struct HolderData {
        Ref<SceneObject> LeftHandHolder, RightHandHolder;  // guns for one hand have no left one
        BOOST_DESCRIBE_CLASS(HolderData, (), (LeftHandHolder, RightHandHolder), (), ())
    };
    struct CharacterHolderData : HolderData {
        Ref<CharacterData> character;
        BOOST_DESCRIBE_CLASS(CharacterHolderData, (HolderData), (character), (), ())
    };

    const HolderData& DefaultHolderData() const { return defaultHolderData; }
    const HolderData& GetHolderData(const CharacterData* character) const;

private:
    HolderData defaultHolderData;
    std::vector<CharacterHolderData> holderDataOverrides;
    BOOST_DESCRIBE_CLASS(GunHolder, (), (), (), (defaultHolderData, holderDataOverrides))
};

}
