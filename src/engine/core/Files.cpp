/*
 * Reads, appends to and replaces whole files through POSIX descriptors. Each operation opens an
 * OpenFile, which closes its descriptor on every way out, and passes a failure to Fail, which
 * turns errno into an exception. So no other system call may come between a failure and Fail,
 * unless errno is restored. The persistent folder is separate state that must be set before it is
 * read.
 */
#include "engine/core/Files.h"

#include <cerrno>
#include <fcntl.h>
#include <stdexcept>
#include <system_error>
#include <unistd.h>
#include <utility>

namespace Engine::Files {
namespace {

std::filesystem::path persistent;

[[noreturn]] void Fail(const char* action, const std::filesystem::path& file) {
    // Read errno first, as building the message may change it.
    const std::string reason = std::generic_category().message(errno);
    throw std::runtime_error("Can't " + std::string(action) + " " + file.string() + ": " + reason);
}

/// An open file. A method that returns false leaves the reason in errno.
class OpenFile {
public:
    // The mode matters only when O_CREAT makes a new file. O_CLOEXEC keeps the descriptor from
    // programs that this process executes.
    OpenFile(const std::filesystem::path& file, int flags)
        : descriptor(::open(file.c_str(), flags | O_CLOEXEC, S_IRUSR | S_IWUSR)) {}
    ~OpenFile() {
        if (descriptor >= 0) ::close(descriptor);
    }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    explicit operator bool() const { return descriptor >= 0; }

    bool ReadAll(std::string& content) const {
        char buffer[1 << 14];
        ssize_t count = 0;
        while ((count = ::read(descriptor, buffer, sizeof buffer)) > 0) {
            content.append(buffer, static_cast<std::size_t>(count));
        }
        // `read` gives 0 at the end of the file and -1 on an error.
        return count == 0;
    }

    bool Write(std::string_view content) const {
        while (!content.empty()) {
            // `write` may accept only a part, so the loop goes on with the rest.
            const ssize_t count = ::write(descriptor, content.data(), content.size());
            if (count < 0) return false;
            content.remove_prefix(static_cast<std::size_t>(count));
        }
        return true;
    }

    /// Waits until the content is on the disk.
    bool Sync() const { return ::fsync(descriptor) == 0; }

private:
    const int descriptor;
};

} // namespace

const std::filesystem::path& persistentFolder() {
    if (persistent.empty()) throw std::logic_error("The application hasn't set its persistent folder");
    return persistent;
}

void persistentFolder(std::filesystem::path v) {
    // An empty path unsets the folder. If creation throws, the previous folder stays set.
    if (!v.empty()) std::filesystem::create_directories(v);
    persistent = std::move(v);
}

std::optional<std::string> Read(const std::filesystem::path& file) {
    const OpenFile opened(file, O_RDONLY);
    // Only a missing file gives none; other failures to open throw below, and an empty file gives
    // an empty string.
    if (!opened && errno == ENOENT) return std::nullopt;
    std::string content;
    if (!opened || !opened.ReadAll(content)) Fail("read", file);
    return content;
}

void Append(const std::filesystem::path& file, std::string_view content) {
    const OpenFile opened(file, O_WRONLY | O_APPEND | O_CREAT);
    if (!opened || !opened.Write(content)) Fail("write to", file);
}

void Replace(const std::filesystem::path& file, std::string_view content) {
    std::filesystem::path next = file;
    next += ".new";
    ::unlink(next.c_str()); // a crash may have left one, with any permissions
    // O_EXCL refuses an existing file, so the content goes into a new one with the owner's
    // permissions.
    const OpenFile opened(next, O_WRONLY | O_CREAT | O_EXCL);
    // The sync comes before the rename, so that the final name doesn't refer to content that is
    // still unwritten.
    if (!opened || !opened.Write(content) || !opened.Sync() || ::rename(next.c_str(), file.c_str()) != 0) {
        const int reason = errno;
        ::unlink(next.c_str());
        // `unlink` may have overwritten the reason that Fail reports.
        errno = reason;
        Fail("write", file);
    }
}

} // namespace Engine::Files
