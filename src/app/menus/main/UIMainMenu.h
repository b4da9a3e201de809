#pragma once

#include "app/common/flow/Panels.h"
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

class UIMainMenu_DailyGift;

/// The screen between matches, which leads to all others.
class UIMainMenu final : public Engine::Component, public IMainScreen {
public:
    static const Engine::FieldTable fields;

    /// The panel in the panel pool.
    static Engine::Handle<UIMainMenu> instance();

    /// The last step of start-up: shows the resource bar, and reports a player's first arrival.
    void Init();
    /// Does nothing while the menu is hidden.
    void ShowQuiteDialog();
    /// Unlocks or locks a button, which has the objects "Label" and "Lock" beside it. A tap on the lock
    /// explains it by the term.
    static void SetButtonEnableStatus(
        const Engine::Handle<Engine::Button>& button, bool isActive, const std::string& denyTag = "");

    GameState state() const override { return GameState::MainMenu; }
    void BackButtonAction() override { ShowQuiteDialog(); }

private:
    using Button = Engine::Handle<Engine::Button>;

    void onCreate() override;
    void onFrame() override;

    void ShowVersion();
    void WireButtons();
    void WireSecretButton();
    void Follow(Data::Profile& profile);
    void BindOffers(Data::Profile& profile);
    void BindStoryQuests(Data::Profile& profile);
    void BindDailyQuests(Data::Profile& profile);

    Engine::Handle<Engine::TextLabel> labelVersion;
    Button exitButton, settingsButton, helpButton;
    Button playManiacButton, playSurvivorButton;
    Button questsButton, dailyQuestsButton;
    Button premiumButton, superOffer;
    Button secretBtn, otherBtn;
    Engine::Handle<UIMainMenu_DailyGift> dailyGift;
    Engine::Handle<Engine::SceneObject> maniacBadge, survivorBadge, storyBadge, dailyBadge;
    Engine::Handle<Engine::TextLabel> storyProgress, dailyProgress, dailyMultiplier, superOfferTimer;

    int countTap = 0; ///< taps in a row on `secretBtn`
    ConnectionCollector profileBindings;
    ConnectionCollector _connections;
};

} // namespace GameCore::UI
