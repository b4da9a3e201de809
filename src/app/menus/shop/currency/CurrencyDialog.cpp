/*
 * Wires the two buttons that the currency dialogs share: the main one runs the derived class's
 * Confirm and then closes, the second just closes. Derived dialogs call ShowButtons with the main
 * button's text when they start.
 */
#include "app/menus/shop/currency/CurrencyDialog.h"

#include "app/common/kit/MenuClick.h"
#include "app/common/kit/UIUniversalButton.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable CurrencyDialog::fields = Engine::Describe<CurrencyDialog>("CurrencyDialog")
    .Field("text", &CurrencyDialog::text)
    .Field("btnMain", &CurrencyDialog::btnMain)
    .Field("btnSecond", &CurrencyDialog::btnSecond);
// clang-format on

void CurrencyDialog::onCreate() {
    // Uses the plain click event, since Confirm brings its own sound.
    btnMain->button()->onClick.Add([this] {
        Confirm();
        Close();
    });
    OnMenuClick(btnSecond, [this] { Close(); });
}

void CurrencyDialog::ShowButtons(const std::string& mainText) {
    btnMain->object()->active(!mainText.empty());
    btnSecond->object()->active(!mainText.empty());
}

} // namespace GameCore::UI
