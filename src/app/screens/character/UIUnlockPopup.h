#pragma once

#include "app/ui/framework/PopupDialogInfo.h"
#include "backend/common/Callback.h"
#include "config/Role.h"

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// Sells a character's next equipment slot or a role's next workbench. Open it with an `UnlockPopupDTO`.
class UIUnlockPopup final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;

    void InitBuySlotPopUp(int charId);
    void InitBuyMachine(Data::Role role);
    void Offer(int price, Callback<> unlock);

    Engine::Handle<Engine::TextLabel> BuySlotHeaderLabel;
    Engine::Handle<Engine::TextLabel> BuySlotDescriptionLabel;
    Engine::Handle<Engine::Button> BuySlotBtn;
};

} // namespace GameCore::UI
