#include "engine/device/Device.h"

#include "engine/core/Log.h"
#include "engine/device/BackgroundWriter.h"

namespace Engine {

namespace {

std::string identifier;
std::filesystem::path folder;

}

const std::string& Device::PackageIdentifier() { return identifier; }
const std::filesystem::path& Device::DataFolder() { return folder; }
void Device::DeliverMessages() { BackgroundWriter::DeliverReports(); }

void Device::SetIdentity(std::string packageIdentifier, std::filesystem::path dataFolder) {
    identifier = std::move(packageIdentifier);
    folder = std::move(dataFolder);
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) Log::Error("[Device] no data folder {}: {}", folder.string(), error.message());
}

}
