#include "programs/vexmarrow/StandinScreens.h"

#include "engine/scene/templates/Template.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/UIRoot.h"
#include "standin/sdk/Sdks.h"

namespace Vexmarrow {
namespace {

/// Shows a screen until its button "Accept" or "Close" is clicked, which chooses the outcome.
template <class Outcome>
void Ask(std::string_view path, const std::function<void(Outcome)>& end, Outcome accepted, Outcome closed) {
    const auto screen = Engine::Template::Load(path).Instantiate(Engine::UIRoot::Current()->camera());
    const auto endOnClick = [&](std::string_view button, Outcome outcome) {
        // The handler captures copies because Ask has returned by the time of a click. It tells
        // the outcome last, so whatever that starts comes after this screen is hidden.
        screen->FindNamed(button)->Get<Engine::Button>()->onClick.Add([screen, end, outcome] {
            screen->active(false);
            screen->Destroy();
            end(outcome);
        });
    };
    endOnClick("Accept", accepted);
    endOnClick("Close", closed);
}

} // namespace

void UseStandinScreens(Standin::Sdks& sdks) {
    sdks.ads.play = [](Sdk::AdFormat, const Standin::AdNetwork::EndAd& end) {
        Ask("standin/Ad", end, Standin::AdOutcome::Watched, Standin::AdOutcome::Skipped);
    };
    sdks.store.confirm = [](const Sdk::ProductDetails&, const Standin::Store::EndPurchase& end) {
        Ask("standin/Purchase", end, Standin::PurchaseOutcome::Paid, Standin::PurchaseOutcome::Canceled);
    };
}

} // namespace Vexmarrow
