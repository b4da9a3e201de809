#include "simulation/world/LevelJson.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>

namespace GameCore::Data {
namespace {

TEST(LevelJson, KeepsRecordsInTheFormOfTheFile) {
    const std::string text =
        R"({"position":{"x":1.5,"y":-2.0},"anchorsRaw":[1.0,2.0,3.0,4.0],"x1":1.0,"y1":2.0,"z1":3.0,)"
        R"("x2":4.0,"y2":5.0,"z2":6.0,"hasRect":true,"rectRaw":[0.0,0.0,2.0,0.0,2.0,3.0,0.0,3.0],"type":4})";
    const auto spawn = Engine::ParseJson(text, "a test").get<SpawnData>();
    EXPECT_EQ(spawn.position, Tools::Point(1.5f, -2));
    EXPECT_EQ(spawn.type, SpawnType::Chest);
    EXPECT_EQ(Engine::Json(spawn).dump(), text);

    const std::string map = R"({"left":-20,"right":30,"top":40,"bottom":-10})";
    EXPECT_EQ(Engine::Json(Engine::ParseJson(map, "a test").get<MapSize>()).dump(), map);
}

TEST(LevelJson, LeavesOutWhatTheFileDoes) {
    const auto spawn =
        Engine::ParseJson(R"({"x1": 7, "ignore": true, "rectRaw": null})", "a test").get<SpawnData>();
    EXPECT_EQ(spawn.x1, 7);
    EXPECT_EQ(spawn.position, Tools::Point());
    EXPECT_FALSE(spawn.ignore);
}

TEST(LevelJson, SaysWhereAValueDoesNotFit) {
    for (const auto& [text, place] : {
             std::pair{R"({"position": {"x": "far"}})", "position: x: "},
             std::pair{R"({"position": 5})", "position: An object is expected"},
             std::pair{R"({"rectRaw": {}})", "rectRaw: "},
         }) {
        EXPECT_THAT(
            [&] { Engine::ParseJson(text, "a test").get<SpawnData>(); },
            testing::ThrowsMessage<std::runtime_error>(testing::StartsWith(place)))
            << text;
    }
}

} // namespace
} // namespace GameCore::Data
