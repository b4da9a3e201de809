#include "app/menus/shop/UIShop.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/shop/UIShop_Gold.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"

namespace GameCore::UI {
namespace {

constexpr float TimeOfProcessingRequestToStore = 45; // in seconds

} // namespace

// clang-format off
const Engine::FieldTable UIShop::fields = Engine::Describe<UIShop>("UIShop")
    .Field("btnBack", &UIShop::btnBack)
    .Field("tabs", &UIShop::tabs)
    .Field("frames", &UIShop::frames)
    .Field("goldPage", &UIShop::goldPage);
// clang-format on

Engine::Handle<UIShop> UIShop::instance() { return StateMachine::panelPool()->Get<UIShop>(); }

void UIShop::StandbyOfResponceFromStore(const ICell<bool>& responseReceived) {
    PopupManager::Instance()->InitializeStandbyScreen(
        PopupType::StandbyOfProcessingRequestToStore, responseReceived, TimeOfProcessingRequestToStore);
}

void UIShop::StandbyOfResponseFromYoomoney(const ICell<bool>& responseReceived) {
    PopupManager::Instance()->InitializeStandbyScreen(
        PopupType::StandbyOfProcessingRequestToYoomoney, responseReceived, TimeOfProcessingRequestToStore);
}

void UIShop::ShowPurchaseSuccess(const std::string& productId) {
    // The store also restores purchases unasked, which mustn't interrupt the start-up or a match.
    const GameState current = StateMachine::State();
    if (!StateMachine::GameIsLoaded() || current == GameState::Lobby || current == GameState::Game) return;

    OpenGoldFolderForce();
    goldPage->PurchaseSuccess(productId);
}

void UIShop::BackButtonAction() {
    Open(Folder::Silver);
    StateMachine::State(lastState);
}

void UIShop::onCreate() {
    OnMenuClick(btnBack, [this] { BackButtonAction(); });
    for (std::size_t i = 0; i < tabs.size(); ++i)
        tabs[i]->onValueChanged.Add([this, i](bool isOn) { OnTabSwitched(static_cast<Folder>(i), isOn); });
}

void UIShop::onEnable() { lastState = StateMachine::State(); }

void UIShop::Enter(Folder folder) {
    StateMachine::State(GameState::Shop);
    Open(folder);
}

void UIShop::Open(Folder folder) {
    activeFolder = folder;
    const auto index = static_cast<std::size_t>(folder);
    tabs[index]->isOn(true);
    for (std::size_t i = 0; i < frames.size(); ++i) frames[i]->active(i == index);
}

void UIShop::OnTabSwitched(Folder folder, bool isOn) {
    if (!isOn || folder == activeFolder) return;
    AudioManager::Play(AudioList::MenuClick);
    Open(folder);
}

} // namespace GameCore::UI
