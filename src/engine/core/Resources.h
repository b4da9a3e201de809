#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

/// The files that come with the application. A path is written without its extension and in any letter
/// case, such as `config/ai`; it can't leave the folder. Loading returns none if there is no such file.
namespace Engine::Resources {

/// `assets` in the working directory, until the application sets another one.
const std::filesystem::path& folder();
void folder(std::filesystem::path v);

/// The content of the file with an extension such as ".xml".
std::optional<std::string> Load(std::string_view path, std::string_view extension);
/// The content of a .json or .txt file.
std::optional<std::string> LoadText(std::string_view path);
/// The content of a .bytes file.
std::optional<std::string> LoadBytes(std::string_view path);

} // namespace Engine::Resources
