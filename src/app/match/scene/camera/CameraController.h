#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace Engine {
class Camera;
class Light;
} // namespace Engine

namespace GameCore {

class MoveController;
class SmoothFollow;

/// The camera rig of a match, which follows one character at a time.
class CameraController final : public Engine::Component {
public:
    using View = Engine::Handle<MoveController>;
    enum class SetUp { Classic, ThirdPerson, FirstPerson };

    static const Engine::FieldTable fields;

    void AddPlayer(const View& view) { players.push_back(view); }
    /// The camera jumps to the first view that it shows, and glides to later ones.
    void ShowPlayer(const View& view);
    void Reset();

    std::vector<View> players; ///< a view moves to the end when it is shown
    View currentPlayer;
    /// The camera that is drawn. It copies the selected set-up.
    Engine::Handle<Engine::Camera> dynamicCamera;
    /// Otherwise the camera follows from behind, and shows a cage from the inside.
    bool alwaysClassic = true;

private:
    void onStart() override;
    void onFrame() override;

    SetUp WantedSetUp() const;
    void Apply(SetUp setUp);
    void FitScreen();
    void SwitchLights();

    std::vector<Engine::Handle<SmoothFollow>> followers; // the cameras' containers, and the lights' anchor
    Engine::Handle<Engine::Camera> oldCamera, thirdPersonCamera, firstPersonCamera;
    Engine::Handle<Engine::Light> flashlight, pointlight;
    SetUp cameraState = SetUp::Classic;
};

} // namespace GameCore
