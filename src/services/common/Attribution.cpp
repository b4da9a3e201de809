/*
 * Turns raw attribution texts into single values. Referrer::Parse splits an install referrer once
 * and keeps the parts, while ConversionData keeps its JSON as text and parses it anew on each
 * query.
 */
#include "services/common/Attribution.h"

#include "services/common/JsonRecords.h"
#include "services/common/Texts.h"

#include <algorithm>
#include <utility>

namespace GameCore::Attribution {

Referrer Referrer::Parse(std::string referrer) {
    // Done before parsing, so the values change as well: "utm_source=my ad" gives the source
    // "my_ad".
    std::ranges::replace(referrer, ' ', '_');
    auto values = Texts::ParseReferrerString(referrer);
    // The values are copies held by the map, so the text can be moved away first. Looking up a
    // missing key yields an empty string.
    return {
        .text = std::move(referrer),
        .googleId = values["google_id"],
        .source = values["source"],
        .medium = values["medium"],
        .content = values["content"],
        .term = values["term"],
        .campaign = values["campaign"]};
}

std::string ConversionData::Member(std::string_view name) const {
    return JsonRecords::MemberText(JsonRecords::ParseObject(json), name);
}

// The codes are "1" after an error and "2" while no callback has come.
std::string ConversionData::sub3() const {
    if (state == CallbackState::DataReceived) return Member("af_sub3");
    return state == CallbackState::DataError ? "1" : "2";
}

std::string ConversionData::sub5(std::string_view withoutData) const {
    return state == CallbackState::DataReceived ? Member("af_sub5") : std::string(withoutData);
}

// Goes by the order of the names, not by the state: "agency" counts only if "media_source" gives
// no text.
std::string ConversionData::InstalledFrom() const {
    const Engine::Json data = JsonRecords::ParseObject(json);
    for (const char* name : {"media_source", "agency", "af_prt"}) {
        // Tests whether there is a text, not whether it has characters, so an empty one also ends
        // the search.
        if (const auto source = Engine::TextOf(Engine::Member(data, name))) return *source;
    }
    return {};
}

} // namespace GameCore::Attribution
