/*
 * Looks up a dialog's texts: an override wins, then the term of its own type, then that of the
 * fallback type, then an empty text. The terms are built from name tables that are indexed by
 * enumerator, so a change to either enumeration needs the same change in its table.
 */
#include "app/common/popups/dialogs/PopupTerms.h"

#include "engine/core/text/Format.h"
#include "engine/widgets/localisation/Localisation.h"

#include <array>

namespace GameCore::UI {
namespace {

// In the order of the enumerators. Unique dialogs have no default texts.
constexpr std::array<std::string_view, 17> PopupTypeNames{
    "Standby",
    "StandbyOfConnectionToServer",
    "StandbyOfProcessingRequestToStore",
    "StandbyOfProcessingRequestToYoomoney",
    "Error",
    "ErrorOfAds",
    "ErrorOfNoConnection",
    "ErrorOfBreakConnection",
    "ErrorOfGameVersion",
    "ErrorOfReloadServer",
    "ErrorOfServerUpdate",
    "ErrorOfQuit",
    "ErrorOfBrokenPartner",
    "SimpleDialog",
    "SimpleDialogOfQuit",
    "SimpleDialogOfQuitMatch",
    "SimpleDialogOfNewVersion",
};
// `HelpOfLevel` has the value 17, so a type added before it without a name stops the build. A mere
// swap of two names goes unnoticed. From `HelpOfLevel` on, `at` throws.
static_assert(PopupTypeNames.size() == std::size_t(PopupType::HelpOfLevel));

constexpr std::array<std::string_view, 3> ButtonTypeNames{"ButtonExit", "ButtonPositive", "ButtonNegative"};

// `ErrorOfQuit` and "ButtonExit" give the term "PD_ErrorOfQuit_ButtonExit".
std::optional<std::string> DefaultText(PopupType type, std::string_view label) {
    return Engine::Localisation::Translate(
        Engine::Format("PD_{0}_{1}", PopupTypeNames.at(std::size_t(type)), label));
}

} // namespace

std::string_view NameOf(ButtonType button) { return ButtonTypeNames.at(std::size_t(button)); }

PopupTerms::PopupTerms(PopupType type, PopupType fallback, DialogOverrides overrides)
    : ownType(type), fallbackType(fallback), custom(std::move(overrides)) {}

std::string PopupTerms::label(ButtonType button) const {
    const auto found = custom.buttonLabels.find(button);
    return found != custom.buttonLabels.end() ? found->second : Translated(NameOf(button));
}

std::string PopupTerms::Translated(std::string_view label) const {
    // The argument of `value_or` is evaluated even if the own text exists, so the fallback type
    // needs a name in the table as well.
    return DefaultText(ownType, label).value_or(DefaultText(fallbackType, label).value_or(""));
}

} // namespace GameCore::UI
