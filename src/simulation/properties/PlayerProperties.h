#pragma once

#include "reactive/cells/Cell.h"
#include "simulation/properties/BasicPropertySetup.h"
#include "simulation/properties/CarrierFilter.h"

#include <map>
#include <memory>
#include <typeindex>
#include <utility>
#include <vector>

namespace GameCore::Data {
class PlayerObject;
}

namespace GameCore::Common::Game::Properties {

class PropertyCarrierSet;

/// The live values and capabilities of one player: the configured base, plus what effects, items and skills
/// contribute once the level is ready. Each cell is made on first request, which needs the player's level.
class PlayerProperties {
public:
    explicit PlayerProperties(Data::PlayerObject& owner) : player(&owner) {}

    std::shared_ptr<ICell<float>> GetProperty(Data::CharacterPropertyEnum property);
    BasicPropertySetup GetPropertySetup(Data::CharacterPropertyEnum property) const;
    std::shared_ptr<ICell<bool>> CanSeeEvent(Data::MinimapEvent event);

    /// True while an effect, item or skill carries T. One that carries an `IAllowProperty` or `IDenyProperty`
    /// counts only while it allows or denies the action.
    template <class T>
    std::shared_ptr<ICell<bool>> GetPropertyAny() {
        return GetFlag(Sources::All, CarrierFilter::Of<T>());
    }
    template <class T>
    std::shared_ptr<ICell<bool>> GetPropertyAnyEffect() {
        return GetFlag(Sources::Effects, CarrierFilter::Of<T>());
    }
    template <class T>
    std::shared_ptr<ICell<bool>> GetPropertyAnySkill() {
        return GetFlag(Sources::Skills, CarrierFilter::Of<T>());
    }
    /// True while an effect, item or skill allows the action.
    template <class TAction>
    std::shared_ptr<ICell<bool>> IsAllowed() {
        return GetPropertyAny<IAllowProperty<TAction>>();
    }

    std::shared_ptr<ICell<float>> speed();
    std::shared_ptr<ICell<float>> steps(); ///< the seconds that a footprint lasts; 0 leaves none
    std::shared_ptr<ICell<float>> fearMultiplier();
    std::shared_ptr<ICell<bool>> invisibility() { return GetPropertyAny<IInvisibilityProperty>(); }
    bool IsOrExpectsToBeInvisible() { return expectingInvisibility || invisibility()->value(); }
    std::shared_ptr<ICell<bool>> stealth() { return GetPropertyAny<IStealthProperty>(); }
    std::shared_ptr<ICell<bool>> canOpenDoors();
    std::shared_ptr<ICell<bool>> CanHoldDoors();

    void Dispose();

    bool expectingInvisibility = false; ///< set while the player drinks an invisibility potion

private:
    enum class Sources { All, Effects, Skills };

    std::shared_ptr<ICell<float>> MakeProperty(Data::CharacterPropertyEnum property);
    std::shared_ptr<ICell<float>> CounterOf(Data::CharacterPropertyEnum property) const;
    std::shared_ptr<ICell<bool>> GetFlag(Sources sources, const CarrierFilter& filter);
    std::vector<PropertyCarrierSet*> SetsOf(Sources sources) const;
    template <class T, class Key>
    std::shared_ptr<ICell<T>>
    SumOfAllSets(std::shared_ptr<ICell<T>> (PropertyCarrierSet::*sum)(Key), Key key);
    template <class T, class MakeInput>
    std::shared_ptr<ICell<T>> FollowWhenReady(MakeInput makeInput);
    void SampleSteps();

    Data::PlayerObject* player;
    std::map<Data::CharacterPropertyEnum, std::shared_ptr<ICell<float>>> propertyCells;
    std::map<Data::MinimapEvent, std::shared_ptr<ICell<bool>>> canSeeEventCells;
    std::map<std::pair<Sources, std::type_index>, std::shared_ptr<ICell<bool>>> flags;
    std::shared_ptr<ICell<float>> speedCell;
    std::shared_ptr<Cell<float>> stepsCell;
    ConnectionCollector connections;
};

} // namespace GameCore::Common::Game::Properties
