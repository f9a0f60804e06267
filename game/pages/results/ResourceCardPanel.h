#pragma once

#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// "+12" beside the picture of what a run has brought.
class ResourceCardPanel : public Component {
public:
    void Init(int amount);

private:
    Ref<Label> countText;
    BOOST_DESCRIBE_CLASS(ResourceCardPanel, (Component), (), (), (countText))
};

}
