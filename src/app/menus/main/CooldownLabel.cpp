/*
 * Ties a label's text and visibility to one cell of remaining seconds.
 */
#include "app/menus/main/CooldownLabel.h"

#include "app/common/text/StringTools.h"
#include "reactive/bindings/ReactiveUI.h"

namespace GameCore::UI {

Subscription ShowCooldown(const Engine::Handle<Engine::TextLabel>& label, const ICell<int>& seconds) {
    return BindWidget(label, seconds, [](Engine::TextLabel& shown, int left) {
        shown.object()->active(left > 0);
        // At zero or below the text isn't updated, as the label is hidden by then.
        if (left > 0) shown.text(StringTools::SecondsToCooldownLocalize(left));
    });
}

} // namespace GameCore::UI
