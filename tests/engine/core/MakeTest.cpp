/*
 * Checks that Make calls Constructed once the whole object exists, and that it also takes types
 * without such a method.
 */
#include "engine/core/Make.h"

#include <gtest/gtest.h>
#include <string>

namespace Engine {
namespace {

struct Base {
    virtual ~Base() = default;
    // Called from Base's constructor, Name() would still give "base".
    void Constructed() { name = Name(); }
    virtual std::string Name() const { return "base"; }
    std::string name;
};

struct Derived : Base {
    explicit Derived(std::string suffix) : own("derived" + suffix) {}
    std::string Name() const override { return own; }
    std::string own;
};

TEST(Make, LetsABaseClassCallIntoItsFinishedSubclass) { EXPECT_EQ(Make<Derived>("!")->name, "derived!"); }

TEST(Make, TakesTypesWithoutASecondStep) { EXPECT_EQ(*Make<int>(3), 3); }

} // namespace
} // namespace Engine
