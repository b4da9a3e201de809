#pragma once

namespace GameCore::Data {
class GameInstance;
class PlayerObject;
} // namespace GameCore::Data

/// Splits a reward among the survivors who work on the same object of the match.
namespace GameCore::UI::PlayerRewardFinishing {

/// Call it while the player works on the object.
void UpdateState(const Data::PlayerObject& carrier, const Data::GameInstance& target);
/// Whether the player has worked on the object within the last half second.
bool CheckState(const Data::PlayerObject& carrier, const Data::GameInstance& target);
/// The share of each survivor who is working on the object; 0 if nobody is.
int GetRewardValue(float maxReward, const Data::GameInstance& target);

} // namespace GameCore::UI::PlayerRewardFinishing
