/*
 * Carries out the steps that the HUD tests share. EnterWith edits the player's backend record
 * before the match begins, while the other methods act on a match that is already running. Walk
 * asks WayTo for a path and then follows it by moving a simulated touch on the joystick.
 */
#include "app/match/hud/HudFixture.h"

#include "app/match/hud/UIMap.h"
#include "app/match/hud/actions/UIAbilityButton.h"
#include "app/match/hud/bottom/UIJoyStick.h"
#include "app/match/scene/ScenePaths.h"
#include "engine/pathfinding/GridPathfinder.h"
#include "engine/pathfinding/PathRequester.h"
#include "engine/scene/Input.h"
#include "standin/backend/Player.h"
#include "standin/backend/rules/Inventory.h"

namespace GameCore::UI {

using Tools::Point;

void HudFixture::EnterWith(const std::vector<ItemId>& items, int count, const MatchOptions& options) {
    StartForMatches([&](Standin::Player& player) {
        auto& character = player.Character(options.role == Data::Role::Maniac ? 101 : 1);
        character.clear_items();
        // Items and slots are cleared together, so that the slots match the given list.
        character.set_slots(0);
        for (const ItemId item : items) {
            Standin::Inventory::Add(player, item, count);
            // Raised before it serves as the key: the first item gets key 1, and the HUD shows it
            // as Slot0.
            character.set_slots(character.slots() + 1);
            Messages::Add(*character.mutable_items(), character.slots(), {}).mutable_value()->set_id(item);
        }
    });
    EnterMatch(options);
}

Data::Generator& HudFixture::GoToGenerator(Data::PlayerObject& player) {
    Data::Generator& generator = *level().generators().front();
    PlaceNear(player, generator.GetAnchor(player));
    ui.Wait(1.5);
    return generator;
}

std::deque<Point> HudFixture::WayTo(Point goal) {
    std::deque<Point> way;
    Engine::PathRequester requester(ScenePaths::Pathfinder());
    requester.Start({me().GetPosition().ToScene(), goal.ToScene()}, [&](auto points) {
        std::ranges::transform(points, std::back_inserter(way), &Point::FromScene);
    });
    // The callback writes into the local `way`, so the method must not go on until the path has
    // arrived. The goal is added afterwards, because it would end this wait at once.
    ui.WaitUntil([&] { return !way.empty(); });
    way.push_back(goal);
    return way;
}

void HudFixture::Walk(Point goal, const Condition& isFarEnough) {
    std::deque<Point> way = WayTo(goal);
    const Engine::Vector2 base = ui.Reach(UIMap::inst()->joystick->object());
    Engine::Input& input = Engine::Input::Current();
    input.Press(0, base);
    ui.Frame();
    const auto steer = [&] {
        // Without a condition the walk ends when no point of the way is left.
        if (isFarEnough && isFarEnough()) return true;
        while (!way.empty() && me().Distance(way.front()) < 0.25f) way.pop_front();
        if (way.empty()) return true;
        // Turns a direction on the map into one on the screen; the line below also flips its y.
        const Point onScreen = (way.front() - me().GetPosition()).Normalize().Rotate(-135);
        input.Move(0, base + Engine::Vector2{onScreen.x, -onScreen.y} * 150);
        return false;
    };
    ui.WaitUntil(steer, 90);
    input.Release(0, base);
    ui.Wait(0.2);
}

Engine::Handle<Engine::SceneObject> HudFixture::AbilityButton(std::string_view title) const {
    for (const auto& button : UIMap::inst()->object()->FindAll<UIAbilityButton>()) {
        // A button without a face is skipped, and an empty handle tells the caller that none
        // matches.
        const auto face = button->object()->FindNamed("button");
        if (face && button->object()->Find<Engine::TextLabel>(Engine::Inactive::Include)->text() == title)
            return face;
    }
    return {};
}

} // namespace GameCore::UI
