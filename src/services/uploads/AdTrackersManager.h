#pragma once

#include "backend/common/MonoSingleton.h"

#include <optional>
#include <string>

namespace GameCore::Net {

/// Reads the referrer that the application stored when it was installed, once per run.
class AdTrackersManager final : public MonoSingleton<AdTrackersManager> {
public:
    /// Returns an empty text if there is none.
    const std::string& GetRefferalString();

private:
    void UpdateGoogleId();

    std::optional<std::string> refferal;
};

} // namespace GameCore::Net
