#pragma once

#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <map>
#include <string>
#include <vector>

namespace GameCore::Testing {

class FiveBots;

/// Plays a match of bots to its end, and records what a spectator would notice. If the environment variable
/// STORIES is set, also writes the story to build/stories/<name of the match>.txt.
class MatchChronicle {
public:
    explicit MatchChronicle(FiveBots& watched);

    std::map<std::string, int> counts; ///< of each kind of event
    std::string story;                 ///< every event and every change of action, with its time and place
    std::vector<std::string> faults;   ///< of bots that stood about or walked into a wall or a closed door

private:
    struct Watch {
        Data::PlayerObject* player;
        Tools::Point spot;
        float arrivalTime = 0;
        bool wasInWall = false;
    };

    void Follow(Data::PlayerObject& player);
    void FollowMapObjects();
    void Count(const std::string& event, const Data::GameInstance& subject);
    std::string Describe(const std::string& what, const Data::GameInstance& subject) const;
    void WriteStory() const;
    void CheckLoitering(Watch& watch);
    void CheckWalls(Watch& watch);
    void CheckDoors();

    FiveBots& bots;
    std::vector<Watch> watches;
    Tools::Point maniacPosition; // before the latest tick
    ConnectionCollector connections;
};

} // namespace GameCore::Testing
