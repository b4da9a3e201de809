/*
 * Runs the display of one tile at a time, driven by the time elapsed since Show. The card's active
 * state tells whether a tile is on display. A display ends through Stop when its time is over, the
 * card is clicked or the tile asks for it; the owner can also call Hide, which notifies nobody.
 */
#include "app/common/popups/toasts/UITilePopupPanel.h"

#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/popups/toasts/ITilePopup.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Widget.h"

#include <algorithm>

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UITilePopupPanel::fields = Engine::Describe<UITilePopupPanel>("UITilePopupPanel")
    .Field("card", &UITilePopupPanel::card)
    .Field("title", &UITilePopupPanel::title)
    .Field("resourceBar", &UITilePopupPanel::resourceBar)
    .Field("fadeInDuration", &UITilePopupPanel::fadeInDuration)
    .Field("showDuration", &UITilePopupPanel::showDuration)
    .Field("fadeOutDuration", &UITilePopupPanel::fadeOutDuration);
// clang-format on

void UITilePopupPanel::onCreate() {
    card->object()->Get<Engine::Button>()->onClick.Add(this, &UITilePopupPanel::Stop);
}

bool UITilePopupPanel::isShowing() const { return card->object()->active(); }

void UITilePopupPanel::Show(ITilePopup& popup) {
    elapsed = 0;
    card->alpha(0);
    card->object()->active(true);
    title->object()->active(popup.ShowTitle());
    resourceBar->active(!popup.ShowTitle());
    popup.OnForceClose.Add(this, &UITilePopupPanel::Stop);

    tileGO = popup.View();
    tileGO->parent(card->object(), Engine::Keep::Local);
    tileGO->transform().ResetLocal();
    tileGO->active(true);
}

void UITilePopupPanel::Hide() {
    card->object()->active(false);
    // Clearing the handle first means that a second Hide finds no tile to destroy.
    if (const auto tile = std::exchange(tileGO, nullptr)) tile->Destroy();
}

void UITilePopupPanel::Stop() {
    // Hiding comes before the notification, because a handler may show the next tile at once and
    // needs a free panel.
    Hide();
    OnTileShown.Raise();
}

void UITilePopupPanel::onFrame() {
    if (!isShowing() || !PopupManager::Instance()->IsEmpty()) return;
    elapsed += clock().frameTime();
    const float remaining = fadeInDuration + showDuration + fadeOutDuration - elapsed;
    if (remaining <= 0) return Stop();
    // The lowest of the three wins. With durations of 0.5, 2 and 0.5, at 2.75 s there remains
    // 0.25, so alpha is 0.5.
    card->alpha(std::min({elapsed / fadeInDuration, 1.f, remaining / fadeOutDuration}));
}

} // namespace GameCore::UI
