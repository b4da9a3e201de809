#pragma once

#include "engine/Resources.h"
#include "messages/clientProtocol.pb.h"
#include "world/Config.h"
#include "world/FreshConfig.h"
#include "world/GameConfigText.h"

namespace GameCore::Data {

/// Gives a test the game configuration that we develop with, and leaves none to the next test.
class DevelopmentConfig : FreshConfig {
public:
    DevelopmentConfig() { Config::OnSync(&message()); }

    static const Net::Rest::GameConfig& message() {
        static const Net::Rest::GameConfig parsed =
            GameConfigText::Parse(Engine::Resources::LoadText("config/game").value());
        return parsed;
    }
};

} // namespace GameCore::Data
