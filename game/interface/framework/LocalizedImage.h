#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Sprite.h"

namespace Tolvane {

// Shows another picture to players who read Chinese.
class LocalizedImage : public Engine::Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Apply();

    Engine::Ref<Engine::Sprite> chineseSprite;
    Engine::Ref<Engine::Sprite> usualSprite;
    BOOST_DESCRIBE_CLASS(LocalizedImage, (Engine::Component), (), (), (chineseSprite))
};

}
