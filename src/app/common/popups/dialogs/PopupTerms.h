#pragma once

#include "app/common/popups/dialogs/PopupTypes.h"

#include <string_view>

namespace GameCore::UI {

/// Also the tag of the button in a template.
std::string_view NameOf(ButtonType button);

/// The texts of a dialog: the caller's, else those of the terms "PD_<type>_<label>", else empty ones.
class PopupTerms {
public:
    /// A term that `type` lacks is taken from `fallback`.
    PopupTerms(PopupType type, PopupType fallback, DialogOverrides overrides = {});

    std::string header() const { return custom.header.value_or(Translated("Header")); }
    std::string description() const { return custom.description.value_or(Translated("Description")); }
    std::string label(ButtonType button) const;

private:
    std::string Translated(std::string_view label) const;

    PopupType ownType;
    PopupType fallbackType;
    DialogOverrides custom;
};

} // namespace GameCore::UI
