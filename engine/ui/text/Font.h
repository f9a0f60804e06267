#pragma once

#include "engine/scene/Asset.h"

namespace Engine {

// Letters to write with. content/settings/Fonts.xml lists the fonts by name and says which files they come from.
class Font final : public Asset {
};

}
