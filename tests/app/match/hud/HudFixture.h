#pragma once

#include "app/MatchFixture.h"
#include "app/match/scene/LevelController.h"
#include "engine/scene/SoundJournal.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <vector>

namespace GameCore::UI {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

/// A running match, seen through its HUD.
class HudFixture : public MatchFixture {
protected:
    enum ItemId { Bandage = 1, Grenade = 2, EnergyDrink = 4, Lockpick = 8, Stone = 103, FuryPotion = 104 };

    /// Enters a match with one slot for each item, and `count` of each.
    void EnterWith(const std::vector<ItemId>& items, int count, const MatchOptions& options = {});
    /// Places the player at the first generator, and returns that.
    Data::Generator& GoToGenerator(Data::PlayerObject& player);
    /// The shown ability button with this title.
    Engine::Handle<Engine::SceneObject> AbilityButton(std::string_view title) const;

    template <class T = Engine::Image>
    Engine::Handle<T> The(std::string_view path) const {
        return ui.Find(path)->Get<T>();
    }
};

} // namespace GameCore::UI
