#include "app/match/hud/HudFixture.h"

#include "app/match/hud/UIMap.h"
#include "app/match/hud/actions/UIAbilityButton.h"
#include "standin/backend/Player.h"
#include "standin/backend/rules/Inventory.h"

namespace GameCore::UI {

void HudFixture::EnterWith(const std::vector<ItemId>& items, int count, const MatchOptions& options) {
    StartForMatches([&](Standin::Player& player) {
        auto& character = player.Character(options.role == Data::Role::Maniac ? 101 : 1);
        character.clear_items();
        character.set_slots(0);
        for (const ItemId item : items) {
            Standin::Inventory::Add(player, item, count);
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

Engine::Handle<Engine::SceneObject> HudFixture::AbilityButton(std::string_view title) const {
    for (const auto& button : UIMap::inst()->object()->FindAll<UIAbilityButton>()) {
        const auto face = button->object()->FindNamed("button");
        if (face && button->object()->Find<Engine::TextLabel>(Engine::Inactive::Include)->text() == title)
            return face;
    }
    return {};
}

} // namespace GameCore::UI
