#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Lies on a button that takes an advertisement. Its film is seen only by players who must watch it; the others may see
// something else there.
//
//     <AdSign film="Row/Icon; Row/Text" otherwise="Row/Free"/>
class AdSign : public Component {
public:
    void OnEnabled() override;

private:
    std::vector<Ref<SceneObject>> film, otherwise;
    BOOST_DESCRIBE_CLASS(AdSign, (Component), (), (), (film, otherwise))
};

}
