#include "app/common/text/UII2Localize.h"

#include "engine/widgets/localisation/Localisation.h"

namespace GameCore::UI::UII2Localize {

std::string GetLocalization(std::string_view tag) {
    return Engine::Localisation::Translate(tag).value_or("");
}

} // namespace GameCore::UI::UII2Localize
