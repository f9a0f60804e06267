/*
 * Reports a constant power of 1 and passes each difficulty update straight on to the listeners of
 * BalanceUpdated.
 */
#include "game/level/BalanceController.h"

namespace Tolvane {

ENGINE_SETTINGS(BalanceDatabase)

void BalanceController::Init(BalanceDatabase*) {}
void BalanceController::OnDestroyed() {}
int BalanceController::CurrentGeneralPower() { return 1; }
void BalanceController::UpdateDifficulty(bool highlight) { BalanceUpdated.Raise(highlight); }

}
