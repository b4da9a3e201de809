#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

/// The application's own files. A std::string holds text and bytes alike. Failures throw a std::runtime_error
/// that names the file.
namespace Engine::Files {

/// The folder for persistent data. The application sets it at start-up; it is created if missing.
const std::filesystem::path& persistentFolder();
void persistentFolder(std::filesystem::path v);

/// Returns none if there is no such file.
std::optional<std::string> Read(const std::filesystem::path& file);
/// Appends to a file. A new file is readable only by its owner.
void Append(const std::filesystem::path& file, std::string_view content);
/// Replaces a file atomically. The new file is readable only by its owner.
void Replace(const std::filesystem::path& file, std::string_view content);

} // namespace Engine::Files
