#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

namespace GameCore::Data {

/// A set of viewers by actor number. Lookups are linear: a match has at most five.
class ViewerSet {
public:
    bool Has(std::int32_t actorNr) const { return std::ranges::find(actors, actorNr) != actors.end(); }
    void Set(std::int32_t actorNr, bool has) {
        if (has == Has(actorNr)) return;
        if (has) {
            actors.push_back(actorNr);
        } else {
            std::erase(actors, actorNr);
        }
    }
    void Clear() { actors.clear(); }

private:
    std::vector<std::int32_t> actors;
};

} // namespace GameCore::Data
