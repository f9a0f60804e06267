#pragma once

#include <filesystem>
#include <string>

namespace Engine {

// The phone or computer the game runs on.
class Device {
public:
    static const std::string& PackageIdentifier();
    static const std::filesystem::path& DataFolder();  // for saves; exists

    // Messages from outside and results of requests, one at a time, on the main thread.
    static void DeliverMessages();

private:
    friend class Application;
    static void SetIdentity(std::string packageIdentifier, std::filesystem::path dataFolder);
};

}
