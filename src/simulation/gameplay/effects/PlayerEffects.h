#pragma once

#include "simulation/gameplay/effects/BaseEffect.h"
#include "simulation/properties/PropertyCarrierSet.h"

#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <typeindex>
#include <utility>
#include <vector>

namespace GameCore::Common::Game::Effects {

/// One instance of every effect class for one player. Starts and cancellations may be requested on any copy;
/// only the server follows them.
///
///     effects.StartEffect<SlowEffect>([](SlowEffect& slow) { slow.speed.value(-0.3f); }, 4);
class PlayerEffects final : public Data::GameInstanceStateComplex, public Properties::PropertyCarrierSet {
public:
    explicit PlayerEffects(PlayerObject& owner);

    /// Initialises the effects and steps them on the level's timer. Called once the level's objects exist.
    void Start();
    void Dispose() override;

    /// Matches the exact class. Returns null for a class that isn't in the set.
    BaseEffect* GetEffect(std::type_index type) const;
    template <class TEffect>
    TEffect* GetEffect() const {
        return static_cast<TEffect*>(GetEffect(typeid(TEffect)));
    }
    template <class TEffect>
    bool HasEffect() const {
        const BaseEffect* const effect = GetEffect(typeid(TEffect));
        return effect && effect->active()->value();
    }

    void StartEffect(std::type_index type, float duration);
    template <class TEffect>
    void StartEffect(float duration) {
        StartEffect(typeid(TEffect), duration);
    }
    /// `initAction` runs on every copy, before the start.
    template <class TEffect, std::invocable<TEffect&> Init>
    void StartEffect(const Init& initAction, float duration) {
        initAction(static_cast<TEffect&>(Member(typeid(TEffect))));
        StartEffect<TEffect>(duration);
    }
    /// Calls `onPass` when this run runs out, but not when it is cancelled.
    template <class TEffect, std::invocable<TEffect&> Init>
    void StartEffect(const Init& initAction, float duration, const std::function<void()>& onPass) {
        StartEffect<TEffect>(initAction, duration);
        Member(typeid(TEffect)).OnPassed(onPass);
    }
    template <class TEffect>
    void CancelEffect() {
        CancelEffect(typeid(TEffect));
    }

    /// Keeps the effect on while the condition, or that of another binding, is true. The latest start decides
    /// its values. The caller owns the subscription.
    template <class TEffect, std::invocable<TEffect&> Init>
    Subscription BindEffect(const ICell<bool>& condition, Init initAction, float duration) {
        const auto follow =
            [this, initAction = std::move(initAction), duration, wasOn = false](bool on) mutable {
                int& holders = bindingsHolding[typeid(TEffect)];
                holders += int{on} - int{std::exchange(wasOn, on)};
                if (on) StartEffect<TEffect>(initAction, duration);
                if (holders == 0) CancelEffect<TEffect>();
            };
        return condition.Bind(follow);
    }
    template <class TEffect>
    Subscription BindEffect(const ICell<bool>& condition, float duration) {
        const auto keepValues = [](TEffect&) {};
        return BindEffect<TEffect>(condition, keepValues, duration);
    }

    /// Every class of effects, also those that no player has.
    static const std::vector<std::type_index>& AllTypes();

    bool IsServer() const;
    bool IsLocal() const;
    bool IsRemote() const { return !IsLocal() && !IsServer(); }

    /// The effects in the order of their replication keys.
    auto begin() const { return effects.begin(); }
    auto end() const { return effects.end(); }

private:
    std::vector<IGameInstanceState*> GatherStates() override { return NumberInOrder(effects); }
    std::vector<Contributor> Contributors() override;

    /// Throws for a class that isn't in the set.
    BaseEffect& Member(std::type_index type) const;
    void CancelEffect(std::type_index type);
    void Tick(float delta);

    PlayerObject* player;
    std::vector<std::shared_ptr<BaseEffect>> effects;
    std::map<std::type_index, int> bindingsHolding; ///< how many conditions keep an effect on
    ConnectionCollector tails;
};

} // namespace GameCore::Common::Game::Effects
