/*
 * Implements what the objects of a match share: their place, the players working on them, their
 * subscriptions and their replication. Constructed collects the list of states once, and the
 * record methods then loop over that list, so a state missing from it is neither sent nor
 * received. Init ties the object to the level's clock and needs the level to be set. Dispose
 * undoes this and empties the list.
 */
#include "simulation/replication/GameInstance.h"

#include "engine/core/text/Format.h"
#include "engine/core/text/TypeName.h"
#include "messages/events.pb.h"
#include "simulation/match/IGameHost.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <algorithm>

namespace GameCore::Data {

GameInstance::GameInstance() = default;
// Defined here, where AbilityActors is complete, because actorLists has to delete its elements.
GameInstance::~GameInstance() = default;

// Kept out of the constructor, where virtual calls wouldn't reach the derived class. PreInit comes
// first because it makes states that GatherStates may then list.
void GameInstance::Constructed() {
    PreInit();
    states = GatherStates();
}

bool GameInstance::isServer() const { return level && level->isServer(); }

Events::GameInstanceType GameInstance::GetInstanceType() const { return Events::Default; }

Point GameInstance::GetPosition() const { return Position().value(); }

std::optional<Tools::Rectangle> GameInstance::Rect() const {
    if (!spawnPoint || !spawnPoint->hasRect) return std::nullopt;
    const std::vector<float>& raw = spawnPoint->rectRaw;
    // The raw data holds eight numbers, x and y for four corners, and y is negated: a first pair
    // of 3 and 4 gives the corner (3, -4). A shorter list makes at() throw.
    const auto corner = [&raw](std::size_t i) { return Point(raw.at(2 * i), -raw.at(2 * i + 1)); };
    return Tools::Rectangle(corner(0), corner(1), corner(2), corner(3));
}

// Read from the spawn data on first use and kept, unless the setter has given anchors before.
const std::vector<Point>& GameInstance::anchors() const {
    if (knownAnchors.empty() && spawnPoint) {
        const std::vector<float>& raw = spawnPoint->anchorsRaw;
        // Stops before an unpaired last number: 1, 2, 3 gives the one anchor (1, 2).
        for (std::size_t i = 0; i + 1 < raw.size(); i += 2) knownAnchors.emplace_back(raw[i], raw[i + 1]);
    }
    return knownAnchors;
}

Point GameInstance::GetAnchor(const PlayerObject& player) const {
    if (anchors().empty()) return GetPosition();
    // The check above is required, as std::ranges::min must not get an empty range. Of equally
    // near anchors the first wins.
    return std::ranges::min(anchors(), {}, [&player](Point anchor) { return player.Distance(anchor); });
}

bool GameInstance::IsPositionNearAnyAnchor(Point point, float precision) const {
    const auto isNear = [=](Point anchor) { return point.Distance(anchor) <= precision; };
    return anchors().empty() ? isNear(GetPosition()) : std::ranges::any_of(anchors(), isNear);
}

// Creates the list on first request, so even RemoveActor can add an empty one. The lists are held
// by pointer, so returned references stay valid when actorLists grows.
AbilityActors& GameInstance::GetAbilityActors(CharacterPropertyEnum property) {
    for (const auto& actors : actorLists) {
        if (actors->Property == property) return *actors;
    }
    return *actorLists.emplace_back(std::make_unique<AbilityActors>(property));
}

void GameInstance::AddActor(PlayerObject& player, CharacterPropertyEnum property) {
    GetAbilityActors(property).AddActor(player);
}

void GameInstance::RemoveActor(PlayerObject& player, CharacterPropertyEnum property) {
    GetAbilityActors(property).RemoveActor(player);
}

void GameInstance::Init() {
    // The handler captures a plain this, so the subscription must end before the object does;
    // tails takes care of it in Destroy or Dispose.
    level->timer.tickStream.Listen([this](float delta) { Update(delta); }).AddTo(tails);
}

void GameInstance::Dispose() {
    // Makes a second call harmless, including one that comes from within the disposal below.
    if (std::exchange(disposed, true)) return;
    // Subscriptions end first, so no tick reaches actors or states that are already disposed.
    tails.Dispose();
    for (const auto& actors : actorLists) actors->Dispose();
    for (IGameInstanceState* state : std::exchange(states, {})) state->Dispose();
}

Events::GameInstanceCreateInfo GameInstance::Create() {
    Events::GameInstanceCreateInfo info;
    info.set_instanceid(instanceId);
    info.set_uniqueid(uniqueId);
    info.set_instancetype(GetInstanceType());
    for (IGameInstanceState* state : states) state->AddDataToInfo(info);
    return info;
}

void GameInstance::Create(const Events::GameInstanceCreateInfo& info) {
    // The message field is cast to 16 bits, so ids have to stay within that range.
    instanceId = static_cast<std::int16_t>(info.instanceid());
    uniqueId = info.uniqueid();
    for (IGameInstanceState* state : states) state->GetDataFromInfo(info);
}

Events::GameInstanceUpdateInfo GameInstance::Serialize() {
    Events::GameInstanceUpdateInfo info;
    info.set_instanceid(instanceId);
    for (IGameInstanceState* state : states) state->AddDataToInfo(info, false);
    return info;
}

void GameInstance::Deserialize(const Events::GameInstanceUpdateInfo& info, float time) {
    instanceId = static_cast<std::int16_t>(info.instanceid());
    // The states also receive the time of the record, which the start record doesn't have.
    for (IGameInstanceState* state : states) state->GetDataFromInfo(info, time);
}

// Each state may fill the record, which stays empty if none has news for this viewer; then the
// message isn't touched. The id is set last, once there is something to send.
void GameInstance::CollectUpdate(std::optional<Events::UpdateStateMessage>& message, const ViewerTurn& turn) {
    std::optional<Events::GameInstanceUpdateInfo> record;
    for (IGameInstanceState* state : states) state->CollectUpdate(record, turn);
    if (!record) return;
    record->set_instanceid(instanceId);
    if (!message) message.emplace();
    *message->add_updatedobjects() = std::move(*record);
}

void GameInstance::ForceUpdateCurrentState() {
    for (IGameInstanceState* state : states) state->forceUpdate.Send();
}

void GameInstance::Log(std::string_view text) const {
    // Objects without a level or host drop the text silently.
    if (level && level->GameHost) level->GameHost->Log(text);
}

std::string GameInstance::ToString() const {
    // typeid on the dereferenced object gives the derived class: a class Foo with id 7 becomes
    // "Foo-7".
    return Engine::Format("{0}-{1}", Engine::SimpleTypeName(typeid(*this)), instanceId);
}

} // namespace GameCore::Data
