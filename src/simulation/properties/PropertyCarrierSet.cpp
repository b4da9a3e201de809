/*
 * Combines what a set's carriers contribute into reactive cells. The getters ask the derived class
 * for its Contributors, find those that implement the matching interface by dynamic_cast, and
 * merge their cells into one. The result is cached per key, so a later change of the contributors
 * isn't seen until ClearSums runs. GetPropertyCarriers takes another path: it filters the cells
 * from Places and builds new ones on each call.
 */
#include "simulation/properties/PropertyCarrierSet.h"

#include "reactive/cells/AnonymousCellWithDependencies.h"
#include "reactive/operators/Aggregates.h"
#include "reactive/operators/Map.h"

#include <initializer_list>

namespace GameCore::Common::Game::Properties {

using Data::CharacterAttributeEnum;
using Data::CharacterPropertyEnum;

namespace {

// Each term merges the contributor's inForce cell with its contribution, so the sum follows both
// without being rebuilt. With contributions of 2 and 3, the sum is 5, and it falls to 2 while the
// second isn't in force. A carrier that returns cells for several keys adds a term for each.
template <class Interface, class Key, class T>
std::shared_ptr<ICell<T>> SumOfContributions(
    const auto& contributors,
    std::shared_ptr<ICell<T>> (Interface::*contribution)(Key),
    std::initializer_list<Key> keys) {
    CellPointers<T> terms;
    for (const auto& [carrier, inForce] : contributors) {
        auto* const contributing = dynamic_cast<Interface*>(carrier);
        if (!contributing) continue;
        for (const Key key : keys) {
            if (const auto term = (contributing->*contribution)(key)) {
                terms.push_back(Merge(inForce, term, [](bool counts, T v) { return counts ? v : T(); }));
            }
        }
    }
    return MergeSum(terms);
}

/// `MapWithDeepCells` for a getter whose cell has no value type.
std::shared_ptr<ICell<IPropertyCarrier*>>
FilterPlace(const std::shared_ptr<ICell<IPropertyCarrier*>>& place, const CarrierFilter& filter) {
    using Filtered = AnonymousCellWithDependencies<IPropertyCarrier*>;
    // The filter also gets null, when the place is empty or its carrier isn't in force, so it has
    // to accept that.
    const auto select = [input = Input(place), implements = filter.implements] {
        IPropertyCarrier* const carrier = input->value();
        return implements(carrier) ? carrier : nullptr;
    };
    // The place tells when the carrier changes; this getter adds the carrier's own cell, whose
    // value can change while the carrier stays the same.
    const std::vector<Filtered::DependencyGetter> watched{filter.watchedCell};
    return Keep<IPropertyCarrier*>(std::make_unique<Filtered>(select, watched, Cells{place}), {place});
}

} // namespace

std::shared_ptr<ICell<int>> PropertyCarrierSet::GetAttributeBonus(CharacterAttributeEnum attribute) {
    // Looking up the key inserts an empty slot, which is filled below. A std::map keeps the
    // reference valid even if other keys are inserted meanwhile.
    auto& sum = attributeBonuses[attribute];
    if (sum) return sum;
    // A carrier that gives 2 for this attribute and 1 for AllAttributes adds 3.
    return sum = SumOfContributions(
               Contributors(),
               &IAttributeBonusProperty::GetAttributeBonus,
               {attribute, CharacterAttributeEnum::AllAttributes});
}

std::shared_ptr<ICell<float>> PropertyCarrierSet::GetAttributeModifier(CharacterAttributeEnum attribute) {
    auto& sum = attributeModifiers[attribute];
    if (sum) return sum;
    return sum = SumOfContributions(
               Contributors(),
               &IAttributeModifierProperty::GetAttributeModifier,
               {attribute, CharacterAttributeEnum::AllAttributes});
}

std::shared_ptr<ICell<float>> PropertyCarrierSet::GetPropertyBonus(CharacterPropertyEnum property) {
    auto& sum = propertyBonuses[property];
    if (!sum) sum = SumOfContributions(Contributors(), &IPropertyBonusProperty::GetPropertyBonus, {property});
    return sum;
}

std::shared_ptr<ICell<float>> PropertyCarrierSet::GetPropertyModifier(CharacterPropertyEnum property) {
    auto& sum = propertyModifiers[property];
    if (sum) return sum;
    return sum = SumOfContributions(
               Contributors(), &IPropertyModifierProperty::GetPropertyModifier, {property});
}

std::shared_ptr<ICell<bool>> PropertyCarrierSet::GetCanSeeEventProperty(Data::MinimapEvent event) {
    auto& visible = visibleEvents[event];
    if (visible) return visible;
    CellPointers<bool> answers;
    for (const Contributor& contributor : Contributors()) {
        auto* const seer = dynamic_cast<ICanSeeEventProperty*>(contributor.carrier);
        // A carrier may lack the interface or return null for this event; neither gives an answer
        // to merge.
        if (auto answer = seer ? seer->GetCanSeeEventProperty(event) : nullptr) answers.push_back(answer);
    }
    return visible = MergeAnyTrue(answers);
}

PropertyCarrierSet::CarrierCells PropertyCarrierSet::GetPropertyCarriers(const CarrierFilter& filter) {
    CarrierCells carriers;
    for (const auto& place : Places()) carriers.push_back(FilterPlace(place, filter));
    return carriers;
}

PropertyCarrierSet::CarrierCells PropertyCarrierSet::Places() {
    CarrierCells places;
    for (const Contributor& contributor : Contributors()) {
        // The cell keeps a plain pointer to the carrier, so the carrier has to outlive it.
        places.push_back(Map(contributor.inForce, [carrier = contributor.carrier](bool inForce) {
            return inForce ? carrier : nullptr;
        }));
    }
    return places;
}

// Needed when the contributors change, so that the next getter call asks for them again. Cells
// handed out earlier are shared and still reflect the old contributors, so their holders have to
// fetch new ones.
void PropertyCarrierSet::ClearSums() {
    attributeBonuses.clear();
    attributeModifiers.clear();
    propertyBonuses.clear();
    propertyModifiers.clear();
    visibleEvents.clear();
}

} // namespace GameCore::Common::Game::Properties
