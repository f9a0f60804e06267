#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace Engine {

// Writes files while the game goes on, one after the other, on a thread of its own.
//
// A job makes the text of a file. It runs on that thread, so it must hold copies of everything it needs. When a newer
// job for the same file comes before it was begun, only the newer one is carried out: an old state never lands last.
class BackgroundWriter {
public:
    using Job = std::function<std::string()>;
    // Told on the main thread, at the start of a frame. The error is empty when the file is safely written. Without a
    // report an error goes to the log.
    using Report = std::function<void(const std::string& error)>;

    static void Write(const std::filesystem::path& file, Job makeText, Report report = {});
    static void WriteKeepingOld(const std::filesystem::path& file, Job makeText, const std::filesystem::path& oldName,
                                Report report);

    // Waits until everything is on the disk and gives the reports. Before a file that was written here is read,
    // deleted or written by other means.
    static void Finish();

private:
    friend class Device;
    static void DeliverReports();
};

}
