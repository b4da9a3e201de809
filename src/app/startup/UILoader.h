#pragma once

#include "backend/common/MonoSingleton.h"
#include "engine/core/Random.h"
#include "engine/core/Routine.h"

namespace Engine {
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore {

/// The start-up's loading bar, with a hint that changes while it is shown.
class UILoader final : public MonoSingleton<UILoader> {
public:
    /// `LoadingPopupsPrefabs` runs before `LoadingPrefabs`.
    enum class Stages {
        Begin,
        Reflection,
        MainSceneLoading,
        MainSceneAwaking,
        LoadingTextures,
        LoadingPrefabs,
        LoadingPopupsPrefabs,
        WaitingProfile,
        End,
    };

    static const Engine::FieldTable fields;

    /// `progress` is that within the stage, from 0 to 1. Does nothing without a loading bar, or for
    /// an unknown stage.
    static void SetStage(Stages stage, float progress = 0);
    /// Shows another hint.
    void ChangeHint();

private:
    void onStart() override;
    Engine::Routine ChangeHints();
    void SetProgress(float value);

    Engine::Handle<Engine::Image> progres;
    Engine::Handle<Engine::SceneObject> gradient; ///< marks the edge of the fill
    Engine::Handle<Engine::TextLabel> hintField;
    Engine::Random random;
};

} // namespace GameCore
