#pragma once

#include <filesystem>
#include <string>

namespace Engine {

// The phone or computer the game runs on.
class Device {
public:
    static const std::string& PackageIdentifier();
    static const std::filesystem::path& DataFolder();             // for saves; exists
    static const std::filesystem::path& ApplicationDataFolder();  // files laid over packaged ones; may not exist

    static std::string Id();        // made by chance at the first start and kept
    static std::string Language();  // "en", "zh"
    static std::string Region();    // "US"; may be empty
    static std::string SystemDescription();

    static void TapLightly();  // felt by the finger, where the device can do that
    // Shows a web page in the browser. Only http and https; false when it could not be opened.
    static bool OpenAddress(const std::string& address);

    // Messages from outside and results of requests, one at a time, on the main thread.
    static void DeliverMessages();

private:
    friend class Application;
    // Empty folders: where the system keeps such files.
    static void SetIdentity(std::string packageIdentifier, std::filesystem::path dataFolder,
                            std::filesystem::path applicationDataFolder);
    // Throws when another game that runs has the data folder: they would write over each other's progress.
    static void ClaimDataFolder();
    static void LeaveDataFolder();
};

}
