/*
 * Puts Maple into a test's scene and gives the test her controls. AddMaple comes first, since
 * SteerByThumb takes the walking and aiming settings from the graphics that it sets.
 */
#pragma once

#include "engine/scene/Resources.h"
#include "game/interface/input/Control.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/CharacterControllerMVC.h"
#include "tests/game/Thumb.h"

namespace Tolvane {

using namespace Engine;

// Maple as she is, for an engine with the game's own content. She does nothing before Activate.
inline CharacterBehaviour& AddMaple() {
    CharacterBehaviour& hero = *Clone(*Resources::LoadTemplate("Player")).GetComponent<CharacterBehaviour>();
    hero.SetStats({.health = 200});
    hero.Init();
    hero.SetGraphics(Resources::LoadTemplate("Characters/Maple"));
    return hero;
}

inline Thumb& SteerByThumb(CharacterBehaviour& hero) {
    const BaseCharacterGraphics& body = *hero.Graphics();
    hero.Object().AddComponent<CharacterControllerMVC>().Init(&hero, body.WalkingSettings(), body.AimingSettings(),
                                                              false);
    // The thumb sits on a scene object of its own, so the returned reference is good only while
    // that object lives.
    Thumb& thumb = SceneObject::Create("Thumb").AddComponent<Thumb>();
    Control::SetControl(&thumb);
    return thumb;
}

}
