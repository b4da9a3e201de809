#pragma once

#include "backend/domains/DomainsSet.h"
#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"

#include <optional>
#include <vector>

namespace GameCore::Net::Rest {

enum class DomainCheckerStatus { None, Running, Done };

/// Chooses the backend client's base URL: the first candidate domain that echoes a probe.
///
///     co_yield Engine::Start(checker, checker->Check());
class VexmarrowDomainChecker final : public Engine::Component {
public:
    /// The stored candidates, or else those of the client's settings.
    static std::vector<DomainsSet> DomainsSets();
    static void DomainsSets(const std::vector<DomainsSet>& v);

    DomainCheckerStatus Status() const { return status; }
    const std::optional<Domain>& CurrentDomainInCheck() const { return chosen; }

    /// Keeps the base URL if no domain answers. A second check ends at once.
    Engine::Routine Check();
    /// Stores the backend's list of domains for the next start.
    static Engine::Routine UpdateDomains();

private:
    Engine::Routine Race(std::vector<Domain> domains);
    Engine::Routine GetDataAsync(Domain domain);
    void Choose(const Domain& domain, std::int64_t milliseconds);

    DomainCheckerStatus status = DomainCheckerStatus::None;
    std::optional<Domain> chosen;
};

} // namespace GameCore::Net::Rest
