/*
 * Turns a map or a character's id into the words and names that sounds are looked up by. Each
 * result depends on the argument alone.
 */
#include "app/common/audio/AudioList.h"

#include "engine/core/text/Format.h"

namespace GameCore::AudioList {

std::string GetBackgroundMusic(Data::Maps::Map map) {
    return Engine::Format(BackgroundBattle, GetMapString(map));
}

GateType GetMapGateType(Data::Maps::Map map) {
    const bool isVillage = map == Data::Maps::Map::Village || map == Data::Maps::Map::City;
    return isVillage ? GateType::Village : GateType::Bunker;
}

std::string_view GetMapString(Data::Maps::Map map) {
    // The words differ from the enumerators: Village gives "temple" and City gives "village", so
    // City plays "game_village_background_music".
    switch (map) {
    case Data::Maps::Map::Bunker:
        return "bunker";
    case Data::Maps::Map::Village:
        return "temple";
    case Data::Maps::Map::City:
        return "village";
    }
    return "";
}

std::string_view GetCharacterString(int charId) {
    // Searched rather than indexed, as the ids jump from 6 to 101.
    constexpr std::pair<int, std::string_view> prefixes[] = {
        {1, "jack"},
        {2, "mary"},
        {3, "harry"},
        {4, "lina"},
        {5, "marcus"},
        {6, "phil"},
        {101, "maniac"},
        {102, "cultist"}};
    for (const auto& [id, prefix] : prefixes) {
        if (id == charId) return prefix;
    }
    return "";
}

} // namespace GameCore::AudioList
