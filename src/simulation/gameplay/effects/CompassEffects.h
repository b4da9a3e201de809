#pragma once

#include "simulation/gameplay/effects/BaseEffect.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace GameCore::Common::Game::Effects {

/// Shows another player on its carrier's minimap, however far away.
class CompassEffect : public BaseEffect {
protected:
    /// Returns null if there is nobody to show.
    virtual PlayerObject* Target() const = 0;
    virtual std::string MessageTag() const = 0;

    void OnServerStart() override;
    void OnServerCancel() override;

private:
    void OnLocalStart() override;
    void OnLocalCancel() override;

    std::shared_ptr<Data::MinimapNotification> marker;
};

class ShowManiacEffect final : public CompassEffect {
public:
    EffectType effectType() const override { return EffectType::ShowManiac; }

private:
    PlayerObject* Target() const override;
    std::string MessageTag() const override { return "Map_message_maniacCompass"; }
};

/// Shows the nearest survivor who is on his feet, or else a random one.
class ShowSurvivorEffect final : public CompassEffect {
public:
    EffectType effectType() const override { return EffectType::ShowSurvivor; }

    Data::GameInstanceState<std::int16_t> targetPlayer; ///< an instance id, or 0

private:
    std::vector<IGameInstanceState*> GatherStates() override;
    PlayerObject* Target() const override;
    std::string MessageTag() const override { return "Map_message_survivorCompass"; }
    void OnServerStart() override;
    void OnServerCancel() override;

    PlayerObject* ChooseTarget() const;
};

} // namespace GameCore::Common::Game::Effects
