/*
 * Reads and replaces whole files through POSIX calls, and moves, deletes and makes folders through
 * std::filesystem. Each replacement goes through WriteKeepingOld: the content is written to a
 * second file beside the target, forced to the disk and only then renamed over it. The helpers
 * report failure by their result and leave the reason in errno, which Fail turns into a FileError.
 */
#include "engine/device/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>
#include <utility>

#include "engine/core/Time.h"

namespace Engine {

namespace {

using std::filesystem::path;

[[noreturn]] void Fail(const char* operation, const path& file, const std::error_code& reason) {
    throw FileError(std::string("can't ") + operation + " " + file.string() + ": " + reason.message());
}

// Takes the reason from errno, so no other system call may come between the failure and this one.
[[noreturn]] void Fail(const char* operation, const path& file) {
    Fail(operation, file, std::error_code(errno, std::generic_category()));
}

// Owns one descriptor and closes it on every way out. A copy would close the same number twice.
class OpenFile {
public:
    OpenFile(const path& file, int mode) : number(open(file.c_str(), mode | O_CLOEXEC, 0666)) {}
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() { Close(); }

    explicit operator bool() const { return number >= 0; }
    operator int() const { return number; }
    // The number is given up before closing, so the destructor can't close it again when another
    // thread may already have been given the same one. Nothing open counts as success.
    bool Close() { return number < 0 || close(std::exchange(number, -1)) == 0; }

private:
    int number;
};

bool WriteWhole(const path& file, std::string_view content) {
    OpenFile output(file, O_WRONLY | O_CREAT | O_TRUNC);
    if (!output) return false;
    while (!content.empty()) {
        // The system may take less than it is offered: of 10 bytes it takes 4, and the next round
        // offers the other 6. An interrupted call is simply repeated.
        ssize_t count = write(output, content.data(), content.size());
        if (count < 0 && errno != EINTR) return false;
        if (count > 0) content.remove_prefix(static_cast<std::size_t>(count));
    }
    // Without the fsync the later rename could reach the disk before the content and leave an
    // empty file after a power cut.
    return fsync(output) == 0 && output.Close();
}

bool Rename(const path& from, const path& to) { return rename(from.c_str(), to.c_str()) == 0; }

// There may be nothing yet that could be kept.
bool KeepOld(const path& file, const path& oldName) {
    return oldName.empty() || Rename(file, oldName) || errno == ENOENT;
}

// A new name in a folder is only safe when the folder itself is on the disk.
void SyncFolder(const path& folder) {
    if (OpenFile opened(folder, O_RDONLY | O_DIRECTORY); opened) fsync(opened);
}

}

std::optional<std::string> Files::Read(const path& file) {
    OpenFile input(file, O_RDONLY);
    if (!input) {
        // ENOTDIR means that a part of the path is itself a file, so nothing can lie below it.
        if (errno == ENOENT || errno == ENOTDIR) return std::nullopt;
        Fail("read", file);
    }
    std::string content;
    char part[65536];
    // Zero is the end of the file and ends the loop; -1 enters it, to be repeated after an
    // interruption or reported.
    while (ssize_t count = read(input, part, sizeof part)) {
        if (count > 0) content.append(part, static_cast<std::size_t>(count));
        else if (errno != EINTR) Fail("read", file);
    }
    return content;
}

void Files::Write(const path& file, std::string_view content) { WriteKeepingOld(file, content, {}); }

void Files::WriteKeepingOld(const path& file, std::string_view content, const path& oldName) {
    if (file.has_parent_path()) MakeFolder(file.parent_path());
    // It lies beside the target because a rename replaces a file in one step only within one file
    // system.
    path unfinished = file;
    unfinished += ".tmp";
    // The order matters: the old file isn't touched before the new one is complete on the disk,
    // and the first step that fails stops the rest.
    if (!WriteWhole(unfinished, content) || !KeepOld(file, oldName) || !Rename(unfinished, file)) {
        // unlink may set errno itself and hide the real reason.
        int reason = errno;
        unlink(unfinished.c_str());
        errno = reason;
        Fail("write", file);
    }
    SyncFolder(file.has_parent_path() ? file.parent_path() : ".");
}

bool Files::Exists(const path& path) {
    std::error_code error;
    return std::filesystem::exists(path, error);
}

void Files::Copy(const path& from, const path& to) {
    std::optional<std::string> content = Read(from);
    // For Read a missing file is an ordinary answer, for a copy it is an error.
    if (!content) Fail("copy", from, std::make_error_code(std::errc::no_such_file_or_directory));
    Write(to, *content);
}

void Files::Move(const path& from, const path& to) {
    std::error_code error;
    if (to.has_parent_path()) MakeFolder(to.parent_path());
    // Replaces a file that is there already. Between two file systems a rename fails, and that is
    // thrown.
    std::filesystem::rename(from, to, error);
    if (error) Fail("move", from, error);
}

// With the word "unreadable" at second 5000, "a.json" becomes "a.json.unreadable.5000", and
// another one in the same second "a.json.unreadable.5000+".
path Files::SetAside(const path& file, const std::string& word) {
    path aside = file.string() + "." + word + "." + std::to_string(Clock::UnixSeconds());
    while (Exists(aside)) aside += "+";
    Move(file, aside);
    return aside;
}

void Files::Delete(const path& path) {
    std::error_code error;
    std::filesystem::remove_all(path, error);
    if (error) Fail("delete", path, error);
}

void Files::MakeFolder(const path& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) Fail("make the folder", folder, error);
}

}
