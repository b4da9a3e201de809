#pragma once

#include "config/Map.h"
#include "engine/scene/Stage.h"
#include "simulation/world/LevelData.h"

#include <gtest/gtest.h>
#include <string>
#include <vector>

namespace GameCore {

/// A map's scene without the application, beside the level data that was exported from it.
class ExportedMapFixture : public testing::TestWithParam<Data::Maps::Map> {
public:
    static auto AllMaps() { return testing::ValuesIn(EnumValues(Data::Maps::Map())); }
    static std::string NameOf(const testing::TestParamInfo<Data::Maps::Map>& test) {
        return std::string(ToText(test.param));
    }

protected:
    ExportedMapFixture();

    /// Returns the spawn points, the exits, and an anchor of every generator, cage and gate.
    std::vector<Engine::Vector3> Destinations() const;

    const std::string name{ToText(GetParam())};
    Engine::Stage stage;
    const Engine::Handle<Engine::SceneObject> map;
    const Data::LevelData level;
};

} // namespace GameCore
