#pragma once

#include "backend/common/Guarded.h"
#include "engine/core/Files.h"
#include "services/common/JsonRecords.h"

#include <vector>

/// A list of records in the persistent folder. Failures are logged.
namespace GameCore::ProgressFile {

/// Empty when the file is missing or unreadable.
template <class Entry>
std::vector<Entry> Load(std::string_view name) try {
    std::vector<Entry> entries;
    if (const auto text = Engine::Files::Read(Engine::Files::persistentFolder() / name))
        JsonRecords::Read(Engine::ParseJson(*text, name), entries);
    return entries;
} catch (const std::exception& error) {
    Engine::LogWarning(std::string("Failed to load data: ") + error.what());
    return {};
}

template <class Entry>
void Save(std::string_view name, const std::vector<Entry>& entries) {
    Guarded("Saving revenue", [&] {
        Engine::Files::Replace(Engine::Files::persistentFolder() / name, JsonRecords::Encode(entries));
    });
}

} // namespace GameCore::ProgressFile
