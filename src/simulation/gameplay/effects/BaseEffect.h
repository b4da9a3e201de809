#pragma once

#include "simulation/fwd.h"
#include "simulation/gameplay/effects/EffectType.h"
#include "simulation/properties/PropertyCarriers.h"
#include "simulation/replication/GameInstanceState.h"
#include "simulation/replication/GameInstanceStateComplex.h"
#include "tools/serialization/StateFields.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace GameCore::Common::Game::Effects {

/// The duration that starts an effect without a time limit.
inline constexpr float Endless = 0;

/// A timed condition of one player. Only the server turns it on and off; every copy follows `durationSync`
/// and runs the hooks of its own kind.
class BaseEffect : public Data::GameInstanceStateComplex, public virtual Properties::IPropertyCarrier {
public:
    BaseEffect();

    /// Connects the hooks. An effect that is already on gets no start hook.
    void Init();
    /// Turns the effect on, or restarts it if the duration differs from the running one.
    void Start(float seconds);
    void Cancel();
    void Step(float delta);
    /// Sets a correction in seconds that is added to every later timed start.
    void FixDuration(float delta) { durationFix = delta; }
    /// Calls the action when the current run runs out, but not when it is cancelled.
    void OnPassed(const std::function<void()>& action) { passedStream.Listen(action).AddTo(runTails); }
    void Dispose() override;

    virtual EffectType effectType() const = 0;
    /// Whether the HUD lists the effect.
    virtual std::shared_ptr<ICell<bool>> IsShown() { return active(); }
    std::shared_ptr<ICell<bool>> active() const { return activeCell; }
    /// The whole length of the current run, in seconds.
    float duration() const { return ToSeconds(durationSync.value()); }
    bool endless() const { return durationSync.value() < 0; }
    bool IsLocal() const;
    /// True also without a carrier.
    bool IsServer() const;

    PlayerObject* carrier = nullptr; ///< null for an effect outside the players' sets
    Cell<float> progress;            ///< rises from 0 to 1, and is 1 while the effect is off
    Data::GameInstanceState<std::int16_t> durationSync; ///< hundredths of a second; 0 is off, -1 endless
    OnceEmptyStream passedStream;                       ///< sent on the server when the time runs out

protected:
    static float ToSeconds(std::int16_t durationValue);
    static const Tools::StateFields<IGameInstanceState, BaseEffect>& States();
    std::vector<IGameInstanceState*> GatherStates() override;

    /// Returns null in a level without survivors.
    PlayerObject* RandomSurvivor() const;

    virtual void OnServerInit() {}
    virtual void OnLocalInit() {} ///< on every copy off the server
    virtual void OnServerStart() {}
    virtual void OnServerCancel() {}
    virtual void OnLocalStart() {}
    virtual void OnLocalCancel() {}
    virtual void OnRemoteStart() {}
    virtual void OnRemoteCancel() {}

    ConnectionCollector tails;    ///< disposed with the effect
    ConnectionCollector runTails; ///< disposed whenever the effect turns off

private:
    void OnStarted();
    void OnCanceled();

    std::shared_ptr<ICell<bool>> activeCell;
    float durationFix = 0;
    bool inited = false;
};

} // namespace GameCore::Common::Game::Effects
