#pragma once

#include "engine/core/Resources.h"
#include "engine/core/TemporaryFolder.h"

#include <filesystem>
#include <string_view>

namespace Engine {

/// An empty folder, which holds the resources for as long as this lives.
class TemporaryResources {
public:
    TemporaryResources() { Resources::folder(folder.path); }
    ~TemporaryResources() { Resources::folder(previous); }

    void Write(const std::filesystem::path& file, std::string_view content) const {
        std::filesystem::create_directories((folder.path / file).parent_path());
        Files::Replace(folder.path / file, content);
    }

private:
    std::filesystem::path previous = Resources::folder();
    TemporaryFolder folder;
};

} // namespace Engine
