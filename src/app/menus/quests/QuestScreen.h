#pragma once

#include "app/common/flow/Panels.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Button;
class ScrollView;
class Tweener;
} // namespace Engine

namespace GameCore::Data {
class Profile;
}

namespace GameCore::UI {

/// What the screens of the daily and the story quests share: a list that fades in, scrolled to its start.
class QuestScreen : public Engine::Component, public IMainScreen {
public:
    static const Engine::FieldTable fields;

protected:
    void onEnable() override;

    /// Called for each new profile, after `_collector` has been disposed.
    virtual void Follow(Data::Profile& profile) = 0;

    ConnectionCollector _collector;

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::Button> CloseButton;
    Engine::Handle<Engine::ScrollView> _scroll;
    Engine::Handle<Engine::Tweener> _tweenAlpha;
    ConnectionCollector connections;
};

} // namespace GameCore::UI
