#pragma once

#include "backend/controllers/UpgradesController.h"
#include "engine/scene/SceneObject.h"
#include "reactive/fwd.h"

#include <functional>

namespace Engine {
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

class UIUniversalButton;

/// One offer of the other-progress popup: to finish an upgrade at once for gold.
class UIBlockResearch final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The upgrade is the running one if `isCurrent`, otherwise one that hasn't started. It must outlive the
    /// collector, with which the offer ends.
    void Init(
        const Data::ProfileModel::Upgrade& upgrade,
        bool isCurrent,
        IConnectionCollector& tails,
        std::function<void()> onPaid);

private:
    void ShowSubject(Data::UpgradeTarget target);
    void ShowCharacter(int id, const std::string& gain);

    Engine::Handle<Engine::TextLabel> stateLabel;
    Engine::Handle<Engine::TextLabel> descriptionLabel;
    Engine::Handle<Engine::Image> photo;
    Engine::Handle<Engine::Image> emblem;
    Engine::Handle<UIUniversalButton> btnForceResearch;
};

} // namespace GameCore::UI
