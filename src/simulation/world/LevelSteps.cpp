/*
 * Keeps a list of ageing marks and publishes whether the maniac is close to one. The answer is
 * worked out again on each of the three events that can change it: the maniac moves, a mark is
 * laid, or marks run out.
 */
#include "simulation/world/LevelSteps.h"

#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <algorithm>

namespace GameCore::Common::Game {

LevelSteps::LevelSteps(const PlayerObject& hunter, float distance)
    : maniac(hunter), triggerDistance(distance) {
    maniac.position.OnChanged([this] { CheckManiac(); }).AddTo(connections);
    // The level is dereferenced here, so the maniac must already belong to one.
    maniac.level->timer.tickStream.Listen([this](float delta) { Tick(delta); }).AddTo(connections);
}

void LevelSteps::SpawnStep(Point position, float liveTime) {
    const Data::SpawnData* const spawn = maniac.level->maniacSpawn();
    if (liveTime <= 0 || (spawn && position.Distance(spawn->position) < Level::noStepsDistance)) return;
    marks.push_back({position, liveTime});
    CheckManiac();
}

void LevelSteps::Dispose() {
    connections.Dispose();
    ManiacOnAnyStep.Dispose();
}

void LevelSteps::Tick(float delta) {
    for (Mark& mark : marks) mark.timeLeft -= delta;
    // Ageing alone can't change the answer, only a removal can. A mark of 0.5 under ticks of 0.2
    // goes on the third.
    if (std::erase_if(marks, [](const Mark& mark) { return mark.timeLeft <= 0; })) CheckManiac();
}

void LevelSteps::CheckManiac() {
    const Point at = maniac.GetPosition();
    const auto isNear = [&](const Mark& mark) { return at.Distance(mark.position) <= triggerDistance; };
    ManiacOnAnyStep.value(std::ranges::any_of(marks, isNear));
}

} // namespace GameCore::Common::Game
