#pragma once

#include <array>
#include <string_view>

namespace GameCore {

/// The top-level screen state.
enum class GameState {
    MainMenu,
    Game,
    Settings,
    Error, ///< also the state until start-up has finished
    Lobby,
    CharacterSelection,
    Shop,
    Ads,
    Workhouse,
    DailyQuests,
    StoryQuests,
};

constexpr std::string_view ToText(GameState state) {
    return std::array<std::string_view, 11>{
        "MainMenu",
        "Game",
        "Settings",
        "Error",
        "Lobby",
        "CharacterSelection",
        "Shop",
        "Ads",
        "Workhouse",
        "DailyQuests",
        "StoryQuests"}
        .at(static_cast<std::size_t>(state));
}

} // namespace GameCore
