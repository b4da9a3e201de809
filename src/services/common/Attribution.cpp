#include "services/common/Attribution.h"

#include "engine/core/text/Strings.h"
#include "services/common/JsonRecords.h"

#include <algorithm>
#include <utility>

namespace GameCore::Attribution {
namespace {

void TakeValueAfter(std::string_view marker, const std::string& part, std::string& value) {
    const auto pieces = Engine::Split(part, marker);
    if (pieces.size() == 2) value = pieces[1];
}

void ReadParameter(const std::string& part, Referrer& into) {
    if (part.starts_with("?google_id")) return TakeValueAfter("=", part, into.googleId);

    const std::pair<std::string_view, std::string&> markers[] = {
        {"utm_source=", into.source},
        {"utm_medium=", into.medium},
        {"utm_content=", into.content},
        {"utm_term=", into.term},
        {"utm_campaign=", into.campaign},
    };
    for (const auto& [marker, value] : markers) {
        if (part.find(marker) != std::string::npos) return TakeValueAfter(marker, part, value);
    }
}

} // namespace

Referrer Referrer::Parse(std::string referrer) {
    std::ranges::replace(referrer, ' ', '_');
    Referrer parsed;
    for (const std::string& part : Engine::Split(referrer, "&")) ReadParameter(part, parsed);
    parsed.text = std::move(referrer);
    return parsed;
}

std::string ConversionData::Member(std::string_view name) const {
    return JsonRecords::MemberText(JsonRecords::ParseObject(json), name);
}

std::string ConversionData::sub3() const {
    if (state == CallbackState::DataReceived) return Member("af_sub3");
    return state == CallbackState::DataError ? "1" : "2";
}

std::string ConversionData::sub5(std::string_view withoutData) const {
    return state == CallbackState::DataReceived ? Member("af_sub5") : std::string(withoutData);
}

std::string ConversionData::InstalledFrom() const {
    const Engine::Json data = JsonRecords::ParseObject(json);
    for (const char* name : {"media_source", "agency", "af_prt"}) {
        if (const auto source = Engine::TextOf(Engine::Member(data, name))) return *source;
    }
    return {};
}

} // namespace GameCore::Attribution
