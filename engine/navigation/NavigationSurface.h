#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

class NavigationMesh;

// What agents walk on. It belongs on the level's object and is made from the solid colliders at and below it: "Ground"
// gives the surface, "Obstacle" cuts holes into it, everything else is overlooked. There is one at a time.
class NavigationSurface final : public Component {
public:
    NavigationSurface();
    ~NavigationSurface() override;

    // The new surface is ready when the call returns.
    void Bake();

private:
    friend class Navigation;
    std::unique_ptr<NavigationMesh> mesh;
    BOOST_DESCRIBE_CLASS(NavigationSurface, (Component), (), (), ())
};

}
