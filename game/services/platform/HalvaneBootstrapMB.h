#pragma once

#include "engine/scene/Component.h"
#include "game/services/platform/HalvaneSdkConfig.h"

namespace Tolvane {

using namespace Engine;

// Starts the publisher's platform with the scene it lies in, for games and test scenes without a login page.
class HalvaneBootstrapMB : public Component {
public:
    void OnCreated() override;

private:
    Ref<HalvaneSdkConfig> config;
    std::string resourcesConfigName = "HalvaneSdkConfig";  // when there is no other
    BOOST_DESCRIBE_CLASS(HalvaneBootstrapMB, (Component), (), (), (config, resourcesConfigName))
};

}
