#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

/// The application's own files. A std::string holds text and bytes alike. What fails throws a
/// std::runtime_error that names the file.
namespace Engine::Files {

/// The folder of all that outlives the program. The application sets it at its start; it is made if it
/// doesn't exist.
const std::filesystem::path& persistentFolder();
void persistentFolder(std::filesystem::path v);

/// None when there is no such file.
std::optional<std::string> Read(const std::filesystem::path& file);
/// Adds to the end of a file, which only its user may read if this makes it.
void Append(const std::filesystem::path& file, std::string_view content);
/// Makes a file anew, which only its user may read. A crash leaves the old content or the new one, whole.
void Replace(const std::filesystem::path& file, std::string_view content);

} // namespace Engine::Files
