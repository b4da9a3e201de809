#pragma once

#include "engine/core/Files.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

namespace Engine {

/// An empty folder, which is the persistent one for as long as this lives.
class TemporaryFolder {
public:
    TemporaryFolder() {
        std::string name = std::filesystem::temp_directory_path() / "test-XXXXXX";
        if (!::mkdtemp(name.data())) throw std::runtime_error("Can't make a temporary folder");
        path = name;
        Files::persistentFolder(path);
    }
    ~TemporaryFolder() {
        Files::persistentFolder({});
        std::filesystem::remove_all(path);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    std::filesystem::path path;
};

} // namespace Engine
