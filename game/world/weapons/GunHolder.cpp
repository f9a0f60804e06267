/*
 * Returns the first override made for the given character, or the default holders when the
 * character is null or has none.
 */
#include "game/world/weapons/GunHolder.h"

namespace Tolvane {

const GunHolder::HolderData& GunHolder::GetHolderData(const CharacterData* character) const {
    for (const CharacterHolderData& own : holderDataOverrides)
        if (character && own.character == character) return own;
    return defaultHolderData;
}

}
