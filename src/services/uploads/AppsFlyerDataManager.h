#pragma once

#include "engine/scene/SceneObject.h"
#include "services/common/Attribution.h"

namespace GameCore::Net {

/// Uploads the conversion data once per run: when it has come or three minutes have passed, the player is
/// signed in and the kit is initialised.
class AppsFlyerDataManager final : public Engine::Component {
public:
    void SetData(const std::string& data);
    void SetError(const std::string& error);

private:
    void onFrame() override;

    Attribution::ConversionData conversion;
    float secondsLeft = 180;
};

} // namespace GameCore::Net
