#pragma once

#include "simulation/properties/CarrierFilter.h"

#include <map>
#include <memory>
#include <vector>

namespace GameCore::Common::Game::Properties {

/// The base of a player's effects, items and skills: sums what its carriers contribute. Each sum is built
/// once, from the contributors of that moment.
class PropertyCarrierSet {
public:
    using CarrierCells = std::vector<std::shared_ptr<ICell<IPropertyCarrier*>>>;

    virtual ~PropertyCarrierSet() = default;

    /// These two include what is given for `AllAttributes`.
    std::shared_ptr<ICell<int>> GetAttributeBonus(Data::CharacterAttributeEnum attribute);
    std::shared_ptr<ICell<float>> GetAttributeModifier(Data::CharacterAttributeEnum attribute);
    std::shared_ptr<ICell<float>> GetPropertyBonus(Data::CharacterPropertyEnum property);
    std::shared_ptr<ICell<float>> GetPropertyModifier(Data::CharacterPropertyEnum property);
    std::shared_ptr<ICell<bool>> GetCanSeeEventProperty(Data::MinimapEvent event);

    /// Returns new cells that hold a carrier while it is in force and implements the filter's interface, and
    /// null otherwise. They also notify when the interface's own cell changes.
    CarrierCells GetPropertyCarriers(const CarrierFilter& filter);
    template <class T>
    CarrierCells GetPropertyCarriers() {
        return GetPropertyCarriers(CarrierFilter::Of<T>());
    }

protected:
    struct Contributor {
        IPropertyCarrier* carrier;
        std::shared_ptr<ICell<bool>> inForce; ///< it adds 0 to the sums while this is false
    };

    virtual std::vector<Contributor> Contributors() = 0;
    /// Returns one cell for each place of the set, holding its carrier or null. By default the places are
    /// the contributors, each held while it is in force.
    virtual CarrierCells Places();

    void ClearSums();

private:
    std::map<Data::CharacterAttributeEnum, std::shared_ptr<ICell<int>>> attributeBonuses;
    std::map<Data::CharacterAttributeEnum, std::shared_ptr<ICell<float>>> attributeModifiers;
    std::map<Data::CharacterPropertyEnum, std::shared_ptr<ICell<float>>> propertyBonuses;
    std::map<Data::CharacterPropertyEnum, std::shared_ptr<ICell<float>>> propertyModifiers;
    std::map<Data::MinimapEvent, std::shared_ptr<ICell<bool>>> visibleEvents;
};

} // namespace GameCore::Common::Game::Properties
