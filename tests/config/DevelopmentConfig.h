#pragma once

#include "config/Config.h"
#include "config/FreshConfig.h"
#include "config/GameConfigText.h"
#include "engine/core/Resources.h"
#include "messages/clientProtocol.pb.h"

namespace GameCore::Data {

/// Gives a test the game configuration that we develop with, and leaves none to the next test.
class DevelopmentConfig : FreshConfig {
public:
    DevelopmentConfig() { Config::OnSync(&message()); }

    static const Net::Rest::GameConfig& message() {
        static const Net::Rest::GameConfig parsed =
            GameConfigText::Parse(Engine::Resources::LoadText("config/game").value(), "game.json");
        return parsed;
    }
};

} // namespace GameCore::Data
