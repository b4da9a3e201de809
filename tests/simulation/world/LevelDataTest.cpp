#include "simulation/world/LevelData.h"

#include "simulation/objects/Door.h"
#include "simulation/objects/Generator.h"
#include "simulation/world/SpawnData.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace GameCore::Data {
namespace {

TEST(LevelData, ReadsWhatItWritesWithDefaultsForMissingKeys) {
    const LevelData first = LevelData::FromJson(R"({
        "map": {"right": 40},
        "generators": [{"uniqueId": "g", "spawnPoint": {"position": {"x": 1, "y": 2}, "anchorsRaw": [3, 4]}}],
        "doors": [{"hits": 4, "unknown": true}, {}],
        "spawnPoints": [{"type": 1}]})");
    const LevelData data = LevelData::FromJson(first.ToJson());

    EXPECT_EQ(data.map.right, 40);
    EXPECT_EQ(data.generators.at(0)->uniqueId, "g");
    EXPECT_EQ(data.generators[0]->GetPosition(), Point(1, 2));
    EXPECT_EQ(data.generators[0]->anchors(), std::vector{Point(3, 4)});
    EXPECT_EQ(data.doors.at(0)->hits, 4);
    EXPECT_EQ(data.doors.at(1)->hits, 3);
    EXPECT_EQ(data.spawnPoints.at(0)->type, SpawnType::Maniac);
    EXPECT_TRUE(data.gates.empty());
}

TEST(LevelData, WritesCompactlyWithTheKeysOfEachKindInOrder) {
    const std::string text =
        LevelData::FromJson(
            R"({"generators": [{}], "doors": [{}], "cages": [{}], "gates": [{}], "exits": [{}]})")
            .ToJson();

    EXPECT_THAT(text, ::testing::StartsWith(R"({"map":{"left":0,)"));
    for (const char* part :
         {R"("generators":[{"uniqueId":"","spawnPoint":{"position":)",
          R"("_anchors":[],"hits":5.0}],"doors":[)",
          R"("_anchors":[],"hits":3,"brokenStream":{}}],"cages":[)",
          R"("_anchors":[],"LockedPlayer":{},"LockedPlayerBusy":{}}],"gates":[)",
          R"("_anchors":[]}],"exits":[)",
          R"("_anchors":[]}],"spawnPoints":[]})"})
        EXPECT_THAT(text, ::testing::HasSubstr(part));
}

TEST(LevelData, TellsWhereAFileIsMalformed) {
    for (const auto& [text, place] : {
             std::pair{R"({"doors": [{}, {"hits": 5}]})", "doors[1]: hits"},
             {R"({"cages": [{"spawnPoint": {"anchorsRaw": [1]}}]})", "cages[0]: spawnPoint: anchorsRaw"},
             {R"({"spawnPoints": [{"hasRect": true}]})", "spawnPoints[0]: rectRaw"},
             {R"({"gates": [{}]})", "exits: "},
             {R"({"map": {"left": 1}})", "map: the bounds are inverted"},
             {R"({"map": {"bottom": 1}})", "map: the bounds are inverted"},
             {R"({"map": {"right": 328}})", "map: the bounds are too large"},
             {R"({"map": {"bottom": -328}})", "map: the bounds are too large"},
         }) {
        const auto read = [json = text] { LevelData::FromJson(json); };
        EXPECT_THAT(read, ::testing::ThrowsMessage<std::runtime_error>(::testing::HasSubstr(place)));
    }
}

} // namespace
} // namespace GameCore::Data
