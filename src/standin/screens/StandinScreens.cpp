#include "standin/screens/StandinScreens.h"

#include "app/common/flow/BackButtonAction.h"
#include "engine/scene/Input.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/UIRoot.h"
#include "standin/sdk/Sdks.h"

namespace Standin {
namespace {

Engine::Handle<Engine::Button> ButtonOf(Engine::SceneObject& screen, std::string_view name) {
    return screen.FindNamed(name)->Get<Engine::Button>();
}

Engine::Routine ClickOnBackKey(Engine::Handle<Engine::Button> button) {
    while (!Engine::Input::Current().wasPressed(Engine::Key::Back)) co_yield Engine::NextFrame{};
    button->Click();
}

/// Shows a screen until its button "Accept" or "Close" is clicked, which chooses the outcome. Like a screen
/// of the platform, it takes the back key from the game.
template <class Outcome>
void Ask(std::string_view path, const std::function<void(Outcome)>& end, Outcome accepted, Outcome closed) {
    const auto screen = Engine::Template::Load(path).Instantiate(Engine::UIRoot::Current()->camera());
    const auto gameBackKey = Engine::Stage::Current().root()->Find<GameCore::UI::BackButtonAction>();
    gameBackKey->enabled(false);
    const auto endOnClick = [&](std::string_view button, Outcome outcome) {
        ButtonOf(*screen, button)->onClick.Add([screen, gameBackKey, end, outcome] {
            gameBackKey->enabled(true);
            screen->active(false);
            screen->Destroy();
            end(outcome);
        });
    };
    endOnClick("Accept", accepted);
    endOnClick("Close", closed);

    const auto close = ButtonOf(*screen, "Close");
    Engine::Start(close, ClickOnBackKey(close));
}

} // namespace

void UseStandinScreens(Sdks& sdks) {
    sdks.ads.play = [](Sdk::AdFormat, const AdNetwork::EndAd& end) {
        Ask("standin/Ad", end, AdOutcome::Watched, AdOutcome::Skipped);
    };
    sdks.store.confirm = [](const Sdk::ProductDetails&, const Store::EndPurchase& end) {
        Ask("standin/Purchase", end, PurchaseOutcome::Paid, PurchaseOutcome::Canceled);
    };
}

} // namespace Standin
