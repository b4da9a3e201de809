#include "app/match/hud/bottom/UIItemButton.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/match/hud/LocalPlayer.h"
#include "app/match/hud/Refusal.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"
#include "services/analytics/GameMetrics.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {
namespace {

constexpr float FaintAlpha = 0.35f;
constexpr float ReadyPitch = 1.25f;

} // namespace

// clang-format off
const Engine::FieldTable UIItemButton::fields = Engine::Describe<UIItemButton>("UIItemButton")
    .Field("button", &UIItemButton::button)
    .Field("backFrame", &UIItemButton::backFrame)
    .Field("tint", &UIItemButton::tint)
    .Field("selection", &UIItemButton::selection)
    .Field("counter", &UIItemButton::counter)
    .Field("icon", &UIItemButton::icon)
    .Field("cooldownRing", &UIItemButton::cooldownRing)
    .Field("amount", &UIItemButton::amount)
    .Field("pulse", &UIItemButton::pulse);
// clang-format on

void UIItemButton::onCreate() { button->onClick.Add(this, &UIItemButton::OnClick); }

void UIItemButton::Init(const ICell<BaseItem*>& slotCell) {
    slotTails.Dispose();
    slotCell.Bind([this](BaseItem* next) { Fill(next); }).AddTo(slotTails);
}

void UIItemButton::ClearPos() {
    slotTails.Dispose();
    Fill(nullptr);
}

void UIItemButton::Fill(BaseItem* next) {
    tails.Dispose();
    shown = next;
    button->object()->active(shown != nullptr);
    backFrame->alpha(shown ? 1 : FaintAlpha);
    if (!shown) return;

    ShowPicture();
    counter->object()->active(!shown->unlimited().value());
    ShowCooldown(shown->GetCooldown().value());
    shown->GetCooldown()
        .ListenUpdates([this](float remaining) { OnCooldownChanged(remaining); })
        .AddTo(tails);
    shown->count().Bind([this](int count) { ShowCount(count); }).AddTo(tails);
    SetActive(selection->object(), shown->SelectedAsAutoCastItem).AddTo(tails);
}

void UIItemButton::ShowPicture() {
    const Engine::Sprite picture = MainResourcesCollection::GetItem_Icon(shown->item);
    icon->sprite(picture);
    tint->color = cooldownRing->color = picture.iconColor;
}

void UIItemButton::ShowCooldown(float remaining) {
    cooldownRing->fillAmount = 1 - remaining;
    icon->isGrey = remaining > 0;
    icon->alpha(icon->isGrey ? FaintAlpha : 1);
    tint->object()->active(remaining <= 0);
}

void UIItemButton::OnCooldownChanged(float remaining) {
    // A cooldown that vanishes right after its start hasn't run out.
    const bool hasRunOut = remaining <= 0 && cooldownRing->fillAmount > 0;
    ShowCooldown(remaining);
    if (!hasRunOut) return;
    AudioManager::Play(AudioList::MenuClick).Pitch(ReadyPitch);
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(pulse);
}

void UIItemButton::ShowCount(int count) {
    SetContent(amount, count);
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(pulse);
}

void UIItemButton::OnClick() {
    const Data::PlayerObject* const me = StartedLocalPlayer();
    if (!me) return;
    if (shown->GetCooldown().value() > 0) {
        AudioManager::Play(AudioList::MenuItemFly);
        return;
    }
    AudioManager::Play(AudioList::MenuClick);
    // First, since using the last unit empties the slot.
    Statistics::GameMetrics::SendItemUse(shown->item.role, "item_used", shown->item.name);
    const auto& current = me->playerAbilities->CurrentAbility;
    const auto* const before = current.value();
    me->playerItems->TriggerItem(shown);
    if (current.value() == before) Refuse(NotReadyTerm);
}

} // namespace GameCore::UI
