#pragma once

#include "engine/scene/SceneObject.h"

#include <optional>
#include <vector>

namespace GameCore::UI {

struct MatchOutcome;
class UIRewards_Element;
class UIRewardsRangElement;

/// The grid of the rewards: the statistics that earned something, then rank bonus, rating and premium.
class RewardTiles final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Records the rank before the match's result is in the profile.
    void Prepare(int charId);
    /// `premiumBonus` is in percent, and absent without premium.
    void Fill(const MatchOutcome& outcome, std::optional<int> premiumBonus);

    /// The seconds from the filling until the premium tile has appeared.
    float premiumDelay() const;

private:
    bool needsFrames() const override { return false; }

    /// Returns the number of tiles that it has filled.
    int AddStats(const MatchOutcome& outcome);
    void AddRating(const MatchOutcome& outcome, int step);

    std::vector<Engine::Handle<UIRewards_Element>> statTiles;
    Engine::Handle<UIRewards_Element> rankBonusTile, ratingTile, premiumTile;
    Engine::Handle<UIRewardsRangElement> rang;
};

} // namespace GameCore::UI
