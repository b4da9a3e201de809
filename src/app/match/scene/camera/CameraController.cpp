/*
 * Draws the match through one camera that takes over the settings of three others. `ShowPlayer`
 * points the followers and the audio listener at a character. After that `onFrame` refits the
 * field of view, calls `Apply` when the character's state asks for another set-up, and picks the
 * light by the local player's role. `cameraState` changes only in `Apply`, together with the
 * copied camera.
 */
#include "app/match/scene/camera/CameraController.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/SettingsController.h"
#include "app/match/scene/LevelController.h"
#include "app/match/scene/camera/SmoothFollow.h"
#include "app/match/views/MoveController.h"
#include "engine/scene/Input.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/scene/rendering/Light.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/tweens/Tweens.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore {
namespace {

constexpr float HorizontalFieldOfView = 19.2f; // the same at every aspect
constexpr float FirstPersonWidening = 6;
constexpr float ShowingHeight = 45;

} // namespace

const Engine::FieldTable CameraController::fields =
    Engine::Describe<CameraController>("CameraController")
        .Field("followers", &CameraController::followers)
        .Field("dynamicCamera", &CameraController::dynamicCamera)
        .Field("oldCamera", &CameraController::oldCamera)
        .Field("thirdPersonCamera", &CameraController::thirdPersonCamera)
        .Field("firstPersonCamera", &CameraController::firstPersonCamera)
        .Field("flashlight", &CameraController::flashlight)
        .Field("pointlight", &CameraController::pointlight)
        .Field("alwaysClassic", &CameraController::alwaysClassic);

// Called even though the state doesn't change, because `onFrame` applies a set-up only when it
// differs.
void CameraController::onStart() { Apply(cameraState); }

void CameraController::onFrame() {
    FitScreen(); // a player may resize the window
    if (!currentPlayer) return;
    if (WantedSetUp() != cameraState) Apply(WantedSetUp());
    SwitchLights();
}

void CameraController::ShowPlayer(const View& view) {
    // Read before `currentPlayer` is assigned. After `Reset` the next view counts as the first
    // again, so the camera jumps to it.
    const bool isFirst = !currentPlayer;
    currentPlayer = view;
    AudioManager::listener = view->object();
    for (const auto& follower : followers) {
        follower->target = view;
        if (isFirst) follower->SetStartPosition();
    }
    std::erase(players, view);
    players.push_back(view);

    const auto rise = dynamicCamera->object()->Get<Engine::TweenPosition>();
    // `from` has to be taken from the camera first, since `to` reuses its x and z and changes only
    // the height.
    rise->SetStartToCurrentValue();
    rise->to = {rise->from.x, ShowingHeight, rise->from.z};
    rise->ResetToBeginning();
    rise->PlayForward();
}

void CameraController::Reset() {
    players.clear();
    currentPlayer = nullptr;
}

// Needs a `currentPlayer` unless `alwaysClassic` is set, which is why `onFrame` checks for one
// first.
CameraController::SetUp CameraController::WantedSetUp() const {
    if (alwaysClassic) return SetUp::Classic;
    return currentPlayer->playerObject()->isLocked->value() ? SetUp::FirstPerson : SetUp::ThirdPerson;
}

void CameraController::Apply(SetUp setUp) {
    cameraState = setUp;
    const auto& source = setUp == SetUp::Classic ? oldCamera
        : setUp == SetUp::ThirdPerson            ? thirdPersonCamera
                                                 : firstPersonCamera;
    // Under the parent of the chosen camera, the drawn one is carried along in the same way.
    dynamicCamera->object()->parent(source->object()->parent());
    dynamicCamera->CopyFrom(*source);
    dynamicCamera->object()->Get<Engine::TweenPosition>()->enabled(false); // it would undo the placement
    FitScreen();
}

void CameraController::FitScreen() {
    const Engine::Vector2 screen = Engine::Input::Current().screenSize;
    const float widening = cameraState == SetUp::FirstPerson ? FirstPersonWidening : 1;
    // The vertical angle follows from the horizontal one: 1920 by 1080 gives 19.2 * 1080 / 1920 =
    // 10.8, and six times as much, 64.8, in first person.
    dynamicCamera->fieldOfView = widening * HorizontalFieldOfView * screen.y / screen.x;
}

void CameraController::SwitchLights() {
    const bool isOn = SettingsController::Instance()->EnableFlashLight;
    const bool isManiac = LevelController::me()->IsManiac();
    flashlight->enabled(isOn && !isManiac);
    pointlight->enabled(isOn && isManiac);
}

} // namespace GameCore
