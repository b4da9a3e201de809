#pragma once

#include <filesystem>

namespace Vexmarrow {

/// Keeps other instances of the game out of a data folder. The system releases it if the process dies.
class FolderLock {
public:
    /// Creates the folder. Throws a std::runtime_error if it can't be written or is in use.
    explicit FolderLock(const std::filesystem::path& folder);
    ~FolderLock();

    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

private:
    int file;
};

} // namespace Vexmarrow
