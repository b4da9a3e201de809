#pragma once

#include <string>
#include <string_view>

/// Keeps tokens, receipts and the ids that log a player in out of the logs.
namespace GameCore::Secrets {

/// Returns the value, or asterisks if the field holds a secret.
std::string_view MaskField(std::string_view name, std::string_view value);
/// Masks the fields of a JSON object, at any depth. Any other text is returned unchanged.
std::string MaskBody(std::string_view body);

} // namespace GameCore::Secrets
