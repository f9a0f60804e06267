/*
 * Holds what the program knows about its surroundings in file-level variables: the identifier, two
 * folders and the descriptor that locks the data folder. SetIdentity fills them and must run
 * first: ClaimDataFolder locks the folder it has set, and Id goes through settings that lie in it.
 * Language, region and system description are asked of the system at each call and not kept.
 * DeliverMessages hands out the reports of finished writes, then the waiting messages.
 */
#include "engine/device/Device.h"

#include <SDL2/SDL.h>
#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <utility>

#include "engine/core/Crypto.h"
#include "engine/core/Log.h"
#include "engine/device/BackgroundWriter.h"
#include "engine/device/Files.h"
#include "engine/device/Java.h"
#include "engine/device/Messages.h"
#include "engine/device/StoredSettings.h"

namespace Engine {

namespace {

std::string identifier;
std::filesystem::path dataFolder, applicationDataFolder;
int openDataFolder = -1;

// Needs the identifier, from which SDL builds the path. The text SDL returns belongs to the
// caller, so it is freed here once the path has copied it.
std::filesystem::path SystemDataFolder() {
    std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetPrefPath("", identifier.c_str()), SDL_free);
    if (folder) return folder.get();
    Log::Error("[Device] the system has no place for saves, they go to the working folder: {}", SDL_GetError());
    return std::filesystem::absolute("data");
}

std::filesystem::path SystemSettingsFolder() {
    // A relative path is passed over, as the XDG rules ask, and .config in the home folder is
    // taken.
    if (const char* folder = std::getenv("XDG_CONFIG_HOME"); folder && *folder == '/') return folder;
    const char* home = std::getenv("HOME");
    return home ? std::filesystem::path(home) / ".config" : std::filesystem::path();
}

struct Locale {
    std::string language = "en", region;
};

// What the player put first in the system's settings.
Locale PreferredLocale() {
    std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    // SDL ends the list with an entry without a language, so an empty list is caught here too and
    // gives "en" without a region.
    if (!locales || !locales->language) return {};
    return {locales->language, locales->country ? locales->country : ""};
}

}

const std::string& Device::PackageIdentifier() { return identifier; }
const std::filesystem::path& Device::DataFolder() { return dataFolder; }
const std::filesystem::path& Device::ApplicationDataFolder() { return applicationDataFolder; }

std::string Device::Id() {
    std::string id = StoredSettings::Text("device.id");
    if (!id.empty()) return id;
    // Sixteen bytes become 32 hex digits. Without the cast a byte like 0xff could count as
    // negative and come out as "-1" in place of "ff".
    for (char byte : Crypto::RandomBytes(16)) id += fmt::format("{:02x}", static_cast<unsigned char>(byte));
    StoredSettings::Set("device.id", id);
    // Not left to the next regular write: a crash before it would give the device another id at
    // the next start.
    StoredSettings::WriteNow();
    return id;
}

std::string Device::Language() { return PreferredLocale().language; }
std::string Device::Region() { return PreferredLocale().region; }

std::string Device::SystemDescription() {
    utsname system;
    if (uname(&system) != 0) return SDL_GetPlatform();
    return fmt::format("{} {} ({})", SDL_GetPlatform(), system.release, system.machine);
}

void Device::TapLightly() {
    try {
        Java::Call("tapLightly");
    } catch (const JavaError&) {
        // Most devices can't, and nobody misses it.
    }
}

bool Device::OpenAddress(const std::string& address) {
    if (!address.starts_with("https://") && !address.starts_with("http://")) {
        Log::Warning("[Device] \"{}\" is no web address", address);
        return false;
    }
    if (SDL_OpenURL(address.c_str()) == 0) return true;
    Log::Warning("[Device] no browser for {}: {}", address, SDL_GetError());
    return false;
}

void Device::DeliverMessages() {
    BackgroundWriter::DeliverReports();
    Messages::Deliver();
}

void Device::SetIdentity(std::string packageIdentifier, std::filesystem::path data,
                         std::filesystem::path applicationData) {
    identifier = std::move(packageIdentifier);
    // The identifier has to be set by now, since both system folders are built from it.
    dataFolder = data.empty() ? SystemDataFolder() : std::move(data);
    applicationDataFolder = applicationData.empty() ? SystemSettingsFolder() / identifier : std::move(applicationData);
    try {
        Files::MakeFolder(dataFolder);
    } catch (const FileError& error) {
        Log::Error("[Device] nothing can be saved: {}", error.what());
    }
}

// The system keeps the lock only as long as this process lives, however it ends. Where folders can't be locked, the
// game is played without.
void Device::ClaimDataFolder() {
    // A lock belongs to the opened descriptor, not to the process: a second claim would be refused
    // by our own first one.
    LeaveDataFolder();
    // Closed on exec, or a program started from here could hold the lock after the game has ended.
    openDataFolder = open(dataFolder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (openDataFolder >= 0 && flock(openDataFolder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        throw std::runtime_error("it is running already, with the saves in " + dataFolder.string());
}

void Device::LeaveDataFolder() {
    // The lock goes with the descriptor, and the -1 makes a second call do nothing.
    if (openDataFolder >= 0) close(std::exchange(openDataFolder, -1));
}

}
