/*
 * Fills the testers' list with the local player's properties and keeps them current. `onCreate`
 * picks the tables of lines for the maniac or for a survivor, and each property is bound so that a
 * change rewrites its line. Two values aren't bound: the critical chances are worked out once, and
 * the distance to the maniac is polled by a routine. Without a list, or in a release version,
 * `onCreate` returns before it subscribes to anything.
 */
#include "app/match/views/CharacterDebugInfo.h"

#include "app/common/flow/ActionManager.h"
#include "app/common/testers/UIDebugListInfo.h"
#include "engine/core/text/Format.h"
#include "engine/scene/RoutineRunner.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"

namespace GameCore {
namespace {

using DebugLine = CharacterDebugInfo::Line;
using Data::CharacterPropertyEnum;

constexpr DebugLine CommonLines[] = {{CharacterPropertyEnum::speed, "СКОР"}};
// The maniac's lines are split into two tables so that the critical chances can be added between
// them. A label also serves as the key of its line, so two properties with the same label would
// overwrite each other.
constexpr DebugLine SabotageLines[] = {
    {CharacterPropertyEnum::break_door, "УДР ДВЕР"},
    {CharacterPropertyEnum::break_generator, "УДР ГЕН"},
    {CharacterPropertyEnum::break_gate, "УДР ВРТ"},
};
constexpr DebugLine HuntLines[] = {
    {CharacterPropertyEnum::death_speedup, "ВРМ СМЕРТ БНС"},
    {CharacterPropertyEnum::repression, "РЕПРЕССИЯ"},
    {CharacterPropertyEnum::fear, "fear"},
    {CharacterPropertyEnum::pursuit, "pursuit"},
    {CharacterPropertyEnum::steps_speedup, "УСКР СЛЕД"},
};
constexpr DebugLine SurvivorLines[] = {
    {CharacterPropertyEnum::free, "ОСВОБОЖ"},
    {CharacterPropertyEnum::open_gate, "ВОРОТА"},
    {CharacterPropertyEnum::step_time, "ВРМ СЛЕДА"},
    {CharacterPropertyEnum::step_wounded_time, "ВРМ РАН СЛЕДА"},
    {CharacterPropertyEnum::repair, "ПОЧИНКА"},
    {CharacterPropertyEnum::heal, "ЛЕЧ"},
    {CharacterPropertyEnum::heal_self, "САМОЛЕЧ"},
    {CharacterPropertyEnum::death_time, "ВРМ СМЕРТИ"},
    {CharacterPropertyEnum::scream_pain_chance, "ШНС КР БОЛЬ"},
    {CharacterPropertyEnum::scream_fear_chance, "ШНС КР СТРХ"},
    {CharacterPropertyEnum::explosion_chance, "ШНС ВЗРЫВ"},
};

void ShowDebugLine(const std::string& label, const std::string& value) {
    // The list is looked up for each write, since bindings and the routine may run when there is
    // none.
    if (const auto list = UIDebugListInfo::Instance()) list->AddOrUpdate(label, value);
}

} // namespace

void CharacterDebugInfo::onCreate() {
    const auto list = UIDebugListInfo::Instance();
    if (!list || ActionManager::isReleaseVersion()) return;
    list->Clear();
    InitPropertyDebugInfo(CommonLines);
    if (player.IsManiac()) {
        InitPropertyDebugInfo(SabotageLines);
        ShowCriticalChances();
        InitPropertyDebugInfo(HuntLines);
    } else {
        Engine::Start(this, UpdateToManiacDistanceDebug());
        InitPropertyDebugInfo(SurvivorLines);
    }
}

void CharacterDebugInfo::onDestroy() {
    // The bindings end before the list is cleared, so that none of them can write a line into the
    // emptied list.
    tails.Dispose();
    if (const auto list = UIDebugListInfo::Instance()) list->Clear();
}

void CharacterDebugInfo::InitPropertyDebugInfo(std::span<const Line> lines) {
    for (const Line& line : lines) {
        const auto setup = player.playerProperties->GetPropertySetup(line.property);
        // A minimum and maximum of 0 together mean that there is no limit to show. With 1 and 3,
        // the text "(1/3)" follows the value.
        const bool isLimited = setup.min != 0 || setup.max != 0;
        const std::string range = isLimited ? Engine::Format("({0}/{1})", setup.min, setup.max) : "";
        // Both captures are copies: `range` is local to this pass of the loop, while the binding
        // lives until `tails` is disposed.
        const auto show = [line, range](float value) {
            ShowDebugLine(line.label, Engine::ToText(value) + range);
        };
        player.GetProperty(line.property)->Bind(show).AddTo(tails);
    }
}

// The chance against each survivor is the maniac's critical chance less what that survivor avoids.
// With 0.5 against 0.25 and 0, the line reads "0.25/0.5/". It is a snapshot, and later changes of
// either property don't reach it.
void CharacterDebugInfo::ShowCriticalChances() const {
    const float critical = player.GetProperty(CharacterPropertyEnum::critical)->value();
    std::string chances;
    for (const Data::PlayerObject* survivor : player.level->survivors()) {
        const float avoided = survivor->GetProperty(CharacterPropertyEnum::critical_avoid)->value();
        chances += Engine::Format("{0}/", critical - avoided);
    }
    ShowDebugLine("КРИТ", chances);
}

Engine::Routine CharacterDebugInfo::UpdateToManiacDistanceDebug() {
    // Both conditions are tested again after each half second, before the maniac is used. Once
    // there is no maniac, the routine ends for good and the last distance stays in the list.
    while (!player.Disposed() && player.level->maniac()) {
        ShowDebugLine("ДИСТ МАН", Engine::ToText(player.Distance(*player.level->maniac())));
        co_yield Engine::Seconds{0.5f};
    }
}

} // namespace GameCore
