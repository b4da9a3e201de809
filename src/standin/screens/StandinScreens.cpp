/*
 * Connects the ad network and the store to screens on which the player picks the outcome.
 * `UseStandinScreens` replaces their callbacks, which then open a template, fill in its texts and
 * bind its buttons. While a screen is open the game's own back key action is disabled, and the
 * click that closes the screen enables it again. The outcome travels back through the `end`
 * callback that the ad network or the store passed in.
 */
#include "standin/screens/StandinScreens.h"

#include "app/common/flow/BackButtonAction.h"
#include "engine/scene/Input.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/UIRoot.h"
#include "standin/screens/ShopText.h"
#include "standin/sdk/Sdks.h"

namespace Standin {
namespace {

using Screen = Engine::Handle<Engine::SceneObject>;

// The template must hold an object of that name with a button on it, because the result of the
// search is used unchecked.
Engine::Handle<Engine::Button> ButtonOf(Engine::SceneObject& screen, std::string_view name) {
    return screen.FindNamed(name)->Get<Engine::Button>();
}

// Waits frame by frame for the back key, clicks once and ends. The key thus takes the same path as
// a tap on the button, including the cleanup in `EndOnClick`.
Engine::Routine ClickOnBackKey(Engine::Handle<Engine::Button> button) {
    while (!Engine::Input::Current().wasPressed(Engine::Key::Back)) co_yield Engine::NextFrame{};
    button->Click();
}

Engine::Handle<GameCore::UI::BackButtonAction> GameBackKey() {
    return Engine::Stage::Current().root()->Find<GameCore::UI::BackButtonAction>();
}

/// Like a screen of the platform, it takes the back key from the game. The key clicks on its button "Close".
Screen Open(std::string_view path) {
    const Screen screen = Engine::Template::Load(path).Instantiate(Engine::UIRoot::Current()->camera());
    GameBackKey()->enabled(false);
    const auto close = ButtonOf(*screen, "Close");
    Engine::Start(close, ClickOnBackKey(close));
    return screen;
}

// Makes a button close the screen and report the result. `end` runs last because it may lead to
// another screen: that one disables the game's back key when it opens, and enabling the key after
// that would let the game react underneath it.
void EndOnClick(const Screen& screen, std::string_view button, const std::function<void()>& end) {
    ButtonOf(*screen, button)->onClick.Add([screen, end] {
        GameBackKey()->enabled(true);
        screen->active(false);
        screen->Destroy();
        end();
    });
}

void ShowAd(Sdk::AdFormat format, std::size_t number, const AdNetwork::EndAd& end) {
    const Screen screen = Open("standin/Ad");
    const auto posters = screen->FindNamed("Posters")->children();
    // The remainder cycles through the posters: with 3 of them, ad number 4 displays the one at
    // index 1.
    posters[number % posters.size()]->active(true);

    // The ring can be inactive at this point, and is activated below for rewarded ads alone, so
    // the search has to include inactive objects.
    const auto ring = screen->FindNamed("Ring", Engine::Inactive::Include);
    if (format == Sdk::AdFormat::Rewarded) {
        ring->active(true);
        screen->FindNamed("Note")->Find<Engine::TextLabel>()->term("Standin_Ad_Rewarded");
    }
    // The fill is read at the click, not when the screen opens: 0.6 gives `Skipped`, 1 gives
    // `Watched`. Other formats report an outcome too, but `AdNetwork::End` heeds it just for
    // rewarded ads.
    EndOnClick(screen, "Close", [end, fill = ring->Get<Engine::Image>()] {
        end(fill->fillAmount < 1 ? AdOutcome::Skipped : AdOutcome::Watched);
    });
}

void ShowPurchase(const Sdk::ProductDetails& product, const Store::EndPurchase& end) {
    const Screen screen = Open("standin/Purchase");
    screen->FindNamed("Product")->Get<Engine::TextLabel>()->text(product.title);
    screen->FindNamed("Price")->Get<Engine::TextLabel>()->text(ShopText::PriceOf(product));
    EndOnClick(screen, "Accept", [end] { end(PurchaseOutcome::Paid); });
    EndOnClick(screen, "Close", [end] { end(PurchaseOutcome::Canceled); });
}

} // namespace

void UseStandinScreens(Sdks& sdks) {
    // The counter lives inside the lambda, which is why it is mutable. All formats share it, so
    // successive ads move on to the next poster whatever their format.
    sdks.ads.play = [number = std::size_t{0}](Sdk::AdFormat format, const AdNetwork::EndAd& end) mutable {
        ShowAd(format, number++, end);
    };
    // The profile lookup uses the product id as the title, so the shop's wording replaces it here.
    // An unknown id stays empty and is reported as unavailable by the store.
    sdks.store.find = [](const std::string& productId) {
        auto product = Store::FindInProfile(productId);
        if (product) product->title = ShopText::TitleOf(productId);
        return product;
    };
    sdks.store.confirm = ShowPurchase;
}

} // namespace Standin
