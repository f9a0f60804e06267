#pragma once

#include <filesystem>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace Engine {

// Something is there but can't be read, or could not be written. The message names the file and the reason.
class FileError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Whole files, text and bytes alike. What fails throws FileError. Every operation may run on any thread.
class Files {
public:
    // Empty when there is no such file.
    static std::optional<std::string> Read(const std::filesystem::path& file);
    // Puts the new content in place of the old at once, when it is safely on the disk. Whatever happens in between,
    // even a power cut, one of the two is there whole. Missing folders are made.
    static void Write(const std::filesystem::path& file, std::string_view content);
    // The old content stays under another name. Should something come in between, one of the two names has it whole.
    static void WriteKeepingOld(const std::filesystem::path& file, std::string_view content,
                                const std::filesystem::path& oldName);

    static bool Exists(const std::filesystem::path& path);
    // In place of what is there.
    static void Copy(const std::filesystem::path& from, const std::filesystem::path& to);
    static void Move(const std::filesystem::path& from, const std::filesystem::path& to);
    // Keeps a file that can't be read out of the way of the next one, under the new name that is returned: its own, the
    // word, and the time.
    static std::filesystem::path SetAside(const std::filesystem::path& file, const std::string& word);
    // A folder goes with everything in it. Harmless when there is nothing.
    static void Delete(const std::filesystem::path& path);
    static void MakeFolder(const std::filesystem::path& folder);
};

}
