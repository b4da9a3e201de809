#pragma once

#include "engine/core/Make.h"
#include "tools/serialization/StateFields.h"

#include <any>
#include <cstdint>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <variant>
#include <vector>

/// Looks up members and classes by name, through the tables that the classes declare.
namespace GameCore::Tools::ReflectionUtil {

/// Numbers the replicated states that `owner` holds now, applies their delivery settings and returns them in
/// order. A state created later is never sent.
template <class State, class Owner>
std::vector<State*>
GatherStateFieldsSortedByPhaseAndName(Owner& owner, const StateFields<State, Owner>& fields);

/// Returns the listed members that are declared with exactly this type, also those that hold no state now.
/// They are in the same order, and keep their settings and numbers.
template <class Member, class State, class Owner>
std::vector<Member*>
GatherStateFieldsSortedByPhaseAndName(Owner& owner, const StateFields<State, Owner>& fields);
/// The same members in the order of their declaration.
template <class Member, class State, class Owner>
std::vector<Member*> GatherObjectFields(Owner& owner, const StateFields<State, Owner>& fields);

/// Registers a class with `Instantiate`, as a T with these constructor arguments. Define it in the class's
/// source file:
///
///     const ReflectionUtil::ClassName<BaseItem, MedKit, ItemData> name("GameCore.Common.Game.Items.MedKit");
template <class T, class Class, class... Arguments>
struct ClassName {
    explicit ClassName(std::string fullName);
};

/// Creates an object of the class with this full name from copies of the arguments, or returns null. Throws a
/// std::logic_error if the class isn't a T or takes other arguments.
template <class T, class... Arguments>
std::shared_ptr<T> Instantiate(std::string_view fullName, const Arguments&... arguments);
/// The same for a map that holds the name, a std::string, under key 0 and the arguments under the following
/// keys. Removes the name, unless there is no such class.
template <class T>
std::shared_ptr<T> Instantiate(std::map<std::uint8_t, std::any>& parameters);

/// A member that receives a named number, or a bool that records whether the name was present.
template <class T>
struct Param {
    std::string_view Name;
    std::variant<float T::*, bool T::*> member;
};

/// Copies named numbers into an object, each into the first member of its name and kind. Names without a
/// member are ignored.
template <class T>
void FillObjParams(
    T& object, const std::vector<Param<T>>& members, const std::map<std::string, float>& numbers);

template <class State, class Owner>
std::vector<State*>
GatherStateFieldsSortedByPhaseAndName(Owner& owner, const StateFields<State, Owner>& fields) {
    std::vector<State*> states;
    for (const StateField<State, Owner>& field : fields) {
        State* const state = field.find(owner);
        if (!state) continue;
        if (field.target) {
            state->TargetType(field.target->TargetType);
            state->UpdateFrequency(field.target->Frequency);
            state->UpdateRange(field.target->Range);
            state->UseHistory(field.target->UseHistory);
            state->UsedByInput(field.target->UsedByInput);
        }
        state->SetIndex(static_cast<std::int32_t>(states.size()));
        states.push_back(state);
    }
    return states;
}

template <class Member, class State, class Owner>
std::vector<Member*>
GatherStateFieldsSortedByPhaseAndName(Owner& owner, const StateFields<State, Owner>& fields) {
    std::vector<Member*> members;
    for (const StateField<State, Owner>& field : fields) {
        const std::any member = field.memberOf(owner);
        if (const auto* const found = std::any_cast<Member*>(&member)) members.push_back(*found);
    }
    return members;
}

template <class Member, class State, class Owner>
std::vector<Member*> GatherObjectFields(Owner& owner, const StateFields<State, Owner>& fields) {
    auto members = GatherStateFieldsSortedByPhaseAndName<Member, State, Owner>(owner, fields);
    std::ranges::sort(members); // members lie in memory as they are declared
    return members;
}

/// Creates an object of one class, or returns null if the class takes other arguments.
template <class T>
using Maker = std::shared_ptr<T> (*)(const std::vector<std::any>& arguments);

/// Holds a `Maker` of the class.
void AddClass(std::string fullName, std::any maker);
const std::any* FindClass(std::string_view fullName);

template <class T, class Class, class... Arguments>
ClassName<T, Class, Arguments...>::ClassName(std::string fullName) {
    const Maker<T> make = [](const std::vector<std::any>& arguments) -> std::shared_ptr<T> {
        if (arguments.size() != sizeof...(Arguments)) return nullptr;
        [[maybe_unused]] auto next = arguments.begin();
        const std::tuple<const Arguments*...> found{std::any_cast<Arguments>(&*next++)...};
        const auto makeFrom = [](const Arguments*... each) -> std::shared_ptr<T> {
            return (... && each) ? Engine::Make<Class>(*each...) : nullptr;
        };
        return std::apply(makeFrom, found);
    };
    AddClass(std::move(fullName), make);
}

template <class T>
std::shared_ptr<T> MakeObject(std::string_view fullName, const std::vector<std::any>& arguments) {
    const std::any* const known = FindClass(fullName);
    if (!known) return nullptr;
    const auto* const make = std::any_cast<Maker<T>>(known);
    if (auto object = make ? (*make)(arguments) : nullptr) return object;
    throw std::logic_error(std::string(fullName) + " isn't such a class or takes other arguments");
}

template <class T, class... Arguments>
std::shared_ptr<T> Instantiate(std::string_view fullName, const Arguments&... arguments) {
    return MakeObject<T>(fullName, {std::any(arguments)...});
}

template <class T>
std::shared_ptr<T> Instantiate(std::map<std::uint8_t, std::any>& parameters) {
    const auto fullName = std::any_cast<std::string>(parameters.at(0));
    if (!FindClass(fullName)) return nullptr;
    parameters.erase(0);
    std::vector<std::any> arguments;
    for (const auto& [key, argument] : parameters) arguments.push_back(argument);
    return MakeObject<T>(fullName, arguments);
}

template <class T>
void FillObjParams(
    T& object, const std::vector<Param<T>>& members, const std::map<std::string, float>& numbers) {
    for (const auto& [name, number] : numbers) {
        const auto fill = [&]<class Value>(Value value) {
            for (const Param<T>& param : members) {
                const auto* const member = std::get_if<Value T::*>(&param.member);
                if (!member || param.Name != name) continue;
                object.*(*member) = value;
                return;
            }
        };
        fill(number);
        fill(true);
    }
}

} // namespace GameCore::Tools::ReflectionUtil
