/*
 * Decides frame by frame how visible the hint is. isFirstLevel says whether it may show at all,
 * isWanted whether it should be seen now, and the alpha follows. Times are unscaled, so slowing
 * the game doesn't slow the fade.
 */
#include "game/guides/LoopTipsNewbieLevelVisibility.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(LoopTipsNewbieLevelVisibility)

namespace {

bool PlaysFirstLevel() {
    // Both indices count from 0, and a tower run is excluded whatever they say.
    return LevelController::IsGameplayActive() && !TrialLevelFlowService::IsTowerRun() &&
           ActiveRoom::CurrentWorldIndex() == 0 && ActiveRoom::CurrentLevelIndex() == 0;
}

}

void LoopTipsNewbieLevelVisibility::OnCreated() {
    canvasGroup = GetComponent<CanvasGroup>();
    canvasGroup->SetAlpha(0);
}

void LoopTipsNewbieLevelVisibility::OnFrame() {
    // Comparing with the frame before catches entering and leaving just once each.
    bool wasFirstLevel = std::exchange(isFirstLevel, PlaysFirstLevel());
    if (!isFirstLevel) {
        if (wasFirstLevel) canvasGroup->SetAlpha(0);
        return;
    }
    if (!wasFirstLevel) {
        isWanted = true;
        canvasGroup->SetAlpha(1);
    }
    if (CharacterBehaviour::IsPlayerMoving()) {
        isWanted = false;
        // A shown hint is turned off only here, so each wait begins at zero.
        idleSeconds = 0;
    } else if (!isWanted) {
        idleSeconds += Time::UnscaledDelta();
        isWanted = idleSeconds >= reshowAfterIdleSeconds;
    }
    // With 0.35 seconds to fade, a frame of 0.07 moves the alpha by 0.2.
    float step = Time::UnscaledDelta() / fadeDuration;
    canvasGroup->SetAlpha(MoveTowards(canvasGroup->Alpha(), isWanted ? 1 : 0, step));
}

}
