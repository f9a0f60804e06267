#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Asset.h"

namespace Engine {

// How letters are dressed: their outline, shadow and spacing. content/settings/Fonts.xml lists the styles by name.
// All lengths are parts of the font size.
class TextStyle final : public Asset {
};

}
