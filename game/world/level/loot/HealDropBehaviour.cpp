/*
 * Makes a heart pickable only for a character below full health, and heals the hero by its amount.
 */
#include "game/world/level/loot/HealDropBehaviour.h"

#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"

namespace Tolvane {

ENGINE_COMPONENT(HealDropBehaviour)

bool HealDropBehaviour::IsPickable(const CharacterBehaviour* character) const {
    return character && !character->FullHealth();
}

// Heals whoever GetBehaviour returns, not the character that IsPickable was asked about; without a
// hero nothing happens.
void HealDropBehaviour::ApplyReward(bool) {
    if (CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour()) hero->Heal(DropAmount());
}

}
