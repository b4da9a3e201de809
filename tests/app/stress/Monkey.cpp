#include "app/stress/Monkey.h"

#include "app/common/flow/StateMachine.h"
#include "engine/core/Pick.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/time/ManualTime.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/UiDriver.h"
#include "engine/widgets/input/TouchArea.h"
#include "standin/sdk/Sdks.h"

#include <array>
#include <utility>

namespace GameCore {
namespace {

using Engine::Input;
using Engine::Key;
using Engine::Vector2;

constexpr int MovingFinger = 0, RestingFinger = 1;
constexpr std::array Keys{
    Key::W, Key::A, Key::S, Key::D, Key::Enter, Key::Backspace, Key::Delete, Key::Home, Key::Left};
constexpr std::array Words{"a", "Ann Lee", "Жук", "[FF0000]", "{0}", "%s\n", "🙂", "-1"};

} // namespace

Monkey::Monkey(
    Engine::UiDriver& driver, Engine::ManualTime& clock, Standin::Sdks& standins, std::uint64_t seed)
    : ui(driver), time(clock), sdks(standins), random(seed) {
    // Doesn't end the ad yet. The outcome is drawn now, one in three being skipped, and kept with
    // the callback until AnswerSdk or LetGo runs it.
    sdks.ads.play = [this](Sdk::AdFormat, const auto& end) {
        using enum Standin::AdOutcome;
        endOfSdkScreen = std::bind_front(end, OneIn(3) ? Skipped : Watched);
    };
    sdks.store.confirm = [this](const Sdk::ProductDetails&, const auto& end) {
        using enum Standin::PurchaseOutcome;
        endOfSdkScreen = std::bind_front(end, OneIn(3) ? Canceled : Paid);
    };
}

// The hooks capture this object, and would dangle if they stayed behind.
Monkey::~Monkey() { LeaveSdks(); }

void Monkey::LeaveSdks() {
    sdks.ads.play = Standin::AdNetwork(sdks.calls).play;
    sdks.store.confirm = Standin::Store(sdks.calls).confirm;
}

void Monkey::Act() {
    static constexpr std::pair<int, void (Monkey::*)()> PercentOfActions[] = {
        {46, &Monkey::TapControl},
        {6, &Monkey::TapAnywhere},
        {10, &Monkey::DragControl},
        {4, &Monkey::DragAnywhere},
        {5, &Monkey::KeepFingerDown},
        {4, &Monkey::PressBack},
        {5, &Monkey::UseKeyboard},
        {2, &Monkey::TurnWheel},
        {8, &Monkey::Idle},
        {1, &Monkey::Pause},
        {1, &Monkey::Resize},
        {8, &Monkey::AnswerSdk},
    };
    FollowState();
    // The percentages add up to 100, so every roll finds an action. A roll of 50 becomes 4 after
    // TapControl and -2 after TapAnywhere, which is then taken. If the sum were lower, the highest
    // rolls would do nothing.
    int roll = random.Next(100);
    for (const auto& [percent, action] : PercentOfActions) {
        if ((roll -= percent) < 0) return (this->*action)();
    }
}

void Monkey::LetGo() {
    // The exchange empties the member, so that the finger isn't lifted twice, and yields the point
    // where it last was.
    if (restingFinger) Input::Current().Release(RestingFinger, *std::exchange(restingFinger, {}));
    for (const Key key : Keys) Input::Current().ReleaseKey(key);
    // Comes before the frame below. A screen that opens in it then ends by itself and can't
    // overwrite the callback that AnswerSdk still has to run.
    LeaveSdks();
    Wait(1); // an ad or purchase of the last frame only opens now
    AnswerSdk();
}

void Monkey::TapControl() {
    const Vector2 point = AnyControl();
    // One tap in ten is held for 30 frames, as a long press. One in eight is followed by a second
    // tap at once.
    Stroke(point, point, OneIn(10) ? 30 : 1);
    if (OneIn(8)) Stroke(point, point, 1);
    Wait(random.Next(12));
}

void Monkey::TapAnywhere() {
    const Vector2 point = AnyPoint();
    Stroke(point, point, 1);
}

void Monkey::DragControl() {
    const Vector2 from = AnyControl();
    const Vector2 to = AnyControl();
    Stroke(from, to, random.Next(2, 20));
}

void Monkey::DragAnywhere() {
    const Vector2 from = AnyPoint();
    const Vector2 to = AnyPoint();
    Stroke(from, to, random.Next(2, 20));
}

// A second finger, which stays down during the next actions, as one on the joystick does.
void Monkey::KeepFingerDown() {
    // With a finger already down, this action lifts it instead.
    if (restingFinger) return Input::Current().Release(RestingFinger, *std::exchange(restingFinger, {}));
    const Vector2 from = AnyControl();
    if (!MayTouch(from)) return;
    Input::Current().Press(RestingFinger, from);
    Wait(1);
    // Remembered before the move, so that the later release happens where the finger really is.
    restingFinger = OneIn(2) ? from : AnyPoint();
    Input::Current().Move(RestingFinger, *restingFinger);
}

void Monkey::PressBack() {
    // In a lobby the back key would be a way out, just like the button that MayTouch guards.
    if (isPatient() && state == GameState::Lobby) return;
    Input::Current().PressKey(Key::Back);
    Wait(1);
    Input::Current().ReleaseKey(Key::Back);
    Wait(random.Next(12));
}

void Monkey::UseKeyboard() {
    if (Input::Current().wantsText) Input::Current().Type(Engine::Pick(random, Words));
    const Key key = Engine::Pick(random, Keys);
    // Toggles the key: it stays held through later actions until it is drawn again or LetGo
    // releases it.
    if (Input::Current().isHeld(key))
        Input::Current().ReleaseKey(key);
    else
        Input::Current().PressKey(key);
    Wait(1);
}

void Monkey::TurnWheel() {
    Input::Current().Hover(AnyPoint());
    Input::Current().Scroll(static_cast<float>(random.Next(-5, 6)));
    Wait(1);
}

void Monkey::Idle() { Wait(random.Next(OneIn(10) ? 250 : 40)); }

// A minimised window goes on with its frames; a phone may stop them for days.
void Monkey::Pause() {
    Engine::Stage::Current().Pause();
    Wait(random.Next(!isPatient() && OneIn(5) ? 600 : 20));
    // An application that has quit must not be resumed.
    if (Engine::Stage::Current().hasQuit()) return;
    // Moves the clock without running frames, so the application finds a sudden gap on its return.
    if (OneIn(4)) time.Advance(random.Next(OneIn(4) ? 200'000 : 2'000));
    Engine::Stage::Current().Resume();
    Wait(1);
}

void Monkey::Resize() {
    const int width = random.Next(480, 2560);
    const int height = random.Next(270, 1440);
    Input::Current().screenSize = {static_cast<float>(width), static_cast<float>(height)};
    Wait(1);
}

void Monkey::AnswerSdk() {
    // Empties the member before the call, so that the callback can't run twice, and a new one
    // stored during the call isn't wiped out.
    if (const auto end = std::exchange(endOfSdkScreen, {})) end();
}

void Monkey::FollowState() {
    if (std::exchange(state, StateMachine::State()) == state) return;
    // By default the patience ends at once. In a match three draws of four stay below 2,000
    // frames, while the fourth may reach almost 40,000, enough to see a long one through.
    patientUntil = frameCount;
    if (state == GameState::Lobby) patientUntil += random.Next(3'000);
    if (state == GameState::Game) patientUntil += random.Next(OneIn(4) ? 40'000 : 2'000);
}

bool Monkey::MayTouch(Vector2 point) const {
    const auto root = Engine::UIRoot::Current();
    const auto hit = root ? root->HitAt(point) : nullptr;
    // Only the one control that leads out of the current state is guarded, and only while the
    // patience lasts. Just the start of a touch is checked, so a drag may still end on it.
    if (!hit || hit->name() != (state == GameState::Lobby ? "BtnBack" : "Negative")) return true;
    return !isPatient();
}

void Monkey::Stroke(Vector2 from, Vector2 to, int frames) {
    // A refused stroke takes no frames at all.
    if (!MayTouch(from)) return;
    Input::Current().Press(MovingFinger, from);
    for (int frame = 1; frame <= frames; ++frame) {
        Wait(1);
        // With four frames the shares are 0.25, 0.5, 0.75 and 1, so the last move arrives exactly
        // where the finger is lifted.
        const float share = static_cast<float>(frame) / static_cast<float>(frames);
        Input::Current().Move(MovingFinger, Engine::Mathf::Lerp(from, to, share));
    }
    Input::Current().Release(MovingFinger, to);
    Wait(1);
}

void Monkey::Wait(int frames) {
    // Stops early when the application quits, so callers can't rely on the full number of frames.
    for (; frames > 0 && !Engine::Stage::Current().hasQuit(); --frames) {
        ui.Frame();
        ++frameCount;
        afterFrame();
    }
}

Vector2 Monkey::AnyPoint() {
    const Vector2 size = Input::Current().screenSize;
    return {
        size.x * static_cast<float>(random.NextDouble()), size.y * static_cast<float>(random.NextDouble())};
}

Vector2 Monkey::AnyControl() {
    const auto root = Engine::UIRoot::Current();
    if (!root) return AnyPoint();
    std::vector<Vector2> centres;
    const Engine::WidgetTree& tree = root->LayOut();
    for (const auto& node : tree.nodes()) {
        const auto area = node.object->Get<Engine::TouchArea>();
        if (!area) continue;
        const Vector2 center = node.toScreen.Bounds(area->rect()).center();
        // Drops controls that something else covers at their centre, since a touch there would
        // reach the other object.
        if (tree.HitAt(center).get() == node.object) centres.push_back(center);
    }
    return centres.empty() ? AnyPoint() : Engine::Pick(random, centres);
}

} // namespace GameCore
