#pragma once

#include "app/common/flow/GameState.h"
#include "engine/core/Random.h"
#include "engine/core/math/Vector2.h"

#include <cstdint>
#include <functional>
#include <optional>

namespace Engine {
class ManualTime;
class UiDriver;
} // namespace Engine
namespace Standin {
struct Sdks;
}

namespace GameCore {

/// Plays the running application at random: taps, drags, keys, pauses and window sizes. It also decides when
/// and how ads and purchases end.
///
/// A player without any aim would never sit through a lobby, let alone a match. So on entering either, the
/// monkey draws how long it will refrain from leaving.
class Monkey {
public:
    Monkey(Engine::UiDriver& driver, Engine::ManualTime& clock, Standin::Sdks& standins, std::uint64_t seed);
    ~Monkey();

    /// Does one thing, which takes some frames. Afterwards the application may have quit.
    void Act();
    /// Lifts all fingers and keys, and ends the open ad or purchase.
    void LetGo();

    int frames() const { return frameCount; }

    /// Called after each of its frames.
    std::function<void()> afterFrame = [] {};

private:
    void TapControl();
    void TapAnywhere();
    void DragControl();
    void DragAnywhere();
    void KeepFingerDown();
    void PressBack();
    void UseKeyboard();
    void TurnWheel();
    void Idle();
    void Pause();
    void Resize();
    void AnswerSdk();
    /// Later ads and purchases end by themselves.
    void LeaveSdks();

    void FollowState();
    bool isPatient() const { return frameCount < patientUntil; }
    bool MayTouch(Engine::Vector2 point) const;
    void Stroke(Engine::Vector2 from, Engine::Vector2 to, int frames);
    void Wait(int frames);

    Engine::Vector2 AnyPoint();
    /// The centre of a control that a finger can reach, if there is one.
    Engine::Vector2 AnyControl();
    bool OneIn(int cases) { return random.Next(cases) == 0; }

    Engine::UiDriver& ui;
    Engine::ManualTime& time;
    Standin::Sdks& sdks;
    Engine::Random random;
    int frameCount = 0;
    int patientUntil = 0;
    GameState state = GameState::Error;
    std::optional<Engine::Vector2> restingFinger;
    std::function<void()> endOfSdkScreen;
};

} // namespace GameCore
