#include "config/AIRole.h"
#include "config/FreshGameDataStorage.h"
#include "config/GameDataStorage.h"
#include "engine/core/Resources.h"

#include <algorithm>
#include <cstdint>
#include <gtest/gtest.h>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace GameCore::Data {
namespace {

/// What the bots make of the configuration that the game comes with.
class BotPrioritiesTest : public testing::Test {
protected:
    using Table = GameDataStorage::AILevel;

    /// An action as a bot of some role and level sees it: it draws a score, and compares that with others'
    /// scores or, while another action runs, with that one's weight.
    struct Candidate {
        std::int32_t weight, lowest, highest, breakability;

        bool IsAlwaysChosenBefore(const Candidate& other) const { return lowest > other.highest; }
        bool MayTakeOverFrom(const Candidate& running) const {
            return breakability > running.breakability && highest > running.weight;
        }
        bool AlwaysTakesOverFrom(const Candidate& running) const {
            return breakability > running.breakability && lowest > running.weight;
        }
    };

    BotPrioritiesTest() { GameDataStorage::Init(Engine::Resources::LoadText("config/ai").value()); }

    /// Calls `check(table, role)` for every kind of bot of a side.
    template <class Check>
    static void ForEachBot(Role side, Check check) {
        for (std::int32_t level = 1; level <= (side == Role::Maniac ? 9 : 3); level++) {
            for (const AIRole aiRole : EnumValues(AIRole())) {
                if ((aiRole == AIRole::Maniac) != (side == Role::Maniac)) continue;
                const std::string role(ToText(aiRole));
                const Table& table = GameDataStorage::GetAILevel(side, level);
                SCOPED_TRACE(table.name + " " + role);
                check(table, role);
            }
        }
    }

    static Candidate Score(const GameDataStorage::AIActionPriority& action, const std::string& role) {
        const std::int32_t weight = action.roles.at(role);
        const std::int32_t spread = action.Modificator;
        return {weight, weight - spread, weight + std::max(spread - 1, 0), action.Breakability};
    }

    /// None where the table leaves the action out.
    static std::optional<Candidate>
    Find(const Table& table, const std::string& action, const std::string& role) {
        GameDataStorage::GetAIAction(action); // throws for a name that isn't one
        const auto found =
            std::ranges::find(table.actions, action, &GameDataStorage::AIActionPriority::Action);
        if (found == table.actions.end()) return std::nullopt;
        return Score(*found, role);
    }

    /// None also where a weight of 1 keeps bots of this role from the action.
    static std::optional<Candidate>
    FindChosen(const Table& table, const std::string& action, const std::string& role) {
        const auto found = Find(table, action, role);
        return found && found->weight > 1 ? found : std::nullopt;
    }

private:
    FreshGameDataStorage fresh;
};

TEST_F(BotPrioritiesTest, CanBeReadByEveryBot) {
    for (const Role side : EnumValues(Role())) {
        ForEachBot(side, [](const Table& table, const std::string& role) {
            EXPECT_FALSE(table.actions.empty());
            for (const auto& action : table.actions) {
                EXPECT_NO_THROW(GameDataStorage::GetAIAction(action.Action));
                EXPECT_GT(Score(action, role).lowest, 0)
                    << action.Action << " could score like an impossible one";
            }
        });
    }
}

TEST_F(BotPrioritiesTest, PutFirstThingsFirst) {
    // Whichever of these are possible: a bot does the first of them, and drops the others for it.
    const std::pair<Role, std::vector<std::string>> orders[] = {
        {Role::Survivor,
         {"IdleCage",
          "EscapeManiac",
          "WaitDoor",
          "EscapeLevel",
          "HealPlayer",
          "AskHeal",
          "RepairGenerator",
          "MoveGenerator",
          "Explore"}},
        {Role::Survivor, {"EscapeManiac", "OpenDoor", "EscapeLevel", "HealSelfPlayer", "RepairGenerator"}},
        {Role::Survivor, {"EscapeManiac", "FindSafePlace", "AskHeal"}},
        {Role::Survivor, {"EscapeManiac", "FreePlayer", "MovePlayer"}},
        {Role::Maniac,
         {"TeleportSurvivor",
          "PursuitSurvivor",
          "DestroyGenerator",
          "FollowSteps",
          "PatrolExits",
          "Explore"}},
        {Role::Maniac, {"PatrolExits", "MoveGenerator"}},
        {Role::Maniac, {"PatrolExits", "FollowNearestSurvivor"}},
    };
    for (const auto& [side, order] : orders) {
        ForEachBot(side, [&order](const Table& table, const std::string& role) {
            std::optional<Candidate> earlier;
            for (const std::string& name : order) {
                const auto later = FindChosen(table, name, role);
                if (!later) continue; // beyond this level
                if (earlier) {
                    EXPECT_TRUE(earlier->IsAlwaysChosenBefore(*later)) << name;
                    EXPECT_TRUE(earlier->AlwaysTakesOverFrom(*later)) << name;
                }
                earlier = later;
            }
        });
    }
}

TEST_F(BotPrioritiesTest, FinishHelpingUnlessTheManiacIsInSight) {
    ForEachBot(Role::Survivor, [](const Table& table, const std::string& role) {
        EXPECT_FALSE(Find(table, "EscapeLevel", role)->MayTakeOverFrom(*Find(table, "FreePlayer", role)));
        const auto hide = FindChosen(table, "FindSafePlace", role);
        if (!hide) return;
        EXPECT_TRUE(hide->IsAlwaysChosenBefore(*Find(table, "HealPlayer", role)));
        EXPECT_FALSE(hide->MayTakeOverFrom(*Find(table, "HealPlayer", role)));
    });
}

TEST_F(BotPrioritiesTest, LeaveNoTwoWoundedWaitingForEachOther) {
    ForEachBot(Role::Survivor, [](const Table& table, const std::string& role) {
        const auto go = Find(table, "MovePlayer", role);
        EXPECT_TRUE(go->MayTakeOverFrom(*Find(table, "AskHeal", role)));
        // Who repairs beside a wounded player that won't be healed must get on with it.
        const auto repair = Find(table, "RepairGenerator", role);
        EXPECT_LT(go->highest - repair->weight, (go->highest - go->lowest) / 10);
    });
}

TEST_F(BotPrioritiesTest, LookForSurvivorsWhoKeepAwayFromTheGates) {
    ForEachBot(Role::Maniac, [](const Table& table, const std::string& role) {
        const auto follow = Find(table, "FollowNearestSurvivorPowerOn", role);
        ASSERT_TRUE(follow);
        EXPECT_GT(follow->highest, Find(table, "PatrolExits", role)->lowest);
    });
}

TEST_F(BotPrioritiesTest, BreakTheDoorsThatAreInTheWayOnly) {
    ForEachBot(Role::Maniac, [](const Table& table, const std::string& role) {
        const auto door = Find(table, "DestroyDoor", role);
        for (const auto& action : table.actions) {
            if (action.Action == "DestroyDoor") continue;
            const Candidate other = Score(action, role);
            EXPECT_TRUE(other.IsAlwaysChosenBefore(*door)) << action.Action;
            EXPECT_FALSE(door->MayTakeOverFrom(other)) << action.Action;
            EXPECT_FALSE(other.MayTakeOverFrom(*door)) << action.Action;
        }
    });
}

} // namespace
} // namespace GameCore::Data
