#pragma once

#include "app/MatchFixture.h"
#include "app/match/scene/LevelController.h"
#include "engine/scene/SoundJournal.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <algorithm>
#include <deque>
#include <functional>
#include <vector>

namespace GameCore::UI {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

/// A running match, seen through its HUD.
class HudFixture : public MatchFixture {
protected:
    enum ItemId {
        Bandage = 1,
        Grenade = 2,
        EnergyDrink = 4,
        Lockpick = 8,
        FirstAid = 10,
        Stone = 103,
        FuryPotion = 104
    };
    using Condition = std::function<bool()>;

    /// Enters a match with one slot for each item, and `count` of each.
    void EnterWith(const std::vector<ItemId>& items, int count, const MatchOptions& options = {});
    /// Places the player at the first generator, and returns that.
    Data::Generator& GoToGenerator(Data::PlayerObject& player);
    /// Steers with the joystick towards the goal until it is reached, or the condition holds.
    void Walk(Tools::Point goal, const Condition& isFarEnough = {});
    template <class T>
    static T& Nearest(const std::vector<T*>& objects) {
        return *std::ranges::min(objects, {}, [](const T* v) { return me().Distance(v->GetPosition()); });
    }
    /// The shown ability button with this title.
    Engine::Handle<Engine::SceneObject> AbilityButton(std::string_view title) const;

    template <class T = Engine::Image>
    Engine::Handle<T> The(std::string_view path) const {
        return ui.Find(path)->Get<T>();
    }

private:
    std::deque<Tools::Point> WayTo(Tools::Point goal);
};

} // namespace GameCore::UI
