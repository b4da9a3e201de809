/*
 * Tests how objects are made from the name of their class, with arguments given directly or in a
 * map, and how members are filled in from named numbers. A ClassName object registers a class
 * under a name with its base type and argument types, and Instantiate has to match them all.
 */
#include "tools/serialization/ReflectionUtil.h"

#include <gtest/gtest.h>

namespace GameCore::Tools::ReflectionUtil {
namespace {

struct Item {
    virtual ~Item() = default;
    virtual std::string text() const = 0;
};

struct Medkit : Item {
    explicit Medkit(int howMany) : count(howMany) {
        if (howMany < 0) throw std::invalid_argument("negative");
    }
    // The second step of construction, without which the text would begin with "unfinished".
    void Constructed() { built = true; }
    std::string text() const override { return (built ? "medkit " : "unfinished ") + std::to_string(count); }

    int count;
    bool built = false;
};
const ClassName<Item, Medkit, int> medkit("Items.Medkit");

struct Nothing : Item {
    std::string text() const override { return "nothing"; }
};
const ClassName<Item, Nothing> nothing("Items.Nothing");

TEST(ReflectionUtil, MakesObjectsByTheNameOfTheirClass) {
    EXPECT_EQ(Instantiate<Item>("Items.Medkit", 3)->text(), "medkit 3");
    EXPECT_EQ(Instantiate<Item>("Items.Nothing")->text(), "nothing");
    // An unknown name gives null, whereas a known one with the wrong base or arguments throws.
    EXPECT_EQ(Instantiate<Item>("Items.Medki"), nullptr);

    EXPECT_THROW(Instantiate<Item>("Items.Medkit"), std::logic_error);
    EXPECT_THROW(Instantiate<std::string>("Items.Nothing"), std::logic_error);
    EXPECT_THROW(Instantiate<Item>("Items.Medkit", -1), std::invalid_argument);
    EXPECT_THROW((ClassName<Item, Nothing>("Items.Medkit")), std::logic_error);
}

TEST(ReflectionUtil, TakesTheNameAndTheArgumentsFromAMap) {
    std::map<std::uint8_t, std::any> parameters{{0, std::string("Items.Medki")}, {1, 3}};
    EXPECT_EQ(Instantiate<Item>(parameters), nullptr);
    // A failed lookup leaves the name in the map; success takes it out.
    EXPECT_EQ(parameters.size(), 2U);

    parameters[0] = std::string("Items.Medkit");
    EXPECT_EQ(Instantiate<Item>(parameters)->text(), "medkit 3");
    EXPECT_FALSE(parameters.contains(0));

    // The float isn't converted to the int that the constructor takes.
    parameters = {{0, std::string("Items.Medkit")}, {1, 3.0f}};
    EXPECT_THROW(Instantiate<Item>(parameters), std::logic_error);
}

struct Settings {
    float speed = 1, range = 2;
    bool hasSpeed = false, hasRange = false;
};

TEST(ReflectionUtil, FillsNamedNumbersIn) {
    Settings settings;
    // The first number member listed for a name takes the value, and a bool member only notes that
    // one was given.
    FillObjParams<Settings>(
        settings,
        {{"speed", &Settings::speed},
         {"speed", &Settings::range}, // comes too late
         {"speed", &Settings::hasSpeed},
         {"range", &Settings::hasRange}},
        {{"speed", 5.0f}, {"unknown", 7.0f}});
    EXPECT_EQ(settings.speed, 5);
    EXPECT_EQ(settings.range, 2);
    EXPECT_TRUE(settings.hasSpeed);
    EXPECT_FALSE(settings.hasRange);
}

} // namespace
} // namespace GameCore::Tools::ReflectionUtil
