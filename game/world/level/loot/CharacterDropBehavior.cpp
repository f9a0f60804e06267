/*
 * Swaps the hero's model and stats for those of the dropped character, both looked up by the
 * drop's Level; without a hero or a character it does nothing.
 */
#include "game/world/level/loot/CharacterDropBehavior.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/characters/CharacterData.h"
#include "game/world/character/CharacterBehaviour.h"

namespace Tolvane {

ENGINE_COMPONENT(CharacterDropBehavior)

void CharacterDropBehavior::ApplyReward(bool) {
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    const CharacterData* character = DropData().Character.Get();
    if (!hero || !character) return;
    hero->SetGraphics(character->GetStage(DropData().Level).modelTemplate.Get());
    hero->SetStats(character->GetUpgrade(DropData().Level).stats);
}

}
