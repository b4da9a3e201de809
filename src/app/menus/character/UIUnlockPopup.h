#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "config/Role.h"
#include "reactive/ConnectionCollector.h"

#include <functional>

namespace Engine {
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

class UIUniversalButton;

/// Sells a character's next equipment slot or a role's next workbench. Open it with an `UnlockPopupDTO`.
class UIUnlockPopup final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;

    void InitBuySlotPopUp(int charId);
    void InitBuyMachine(Data::Role role);
    void Offer(int price, std::function<void()> unlock);

    Engine::Handle<Engine::TextLabel> BuySlotHeaderLabel;
    Engine::Handle<Engine::TextLabel> BuySlotDescriptionLabel;
    Engine::Handle<UIUniversalButton> BuySlotBtn;
    ConnectionCollector connections;
};

} // namespace GameCore::UI
