#pragma once

#include <string>
#include <string_view>

namespace GameCore::Net::Rest {
class GameConfig;
}

/// The form in which people write a game configuration: `assets/config/game.json`, which explains it.
namespace GameCore::Data::GameConfigText {

/// Returns the message that a backend would send. Invalid text throws a std::runtime_error that names `file`
/// and the place.
Net::Rest::GameConfig Parse(std::string_view text, const std::string& file);

} // namespace GameCore::Data::GameConfigText
