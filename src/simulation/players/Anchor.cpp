/*
 * Counts down while the player's position stays within the radius of a point, and turns the flag
 * on at zero; moving out makes the new position the point and restarts the count.
 */
#include "simulation/players/Anchor.h"

#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Data {

Anchor::Anchor(const PlayerObject& player, float time, float distance)
    : stillTime(time), radius(distance), point(player.GetPosition()), timeLeft(time) {
    player.position.ListenUpdates([this](Point position) { OnMove(position); }).AddTo(connections);
    player.level->timer.tickStream.Listen([this](float delta) { OnTick(delta); }).AddTo(connections);
}

void Anchor::Refresh() {
    timeLeft = stillTime;
    active.value(false);
}

void Anchor::OnMove(Point position) {
    if (position.Distance(point) <= radius) return;
    point = position;
    Refresh();
}

void Anchor::OnTick(float delta) {
    // Once active, it stays so until a move out of the radius or a call of `Refresh`.
    if (active.value()) return;
    timeLeft -= delta;
    active.value(timeLeft <= 0);
}

} // namespace GameCore::Data
