/*
 * Picks objects one by one at random from those at least a threshold away from all chosen so far.
 * The threshold starts at 0.75 of the mean distance between pairs and shrinks whenever no
 * candidate is left.
 */
#include "simulation/match/SpreadObjects.h"

#include "simulation/replication/GameInstance.h"
#include "tools/Extensions.h"

#include <algorithm>
#include <iterator>

namespace GameCore::Common::Game::SpreadObjects {
namespace {

// Picks and reductions of the threshold both use up attempts.
constexpr int MaxAttempts = 50;
constexpr float ThresholdFactor = 0.75f;

float MeanDistance(const Objects& objects) {
    float sum = 0;
    float pairs = 0;
    for (auto a = objects.begin(); a != objects.end(); ++a) {
        for (auto b = std::next(a); b != objects.end(); ++b, ++pairs) sum += (*a)->Distance(**b);
    }
    // Fewer than two objects form no pair.
    return pairs > 0 ? sum / pairs : 0;
}

Objects FarFromAll(const Objects& objects, const Objects& chosen, float threshold) {
    Objects far;
    for (const auto& object : objects) {
        const auto isApart = [&](const auto& other) {
            // Keeps a chosen object out even at a threshold of 0.
            return other != object && object->Distance(*other) >= threshold;
        };
        if (std::ranges::all_of(chosen, isApart)) far.push_back(object);
    }
    return far;
}

} // namespace

Objects InitObjectsSpreaded(const Objects& objects, std::size_t amount) {
    Objects chosen;
    float threshold = MeanDistance(objects) * ThresholdFactor;
    for (int attempt = 0; attempt < MaxAttempts && chosen.size() < amount; ++attempt) {
        if (auto next = Tools::Extensions::Random(FarFromAll(objects, chosen, threshold))) {
            chosen.push_back(std::move(next));
        } else {
            // A mean of 40 gives thresholds of 30, 22.5, 16.875 and so on.
            threshold *= ThresholdFactor;
        }
    }
    return chosen;
}

} // namespace GameCore::Common::Game::SpreadObjects
