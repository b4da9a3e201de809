#pragma once

#include <string>
#include <string_view>

namespace Engine::Url {

/// Percent-encodes all but letters, digits and "-._~".
std::string Escape(std::string_view text);

/// Whether nobody on the network can read what is sent there: it is https, or http to this machine.
bool IsConfidential(const std::string& url);

} // namespace Engine::Url
