#pragma once

#include "engine/ui/text/Label.h"

namespace Tolvane {

// "+12" beside the picture of what a run has brought.
class ResourceCardPanel : public Engine::Component {
public:
    void Init(int amount);

private:
    Engine::Ref<Engine::Label> countText;
    BOOST_DESCRIBE_CLASS(ResourceCardPanel, (Engine::Component), (), (), (countText))
};

}
