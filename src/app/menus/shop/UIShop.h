#pragma once

#include "app/common/flow/Panels.h"
#include "engine/scene/SceneObject.h"
#include "reactive/fwd.h"

#include <string>
#include <vector>

namespace Engine {
class Button;
class Toggle;
} // namespace Engine

namespace GameCore::UI {

class UIShop_Gold;

/// The shop's screen: four folders behind tabs. Each folder's page refreshes itself when it is shown.
///
///     UIShop::instance()->OpenGoldFolderForce();
class UIShop final : public Engine::Component, public IMainScreen {
public:
    static const Engine::FieldTable fields;

    /// The panel in the panel pool.
    static Engine::Handle<UIShop> instance();

    // These enter the shop from any screen, and open the folder.
    void OpenGoldFolderForce() { Enter(Folder::Gold); }
    void OpenSilverFolderForce() { Enter(Folder::Silver); }
    void OpenSpecialOfferFolderForce() { Enter(Folder::SpecialOffer); }
    void OpenPremiumForce() { Enter(Folder::Premium); }

    // These open a standby screen while the store or a web payment is awaited: until the cell changes to
    // true, but for at most 45 s.
    static void StandbyOfResponceFromStore(const ICell<bool>& responseReceived);
    static void StandbyOfResponseFromYoomoney(const ICell<bool>& responseReceived);

    /// Opens the gold folder, and announces the product if it is a gold pack.
    void ShowPurchaseSuccess(const std::string& productId);

    GameState state() const override { return GameState::Shop; }
    /// Returns to the screen from which the shop was entered.
    void BackButtonAction() override;

private:
    /// In the order of the tabs and the frames.
    enum class Folder { Gold, Silver, SpecialOffer, Premium };

    void onCreate() override;
    void onEnable() override;

    void Enter(Folder folder);
    void Open(Folder folder);
    void OnTabSwitched(Folder folder, bool isOn);

    Engine::Handle<Engine::Button> btnBack;
    std::vector<Engine::Handle<Engine::Toggle>> tabs;
    std::vector<Engine::Handle<Engine::SceneObject>> frames;
    Engine::Handle<UIShop_Gold> goldPage;

    Folder activeFolder = Folder::Silver;
    GameState lastState = GameState::MainMenu;
};

} // namespace GameCore::UI
