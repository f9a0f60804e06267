#pragma once

#include "engine/scene/SceneObject.h"

namespace Tolvane {

using namespace Engine;

// Rows and lists whose template holds one child: stars, cards.
class RepeatedChild {
public:
    // Shows that many and hides the rest. Missing ones become copies of the first; none is ever destroyed.
    static void Show(SceneObject& parent, int count) {
        while (parent.ChildCount() < count) Clone(parent.Child(0), &parent);
        for (int i = 0; i < parent.ChildCount(); ++i) parent.Child(i).SetActive(i < count);
    }
};

}
