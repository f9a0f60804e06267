/*
 * Declares an image component that picks one of two sprites by language.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Sprite.h"

namespace Tolvane {

using namespace Engine;

// Shows another picture to players who read Chinese.
class LocalizedImage : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Apply();

    Ref<Sprite> chineseSprite;
    // Taken from the Image in OnCreated, so it is not among the described members below.
    Ref<Sprite> usualSprite;
    BOOST_DESCRIBE_CLASS(LocalizedImage, (Component), (), (), (chineseSprite))
};

}
