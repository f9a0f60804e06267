/*
 * Puts together what the engine needs to run the game: title, icon, scenes and the functions to
 * call at process start and around the first scene. The content is checked before those functions
 * are registered, so missing or damaged files end in an exception and not in a half-started game.
 */
#include "game/flow/Startup.h"

#include <stdexcept>

#include "engine/scene/ContentCheck.h"
#include "engine/scene/Resources.h"
#include "game/pages/console/UIGM.h"
#include "game/pages/login/PlatformStandIn.h"
#include "game/rules/progression/BossSupplyService.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/DeviceSettings.h"
#include "game/services/SaveCrypto.h"
#include "game/services/platform/HalvaneAds.h"
#include "game/services/platform/HalvaneBridge.h"
#include "game/services/platform/HalvaneTrack.h"

namespace Tolvane {

using namespace Engine;

ApplicationSettings GameApplication(const std::filesystem::path& contentFolder) {
    // Comes first, because the build settings below are loaded from this folder.
    Resources::SetFolder(contentFolder);
    ApplicationSettings settings;
    settings.title = "Lantern Post";
    settings.icon = "icon.png";
    settings.contentFolder = contentFolder;
    auto* build = Resources::Load<BuildSettings>("Build");
    if (!build) throw std::runtime_error("the game's files are not in " + absolute(contentFolder).string());
    // An empty text means no damage was found; any other becomes the exception's message.
    if (std::string damage = FindDamagedContent(contentFolder); !damage.empty()) throw std::runtime_error(damage);
    settings.packageIdentifier = build->packageIdentifier;
    settings.scenes = {"Init", "Game", "Menu"};
    settings.atProcessStart = {&PlatformStandIn::Install, &HalvaneAds::Reset, [] { HalvaneBridge::EnsureExists(); },
                               &BossSupplyService::ForgetNextVisit};
    // Code "12" is looked up as "text_error_12", at the moment of the error and not now.
    HalvaneBridge::DescribeErrorCode = [](const std::string& code) { return LanguageTable::Get("text_error_" + code); };
    settings.beforeFirstScene = {&SaveCrypto::Init, &GraphicsQualitySettings::Initialize,
                                 &HalvaneTrack::AutoHookToProfileManager};
    settings.afterFirstScene = {&UIGMHotkey::EnsureListenerExists};
    return settings;
}

}
