/*
 * Puts together what the application needs to start: title, content folder, scenes and the
 * functions to call at process start and before the first scene. The folder goes to Resources
 * first, because the build settings are loaded right after.
 */
#include "game/Startup.h"

#include "engine/scene/Resources.h"
#include "game/framework/DeviceSettings.h"
#include "game/framework/SaveCrypto.h"
#include "game/platform/HalvaneBridge.h"
#include "game/platform/HalvaneTrack.h"
#include "game/platform/PlatformStandIn.h"

namespace Tolvane {

Engine::ApplicationSettings GameApplication(const std::filesystem::path& contentFolder) {
    Engine::Resources::SetFolder(contentFolder);
    Engine::ApplicationSettings settings;
    settings.title = "Lantern Post";
    settings.contentFolder = contentFolder;
    // Without build settings the package identifier keeps its default.
    if (auto* build = Engine::Resources::Load<BuildSettings>("Build")) settings.packageIdentifier = build->packageIdentifier;
    settings.scenes = {"Init", "Game"};
    settings.atProcessStart = {&PlatformStandIn::Install, [] { HalvaneBridge::EnsureExists(); }};
    settings.beforeFirstScene = {&SaveCrypto::Init, &GraphicsQualitySettings::Initialize, &HalvaneTrack::AutoHookToProfileManager};
    return settings;
}

}
