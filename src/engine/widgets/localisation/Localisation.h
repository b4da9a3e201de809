#pragma once

#include "engine/core/Event.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The texts of the application, by term. Each language is a folder of the resources, such as
/// `languages/English`, with any number of files; TermTable.h describes their format.
namespace Engine::Localisation {

inline constexpr std::string_view English = "English";

/// English until another one is set. Setting a language that has no folder throws.
const std::string& language();
void language(std::string_view name);

/// The text in the current language, else in English; none for a missing term.
std::optional<std::string> Translate(std::string_view term);
/// All terms, in the order of the English files.
const std::vector<std::string>& terms();

/// Raised first when the language changes, for the labels that are bound to a term.
Event<>& retranslating();
/// Raised once after every real change of the language, when the labels already show it.
Event<>& languageChanged();

} // namespace Engine::Localisation
