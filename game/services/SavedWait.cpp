/*
 * Cuts a saved end back to what the present clock allows, and asks for a save only when that
 * changed it.
 */
#include "game/services/SavedWait.h"

#include <algorithm>
#include <utility>

#include "game/services/SaveController.h"

namespace Tolvane {

std::int64_t SavedWait::Left(std::int64_t& end, std::int64_t whole, std::int64_t now) {
    // With whole 60 and now 500, an end of 1000 becomes 560 and an end of 480 becomes 0.
    std::int64_t mended = end > now ? std::min(end, now + whole) : 0;
    if (std::exchange(end, mended) != mended) SaveController::MarkAsSaveIsRequired();
    return mended > 0 ? mended - now : 0;
}

}
