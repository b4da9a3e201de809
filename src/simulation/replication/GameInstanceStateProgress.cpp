/*
 * Maps a progress to the steps of a byte and back, clamping it both when it is set and when it is
 * sent.
 */
#include "simulation/replication/GameInstanceStateProgress.h"

#include <algorithm>

namespace GameCore::Data {
namespace {

using ByteSerializer = Tools::Serialization::ByteSerializer<std::uint8_t>;

// This order of arguments turns NaN into 0.
float ToProgress(float v) { return std::min(std::max(0.0f, v), 1.0f); }

} // namespace

void GameInstanceStateProgress::value(float v) { GameInstanceState::value(ToProgress(v)); }

// A value from an input cell hasn't been clamped.
std::string GameInstanceStateProgress::SerializeValue(const float& v) const {
    // The fraction is cut off: 0.5 gives 127 and arrives as about 0.498, while 1 gives 255 and
    // arrives whole.
    return ByteSerializer::Serialize(static_cast<std::uint8_t>(ToProgress(v) * 255));
}

float GameInstanceStateProgress::DeserializeValue(std::string_view bytes) const {
    return static_cast<float>(ByteSerializer::Deserialize(bytes, 0).value) / 255;
}

} // namespace GameCore::Data
