/*
 * Turns the configured name of a bot action into an object of the matching class. A constant table
 * pairs names with maker functions and short display names, and both public functions search it
 * through FindClass. One goes over the whole configuration and logs the names without an entry;
 * the other makes a single action, or returns null, upon which PlayerAI leaves that action out.
 */
#include "simulation/gameplay/ai/AIActionFactory.h"

#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "simulation/gameplay/ai/actions/CommonActions.h"
#include "simulation/gameplay/ai/actions/ManiacAbilityActions.h"
#include "simulation/gameplay/ai/actions/ManiacMoveActions.h"
#include "simulation/gameplay/ai/actions/SurvivorAbilityActions.h"
#include "simulation/gameplay/ai/actions/SurvivorEscapeActions.h"
#include "simulation/gameplay/ai/actions/SurvivorIdleActions.h"

#include <algorithm>
#include <string_view>

namespace GameCore::Common::Game::AI {

namespace {

// Wraps the constructor in a function of one common signature, since the table needs a pointer and
// a constructor has no address. The class must be constructible from a PlayerAI&.
template <class Action>
std::shared_ptr<AIBaseAction> MakeAction(PlayerAI& ai) {
    return std::make_shared<Action>(ai);
}

struct ActionClass {
    std::string_view name; // as the bot configuration spells it
    std::shared_ptr<AIBaseAction> (*make)(PlayerAI&);
    // The default is the part after the first dot: "Common.AI_Idle" gives "AI_Idle". Without a
    // dot, find returns npos, adding 1 wraps to 0, and the whole name is kept. It reads the name
    // member, so it must stay declared after it.
    std::string_view debugName = name.substr(name.find('.') + 1);
};

using namespace Actions;

// A new action class needs an entry here before the configuration can use it. The third field is
// for names that should be shown shorter than the default.
constexpr ActionClass actionClasses[]{
    {"Common.AI_Idle", MakeAction<AI_Idle>},
    {"Common.AI_Explore", MakeAction<AI_Explore>},
    {"Common.AI_Move", MakeAction<AI_Move>},
    {"Common.AI_MoveGenerator", MakeAction<AI_MoveGenerator>, "MoveGen"},
    {"Common.AI_MovePlayer", MakeAction<AI_MovePlayer>},
    {"Common.AI_MoveEscapePlayer", MakeAction<AI_MoveEscapePlayer>},
    {"Common.AI_MoveCage", MakeAction<AI_MoveCage>},
    {"Common.AI_CheckNotification", MakeAction<AI_CheckNotification>, "CheckNotif"},
    {"Survivor.AI_IdleCage", MakeAction<AI_IdleCage>},
    {"Survivor.AI_WaitDoor", MakeAction<AI_WaitDoor>},
    {"Survivor.AI_AskHeal", MakeAction<AI_AskHeal>},
    {"Survivor.AI_EscapeLevel", MakeAction<AI_EscapeLevel>},
    {"Survivor.AI_EscapeManiac", MakeAction<AI_EscapeManiac>},
    {"Survivor.AI_FindSafePlace", MakeAction<AI_FindSafePlace>, "SafePlace"},
    {"Survivor.AI_FreePlayer", MakeAction<AI_FreePlayer>, "Free"},
    {"Survivor.AI_HealPlayer", MakeAction<AI_HealPlayer>, "Heal"},
    {"Survivor.AI_HealSelfPlayer", MakeAction<AI_HealSelfPlayer>, "HealSelf"},
    {"Survivor.AI_OpenDoor", MakeAction<AI_OpenDoor>},
    {"Survivor.AI_RepairGenerator", MakeAction<AI_RepairGenerator>, "Repair"},
    {"Maniac.AI_FollowNearestSurvivor", MakeAction<AI_FollowNearestSurvivor>, "GoNearSurv"},
    {"Maniac.AI_FollowNearestSurvivorPowerOn", MakeAction<AI_FollowNearestSurvivorPowerOn>, "GoNearSurvPon"},
    {"Maniac.AI_FollowRandomSurvivor", MakeAction<AI_FollowRandomSurvivor>, "GoRandSurv"},
    {"Maniac.AI_FollowSteps", MakeAction<AI_FollowSteps>},
    {"Maniac.AI_GoToSurvivor", MakeAction<AI_GoToSurvivor>, "GotoSurv"},
    {"Maniac.AI_PursuitSurvivor", MakeAction<AI_PursuitSurvivor>, "PursuitSurv"},
    {"Maniac.AI_PatrolExits", MakeAction<AI_PatrolExits>},
    {"Maniac.AI_DestroyDoor", MakeAction<AI_DestroyDoor>},
    {"Maniac.AI_DestroyGenerator", MakeAction<AI_DestroyGenerator>, "DestroyGen"},
    {"Maniac.AI_TeleportSurvivor", MakeAction<AI_TeleportSurvivor>, "PortSurv"},
};

// The two parts are joined with nothing between them, so the dot in the table's names must come
// from one of them. The result points into the constant table and never expires.
const ActionClass* FindClass(const Data::GameDataStorage::AIAction& record) {
    const auto found = std::ranges::find(actionClasses, record.Class + record.Target, &ActionClass::name);
    return found == std::end(actionClasses) ? nullptr : found;
}

} // namespace

// Uses the same lookup as CreateAction, so it reports exactly the records for which that returns
// null.
void AIActionFactory::LogUnknownClasses() {
    for (const auto& record : Data::GameDataStorage::GetAIActions())
        if (!FindClass(record))
            Engine::LogError(Engine::Format(
                "config/ai.json: bots skip the action {0}, since there is no class {1}{2}",
                record.Action,
                record.Class,
                record.Target));
}

std::shared_ptr<AIBaseAction>
AIActionFactory::CreateAction(const Data::GameDataStorage::AIAction& record, PlayerAI& ai) {
    const ActionClass* const found = FindClass(record);
    if (!found) return nullptr;
    auto action = found->make(ai);
    // PlayerAI publishes this text as CurrentActionName when the action starts.
    action->DebugName = found->debugName;
    return action;
}

} // namespace GameCore::Common::Game::AI
