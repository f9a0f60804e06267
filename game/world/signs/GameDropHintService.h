#pragma once

#include <string_view>

#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// The lines at the left edge that tell what was just picked up. The newest pushes the others up; more of the same
// within a second is added to the line that is there.
class GameDropHintService {
public:
    // Whoever shows the level's page says where the lines go and what one looks like: a template with a label
    // "TipsText".
    static void Bind(SceneObject* lineTemplate, RectTransform* host, float stackStep = 58, int maxVisible = 4,
                     float stackBaseY = 560, float stackLeftX = 20);
    static void ShowObtainedItem(int itemId, int amount);
    static void ShowObtainedName(std::string_view name, int amount);
    static void Clear();
};

}
