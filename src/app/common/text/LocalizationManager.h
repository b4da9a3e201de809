#pragma once

#include "engine/core/Handle.h"
#include "reactive/detail/Subscription.h"
#include "reactive/fwd.h"

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class TextLabel;
}

namespace GameCore::UI {

/// A language that the application offers.
struct LanguageData {
    std::string_view Name; ///< as `Engine::Localisation::language` takes it
    std::string_view Code;
    std::vector<std::string_view> Languages; ///< the device languages that choose it
};

namespace LocalizationManager {

/// By priority: the first is the default.
std::span<const LanguageData> Locales();
/// The default for an unknown code.
const LanguageData& GetLanguageDataByCode(std::string_view code);
/// Null for an unknown name.
const LanguageData* GetLanguageDataByName(std::string_view name);
/// The default for a device language that chooses none.
const LanguageData& GetLanguageData(std::string_view systemLanguage);
std::string_view GetLanguageCode(std::string_view systemLanguage);

/// Calls the action after every change of the language.
Subscription OnLanguageChange(std::function<void()> action);
/// Sets the label's text now and after every change of the language, for as long as the label lives. Replaces
/// the label's previous binding.
void Bind(const Engine::Handle<Engine::TextLabel>& label, std::function<std::string()> getLocalization);

} // namespace LocalizationManager
} // namespace GameCore::UI
