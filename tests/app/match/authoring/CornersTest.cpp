/*
 * Checks that a maniac bot finds and hits a survivor who stands in a corner, on each map and at
 * three bot levels. The constructor enters the match and makes all survivors motionless and
 * invisible. IsHitAt then uncovers one of them in a corner, waits for damage and hides the
 * survivor again, so the bot has one target at a time.
 */
#include "app/MatchFixture.h"
#include "backend/profile/Profile.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <map>
#include <tuple>
#include <vector>

namespace GameCore {
namespace {

using Common::Game::Effects::Endless;
using Common::Game::Effects::InvisibilityEffect;
using Data::Maps::Map;
using Tools::Point;

/// A match on a map against a maniac bot of a level. The survivors stand still, and the bot knows of nobody.
class CornersTest : public MatchFixture, public testing::WithParamInterface<std::tuple<Map, int>> {
protected:
    CornersTest() {
        StartForMatches();
        // The level is fixed before the match is entered, and its dynamic choice is off so that
        // the tested level is the one played.
        Data::Profile::Current().IsDynamicBotLevel = false;
        Data::Profile::Current().OfflineBotLevelSurvivor = std::get<int>(GetParam());
        EnterMatch({.map = std::get<Map>(GetParam()), .botsOn = true});
        for (Data::PlayerObject* const survivor : level().survivors()) {
            // The bots are on for the whole match, so without this the survivors would walk out of
            // their corners.
            survivor->Bot.value(false);
            survivor->playerEffects->StartEffect<InvisibilityEffect>(Endless);
        }
    }

    /// Whether the maniac, who starts in the same room or yard, hits the survivor within half a minute.
    bool IsHitAt(Point corner, Point start, Data::PlayerObject& survivor) {
        bool isHit = false;
        // Declared after isHit and therefore destroyed before it, as the listener writes to isHit
        // by reference.
        ConnectionCollector connections;
        survivor.damageStream.Listen([&](auto) { isHit = true; }).AddTo(connections);
        PlaceNear(maniac(), start);
        Place(survivor, corner);
        // Comes after both are placed, so that the bot can't notice the survivor anywhere but in
        // the corner.
        survivor.playerEffects->CancelEffect<InvisibilityEffect>();
        for (int second = 0; second < 30 && !isHit; ++second) ui.Wait(1);
        // Runs after a miss too. A survivor left visible would draw the bot away from the next
        // corner.
        survivor.playerEffects->StartEffect<InvisibilityEffect>(Endless);
        return isHit;
    }
};

TEST_P(CornersTest, HideNobodyFromABot) {
    struct Corner {
        Point place, start;
    };
    // Every map needs an entry, since at() throws for one that is absent. Each corner uses up
    // another teammate, so a map can't list more corners than there are teammates.
    static const std::map<Map, std::vector<Corner>> corners{
        {Map::Bunker, {{{33.3f, -33.3f}, {29, -29}}, {{16.7f, 33.3f}, {20, 29}}, {{33.3f, 6.8f}, {29, 5}}}},
        {Map::Village, {{{20.6f, -27.3f}, {24, -23}}, {{20.7f, 20.7f}, {24, 25}}}},
        {Map::City, {{{8.7f, 20.7f}, {13, 25}}, {{33.3f, -33.3f}, {32, -27}}, {{27, -33.3f}, {23, -29}}}}};
    std::size_t next = 0;
    for (const auto& [place, start] : corners.at(std::get<Map>(GetParam())))
        EXPECT_TRUE(IsHitAt(place, start, mate(next++))) << place.x << ' ' << place.y;
}

INSTANTIATE_TEST_SUITE_P(
    Maps,
    CornersTest,
    testing::Combine(testing::ValuesIn(EnumValues(Map())), testing::Values(1, 5, 9)),
    [](const auto& tested) {
        // GoogleTest needs a unique name for each case, so the level is appended to the name of
        // the map.
        return std::string(ToText(std::get<0>(tested.param))) + std::to_string(std::get<1>(tested.param));
    });

} // namespace
} // namespace GameCore
