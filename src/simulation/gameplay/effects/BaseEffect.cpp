/*
 * Runs a timed effect from one replicated number, `durationSync`. On the server `Start` writes a
 * length into it and `Cancel` writes 0; a new value resets `progress`, and a switch between zero
 * and non-zero calls the start or cancel hooks. `Step` advances `progress` and, on the server,
 * ends a timed run. `Init` makes these connections, and `carrier` should be set before it, because
 * it decides which hooks run.
 */
#include "simulation/gameplay/effects/BaseEffect.h"

#include "engine/core/math/Numbers.h"
#include "reactive/operators/Map.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "tools/serialization/ReflectionUtil.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace GameCore::Common::Game::Effects {

namespace {

constexpr float StepsPerSecond = 100;
constexpr float ShortestRun = 0.1f;
constexpr std::int16_t EndlessRun = -1;

/// Clamps to the longest run that fits: a wrapped value would mean endless.
std::int16_t ToDurationValue(float seconds) {
    // 400 s would be 40000 steps and becomes 32767, or 327.67 s. A total of 0 or less still gives
    // 10 steps, so a timed start never writes 0 (off) or -1.
    constexpr float Longest = std::numeric_limits<std::int16_t>::max();
    const float steps = std::min(Longest, std::max(ShortestRun, seconds) * StepsPerSecond);
    return static_cast<std::int16_t>(Engine::Truncate(steps));
}

} // namespace

BaseEffect::BaseEffect() : activeCell(Map(durationSync, [](std::int16_t value) { return value != 0; })) {
    UpdateFrequency(Tools::StateUpdateFrequency::HighFrequency);
}

const Tools::StateFields<Data::IGameInstanceState, BaseEffect>& BaseEffect::States() {
    // The duration comes last, so that a receiver has the other values when the effect turns on.
    static const Tools::StateFields<IGameInstanceState, BaseEffect> fields{
        {"durationSync", Tools::GameInstanceStatePhase::Post, &BaseEffect::durationSync}};
    return fields;
}

// A subclass with states of its own overrides this and must include `States()`, or `durationSync`
// would not be gathered.
std::vector<Data::IGameInstanceState*> BaseEffect::GatherStates() {
    return Tools::ReflectionUtil::GatherStateFieldsSortedByPhaseAndName(*this, States());
}

void BaseEffect::Init() {
    if (std::exchange(inited, true)) return;
    durationSync.Bind([this](std::int16_t value) { progress.value(value == 0 ? 1 : 0); }).AddTo(tails);
    activeCell->ListenUpdates([this](bool on) { on ? OnStarted() : OnCanceled(); }).AddTo(tails);
    IsServer() ? OnServerInit() : OnLocalInit();
}

void BaseEffect::Start(float seconds) {
    if (!IsServer()) return;
    // `Endless` is tested before the correction is added, so a correction can't turn a timed start
    // into an endless one.
    durationSync.value(seconds == Endless ? EndlessRun : ToDurationValue(durationFix + seconds));
}

void BaseEffect::Cancel() {
    if (IsServer()) durationSync.value(0);
}

void BaseEffect::Step(float delta) {
    if (durationSync.value() <= 0) return;
    // In a 2 s run, a tick of 0.05 s adds 0.025.
    progress.value(progress.value() + delta / duration());
    if (!IsServer() || progress.value() < 1) return;
    // Sent before `Cancel`, which disposes `runTails` and with them the `OnPassed` listeners.
    passedStream.Send();
    Cancel();
}

void BaseEffect::Dispose() {
    runTails.Dispose();
    tails.Dispose();
    GameInstanceStateComplex::Dispose();
}

bool BaseEffect::IsLocal() const { return carrier && carrier->isLocal; }
bool BaseEffect::IsServer() const { return !carrier || carrier->isServer(); }

float BaseEffect::ToSeconds(std::int16_t durationValue) { return durationValue / StepsPerSecond; }

PlayerObject* BaseEffect::RandomSurvivor() const {
    const auto& survivors = carrier->level->survivors();
    if (survivors.empty()) return nullptr;
    return survivors[carrier->level->random.GetRandomFromRange(static_cast<std::int32_t>(survivors.size()))];
}

void BaseEffect::OnStarted() {
    runTails.Dispose(); // the previous run may have been cancelled before its start hook subscribed
    // A copy that is both server and local runs both hooks, the server's first.
    if (IsServer()) OnServerStart();
    if (IsLocal()) OnLocalStart();
    if (!IsLocal() && !IsServer()) OnRemoteStart();
}

void BaseEffect::OnCanceled() {
    runTails.Dispose();
    if (IsServer()) OnServerCancel();
    if (IsLocal()) OnLocalCancel();
    if (!IsLocal() && !IsServer()) OnRemoteCancel();
}

} // namespace GameCore::Common::Game::Effects
