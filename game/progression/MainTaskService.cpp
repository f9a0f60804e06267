/*
 * Takes reports of what the player does without acting on them.
 */
#include "game/progression/MainTaskService.h"

namespace Tolvane {

void MainTaskService::Report(MainTaskEventType, int, int) {}

}
