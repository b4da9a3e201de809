/*
 * Holds an exclusive flock on a file named "lock" in the data folder for as long as the object
 * lives.
 */
#include "programs/vexmarrow/FolderLock.h"

#include <cerrno>
#include <fcntl.h>
#include <stdexcept>
#include <sys/file.h>
#include <system_error>
#include <unistd.h>

namespace Vexmarrow {
namespace {

int OpenLockFile(const std::filesystem::path& folder) {
    const std::string failure = "Can't write to the data folder " + folder.string();
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) throw std::system_error(error, failure);

    // An existing lock file could be opened even in a folder that takes no new files, hence the
    // separate check. Both calls leave their cause in errno. O_CLOEXEC keeps programs started
    // later from holding the lock on.
    const bool isWritable = ::access(folder.c_str(), W_OK) == 0;
    const int file = isWritable ? ::open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600) : -1;
    if (file < 0) throw std::system_error(errno, std::generic_category(), failure);
    return file;
}

} // namespace

FolderLock::FolderLock(const std::filesystem::path& folder) : file(OpenLockFile(folder)) {
    // LOCK_NB fails at once instead of waiting for the other holder. The destructor doesn't run
    // after a throwing constructor, so the file is closed by hand.
    if (::flock(file, LOCK_EX | LOCK_NB) == 0) return;
    ::close(file);
    throw std::runtime_error("The game is already running on the data folder " + folder.string());
}

FolderLock::~FolderLock() { ::close(file); }

} // namespace Vexmarrow
