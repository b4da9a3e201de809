/*
 * Sets up a match for item tests from nothing but item names. The names are turned into inventory
 * records before the base class is built, and the role of the items decides which side the local
 * player is on. The constructor then places both players, after which tests trigger items by slot
 * and clear cooldowns between uses.
 */
#pragma once

#include "config/DevelopmentConfig.h"
#include "messages/serverProtocol.pb.h"
#include "simulation/TestMatch.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/players/PlayerObject.h"

#include <initializer_list>
#include <stdexcept>
#include <string>

namespace GameCore::Common::Game::Items {

/// A match whose local player carries these items, with an opponent in sight but out of reach of a hit.
class ItemMatch : public Testing::TestMatch {
public:
    explicit ItemMatch(std::initializer_list<std::string> names, int count = 2, bool unlimited = false)
        : TestMatch(SetupWith(names, count, unlimited)) {
        Place(me(), {20, 15});
        PlaceOpponentAt(4);
    }

    PlayerItems& items() const { return *me().playerItems; }
    // The slot must be filled, since its value is dereferenced. After the last unit is spent this
    // can't be called for that slot.
    BaseItem& item(std::size_t slot = 0) const { return *items().slots()[slot]->value(); }
    PlayerObject& opponent() const { return me().IsManiac() ? survivor() : maniac(); }
    // Measured along x from where the local player stands now: from (20, 15), a distance of 4
    // gives (24, 15).
    void PlaceOpponentAt(float distance) { Place(opponent(), me().GetPosition() + Point(distance, 0)); }

    /// Uses the item, and waits until a thrown one has landed. Returns false if it was refused.
    bool Use(std::size_t slot = 0) {
        const bool accepted = items().TriggerItem(&item(slot));
        // Runs after a refusal as well, so each call moves the match on by a second, which tests
        // with timed effects have to count.
        Run(1);
        return accepted;
    }
    void EndCooldownOf(const BaseItem& used) const {
        // Clears the whole group, so other items that share it are released too.
        items().GroupCooldowns->SetCooldown(used.CooldownGroup(), 0, 1);
    }

private:
    static Testing::MatchSetup
    SetupWith(std::initializer_list<std::string> names, int count, bool unlimited) {
        const Data::DevelopmentConfig config;
        Testing::MatchSetup setup;
        for (const std::string& name : names) {
            const ItemData& data = ItemNamed(name);
            // The last name decides the local role, while each record goes to the side its own
            // item belongs to. Names of mixed roles would therefore be split between two players.
            setup.local = data.role;
            Data::PlayerData& record = data.role == Data::Role::Maniac ? setup.maniac : setup.survivors[0];
            record.items.push_back({.item = data.id, .count = count, .level = 1, .unlimited = unlimited});
        }
        return setup;
    }

    static const ItemData& ItemNamed(const std::string& name) {
        for (const auto& [id, data] : Data::Config::Inst().Items) {
            if (data.name == name) return data;
        }
        throw std::logic_error("The development configuration has no item " + name);
    }
};

} // namespace GameCore::Common::Game::Items
