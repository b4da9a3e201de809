/*
 * Replaces secret values by asterisks before text is logged. IsSecret holds the one list of names,
 * which MaskField applies to a single field and MaskBody, through MaskMembers, to a whole JSON
 * tree.
 */
#include "services/common/Secrets.h"

#include "engine/core/Contains.h"
#include "services/common/JsonRecords.h"

#include <array>

namespace GameCore::Secrets {
namespace {

constexpr std::string_view Asterisks = "***";

bool IsSecret(std::string_view name) {
    constexpr auto names = std::to_array<std::string_view>(
        {"token",
         "regToken",
         "sessionUuid",
         "deviceId",
         "serial",
         "advertising_id", // is the device id where the platform has none
         "advertisingId",
         "googleId",
         "appleId",
         "facebookId",
         "bill",
         "sig"});
    return Engine::Contains(names, name);
}

// Goes through objects and arrays alike, so in {"a":[{"sig":"x"}]} the inner "sig" is masked too.
void MaskMembers(Engine::Json& node) {
    if (!node.is_structured()) return;
    for (auto member = node.begin(); member != node.end(); ++member) {
        // The check for an object must come first, because an array's iterator has no key and
        // asking for it throws.
        if (node.is_object() && IsSecret(member.key())) *member = Asterisks;
        // A member just masked is now a string, so the call returns at once. A secret that was an
        // object is thus replaced as a whole.
        MaskMembers(*member);
    }
}

} // namespace

// The result may be a view of the value passed in, so it must not outlive that text.
std::string_view MaskField(std::string_view name, std::string_view value) {
    return IsSecret(name) ? Asterisks : value;
}

std::string MaskBody(std::string_view body) {
    Engine::Json object = JsonRecords::ParseObject(body);
    // ParseObject gives null for a text that isn't an object; an empty object isn't null and goes
    // on.
    if (object.is_null()) return std::string(body);
    MaskMembers(object);
    return JsonRecords::Compact(object);
}

} // namespace GameCore::Secrets
