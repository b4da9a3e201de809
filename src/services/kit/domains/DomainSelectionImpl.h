#pragma once

#include "services/kit/Task.h"
#include "services/kit/domains/DomainSet.h"

namespace QuendryKit::Infrastructure::DomainSelection::DomainSelectionImpl {

/// Probes all domains at once. The result is the first that answers, or empty if none does; among those that
/// answer in the same frame, the one listed first. The task ends a second after it has its result.
Tools::Task<std::string> FindBestDomain(DomainSet set);

} // namespace QuendryKit::Infrastructure::DomainSelection::DomainSelectionImpl
