#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

namespace GameCore::Data {

/// Some of a match's viewers, by actor number. There are five at most, which a search walks through.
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
