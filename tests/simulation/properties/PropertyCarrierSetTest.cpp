/*
 * Checks that a set of property carriers passes on a change of value for each of five property
 * interfaces. A single carrier implements all five with a separate cell for each, so a
 * notification can be traced to one interface. The helper asks the set for the carriers of an
 * interface, listens to the first and writes to the matching cell.
 */
#include "simulation/properties/PropertyCarrierSet.h"

#include "reactive/cells/Cell.h"
#include "reactive/cells/StaticCell.h"
#include "reactive/operators/Map.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game::Properties {
namespace {

// Only a template argument, so it needs no definition.
struct ITag;

/// Five values of one tag. Each is the only cell of its interface.
class Carrier final : public IChanceProperty<ITag>,
                      public ISpeedProperty<ITag>,
                      public IExpProperty<ITag>,
                      public IDurationProperty<ITag>,
                      public IPowerProperty<ITag> {
public:
    std::shared_ptr<ICell<float>> Chance() override { return Shared(chance); }
    std::shared_ptr<ICell<float>> Speed() override { return Shared(speed); }
    std::shared_ptr<ICell<float>> Exp() override { return Shared(exp); }
    std::shared_ptr<ICell<float>> Duration() override { return Shared(duration); }
    std::shared_ptr<ICell<float>> Power() override { return Shared(power); }

    Cell<float> chance, speed, exp, duration, power;
};

class OneCarrier final : public PropertyCarrierSet {
public:
    Carrier carrier;

private:
    // The condition is constantly true, so the carrier always takes part. The pointer stays valid
    // because the carrier is a member of the set.
    std::vector<Contributor> Contributors() override { return {{&carrier, StaticCell<bool>::Intern(true)}}; }
};

// The cell is passed as a pointer to member because the set, and the carrier in it, are created
// anew for each interface. If the set finds no carrier, at(0) throws and the test fails.
template <class Interface>
void ExpectWatched(Cell<float> Carrier::*value) {
    OneCarrier set;
    int notifications = 0;
    ConnectionCollector connections;
    const auto carriers = set.GetPropertyCarriers<Interface>();
    carriers.at(0)->ListenUpdates([&](IPropertyCarrier*) { ++notifications; }).AddTo(connections);
    (set.carrier.*value).value(0.5f);
    // Exactly one: a cell watched twice would fail here just like one that is not watched.
    EXPECT_EQ(notifications, 1);
}

TEST(PropertyCarrierSet, NotifiesWhenTheValueOfAnInterfaceChanges) {
    ExpectWatched<IChanceProperty<ITag>>(&Carrier::chance);
    ExpectWatched<ISpeedProperty<ITag>>(&Carrier::speed);
    ExpectWatched<IExpProperty<ITag>>(&Carrier::exp);
    ExpectWatched<IDurationProperty<ITag>>(&Carrier::duration);
    ExpectWatched<IPowerProperty<ITag>>(&Carrier::power);
}

} // namespace
} // namespace GameCore::Common::Game::Properties
