#pragma once

#include "engine/core/Event.h"
#include "services/kit/domains/DomainSet.h"

#include <optional>

namespace Engine {
struct HttpResponse;
}

namespace QuendryKit::Infrastructure::DomainSelection {

struct DomainSelectionEvents {
    /// The winner of the race, or the configured URL if there was none. Empty without a race.
    std::string SelectedDomain;
    /// What `DomainSetStorage` has read or saved since the start.
    std::optional<DomainSet> knownDomains;
    /// The known domains of the configured environment. Throws for `Local`, which has none.
    static DomainSet CurrentDomainSet();

    Engine::Event<const DomainSet&, const std::string&> DomainSelectedEvent;
    Engine::Event<const DomainSet&> DomainSelectionFailed;
    /// With the domain, its response and the seconds that it took.
    Engine::Event<const DomainSet&, const std::string&, const Engine::HttpResponse&, float>
        DomainCheckCompleted;
};

} // namespace QuendryKit::Infrastructure::DomainSelection
