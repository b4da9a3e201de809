/*
 * Turns reports of an effect's progress into icons taken from a pool. Show finds the term of the
 * effect, sets up an element at the first report, and from then on only moves its bar until the
 * progress reaches 1. The map of elements records which kinds are on display, so a kind has one
 * icon at most.
 */
#include "app/match/hud/feedback/UIMapEffectsIcons.h"

#include "app/common/kit/SimpleObjectPool.h"
#include "app/match/hud/feedback/UIMapEffectsIcons_Element.h"
#include "engine/scene/templates/Describe.h"
#include "simulation/gameplay/effects/BaseEffect.h"

namespace GameCore::UI {
namespace {

using Common::Game::Effects::EffectType;

const std::map<EffectType, std::string> dictOfTexts{
    {EffectType::Slow, "Map_Effect_Slow"},
    {EffectType::Fear, "Map_Effect_Fear"},
    {EffectType::EnergyDrink, "Map_Effect_EnergyDrink"},
    {EffectType::Adrenaline, "Map_Effect_Adrenaline"},
    {EffectType::Stunned, "Map_Effect_Stunned"},
    {EffectType::Flashlight, "Map_Effect_Flashlight"},
    {EffectType::Madness, "Map_Effect_Madness"},
    {EffectType::Fury, "Map_Effect_Fury"},
    {EffectType::BloodRage, "Map_Effect_BloodRage"},
    {EffectType::Loneliness, "Map_Effect_Loneliness"},
    {EffectType::HolyWater, "Map_Effect_HolyWater"},
    {EffectType::Invisibility, "Map_Effect_Invisibility"},
    {EffectType::Mask, "Map_Effect_Mask"},
    {EffectType::Heart, "Map_Effect_Heart"},
    {EffectType::HealItem, "Map_Effect_HealItem"},
    {EffectType::HealItemSmall, "Map_Effect_HealItemSmall"},
    {EffectType::RepairItem, "Map_Effect_RepeairItem"},
    {EffectType::UnlockItem, "Map_Effect_UnlockItem"},
    {EffectType::Assistance, "Map_Effect_Assistance"},
    {EffectType::AuraOfWisdom, "Map_Effect_AuraOfWisdom"},
    {EffectType::ManiacSlowdown, "Map_Effect_ManiacSlowdown"},
};

} // namespace

// clang-format off
const Engine::FieldTable UIMapEffectsIcons::fields = Engine::Describe<UIMapEffectsIcons>("UIMapEffectsIcons")
    .Field("pool", &UIMapEffectsIcons::pool);
// clang-format on

void UIMapEffectsIcons::Show(const Common::Game::Effects::BaseEffect& effect, float progress) {
    const auto term = dictOfTexts.find(effect.effectType());
    if (term == dictOfTexts.end()) return;

    // Adds an empty handle for a kind that has no entry yet, which the checks below read as not
    // shown. Being a reference, it lets them fill or empty the entry in place.
    auto& element = dictOfElements[term->first];
    if (progress >= 1) {
        // The entry is emptied as the object is hidden, so the next report of this kind asks the
        // pool again. An effect that ends without having been shown needs nothing.
        if (element) std::exchange(element, nullptr)->object()->active(false);
        return;
    }
    if (!element) {
        element = pool->GetObject()->Get<UIMapEffectsIcons_Element>();
        element->Init(term->second);
    }
    // The bar runs down: a progress of 0.25 leaves it at 0.75.
    element->ShowRemaining(1 - progress);
}

} // namespace GameCore::UI
