#pragma once

#include <boost/describe/enum.hpp>

namespace Tolvane {

// In the order of the engine's gamepad buttons.
enum class GamepadButtonType { A, B, X, Y, Start, DLeft, DRight, DUp, DDown, RB, LB, L3, R3, RT, LT, Select };
BOOST_DESCRIBE_ENUM(GamepadButtonType, A, B, X, Y, Start, DLeft, DRight, DUp, DDown, RB, LB, L3, R3, RT, LT, Select)

}
