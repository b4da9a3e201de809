#pragma once

#include "app/common/flow/Panels.h"
#include "app/common/resourcebar/RewardEffectDTO.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::Data {
class Profile;
}

namespace GameCore::UI {

/// The bar at the top right of the menus, with the profile's level, gold and silver.
class UIReferenceResources final : public Engine::Component, public IUIRootNode {
public:
    static const Engine::FieldTable fields;

    /// The panel in the panel pool.
    static Engine::Handle<UIReferenceResources> Instance();

    /// Shows the bar, which every switch of the screen hides.
    void Init() { object()->active(true); }

    // The amounts shown. The labels count up or down to a new one.

    int Gold() const { return gold; }
    void Gold(int v);
    int Silver() const { return silver; }
    void Silver(int v);

    /// Flies coins from a world position to the bar, and counts each one as it arrives. Sets the currency's
    /// `SingleAccrual` flag, and clears it before `onEnded`. The bar never passes the profile's amount, and
    /// ends on it.
    void FlyGold(
        Engine::Vector3 from,
        int amount,
        std::optional<float> pause = {},
        std::function<void()> onEnded = {});
    void FlySilver(
        Engine::Vector3 from,
        int amount,
        std::optional<float> pause = {},
        std::function<void()> onEnded = {});
    /// Flies sparks to the level, which follows the profile all the same.
    void FlyExperience(
        Engine::Vector3 from,
        int amount,
        std::optional<float> pause = {},
        std::function<void()> onEnded = {});

    // While one is set, the bar ignores the profile's changes of that currency. Set it before the answer with
    // a reward is synced, so that the coins don't count the reward a second time.

    bool SingleAccrualOfGold = false;
    bool SingleAccrualOfSilver = false;

    /// Clears both, and shows the profile's amounts.
    void Release();

private:
    void onCreate() override;
    void Follow(Data::Profile& profile);
    void EffectOfCurrencyAccrual(int& shown, int amount, Engine::TextLabel& label) const;

    Engine::Handle<Engine::TextLabel> levelLabel;
    Engine::Handle<Engine::TextLabel> goldLabel;
    Engine::Handle<Engine::TextLabel> silverLable;
    Engine::Handle<Engine::Button> levelButton;
    Engine::Handle<Engine::Button> goldButton;
    Engine::Handle<Engine::Button> silverButton;
    Engine::Handle<Engine::SceneObject> LevelIcon;
    Engine::Handle<Engine::SceneObject> GoldIcon;
    Engine::Handle<Engine::SceneObject> SilverIcon;

    // No profile has -1, so its first amounts are shown even if they are 0.
    int gold = -1;
    int silver = -1;
    bool _inited = false;
    ConnectionCollector profileBindings;
    ConnectionCollector connections;
};

} // namespace GameCore::UI
