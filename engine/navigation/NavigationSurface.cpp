/*
 * Bakes the mesh below its own object and makes itself the surface that Navigation uses.
 */
#include "engine/navigation/NavigationSurface.h"

#include "engine/core/Log.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationBaker.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(NavigationSurface)

NavigationSurface::NavigationSurface() = default;
NavigationSurface::~NavigationSurface() = default;

void NavigationSurface::Bake() {
    Navigation::surface = this;
    // The old mesh goes even when nothing new comes back, so the mesh may be null afterwards.
    mesh = NavigationBaker::Bake(Object());
    if (!mesh) Log::Warning("[Navigation] below \"{}\" there is nothing to walk on", Object().Name());
}

}
