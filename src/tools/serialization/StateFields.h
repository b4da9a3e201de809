#pragma once

#include "tools/serialization/StateTargetAttribute.h"

#include <algorithm>
#include <any>
#include <concepts>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <optional>
#include <string_view>
#include <vector>

namespace GameCore::Tools {

/// The states of one phase have lower numbers than those of the next.
enum class GameInstanceStatePhase { Pre, Normal, Post };

/// What the numbering needs of a replicated state.
template <class T>
concept NumberedState = requires(T& state, const StateTargetAttribute& target, std::int32_t index) {
    state.TargetType(target.TargetType);
    state.UpdateFrequency(target.Frequency);
    state.UpdateRange(target.Range);
    state.UseHistory(target.UseHistory);
    state.UsedByInput(target.UsedByInput);
    state.SetIndex(index);
};

/// One member that holds a replicated state: the state itself, a pointer to one, or an optional.
template <NumberedState State, class Owner>
struct StateField {
    template <class Member, class Class>
    StateField(std::string_view wireName, GameInstanceStatePhase phaseOfState, Member Class::*member)
        : name(wireName), phase(phaseOfState),
          find([member](Owner& owner) { return StateIn(owner.*member); }),
          memberOf([member](Owner& owner) -> std::any { return &(owner.*member); }) {}

    template <class Member, class Class>
    StateField(
        std::string_view wireName,
        GameInstanceStatePhase phaseOfState,
        const StateTargetAttribute& delivery,
        Member Class::*member)
        : StateField(wireName, phaseOfState, member) {
        target = delivery;
    }

    template <class Base>
    StateField(const StateField<State, Base>& inherited)
        : name(inherited.name), phase(inherited.phase), target(inherited.target), find(inherited.find),
          memberOf(inherited.memberOf) {}

    std::string_view name;
    GameInstanceStatePhase phase;
    std::optional<StateTargetAttribute> target; ///< none: the state keeps its own settings
    std::function<State*(Owner&)> find;         ///< null while the member holds no state
    std::function<std::any(Owner&)> memberOf;   ///< a pointer to the member, of its declared type

private:
    template <class Member>
    static State* StateIn(Member& member) {
        if constexpr (std::convertible_to<Member*, State*>) {
            return &member;
        } else {
            return member ? &*member : nullptr;
        }
    }
};

/// The table in which a class lists its replicated states. Both ends of a match number them alike, by phase
/// and name, so neither may change once it is released; the order in the table is free.
///
///     const StateFields<IGameInstanceState, Door>& Door::States() {
///         static const StateFields<IGameInstanceState, Door> fields{
///             {"hp", Normal, {AllInRange, MediumFrequency, SmallRange}, &Door::hp},
///             {"speed", Normal, &Door::speed}};
///         return fields;
///     }
///
/// A subclass passes the table of its base class first.
template <NumberedState State, class Owner>
class StateFields {
public:
    using Field = StateField<State, Owner>;

    StateFields(std::initializer_list<Field> own) : sorted(own) { Sort(); }

    template <class Base>
    StateFields(const StateFields<State, Base>& inherited, std::initializer_list<Field> own) : sorted(own) {
        sorted.insert(sorted.end(), inherited.begin(), inherited.end());
        Sort();
    }

    auto begin() const { return sorted.begin(); }
    auto end() const { return sorted.end(); }

private:
    void Sort();

    std::vector<Field> sorted;
};

/// Orders state names: "_" before digits before letters, ignoring case. If names differ only in case, lower
/// case comes first.
bool StateNameBefore(std::string_view a, std::string_view b);

template <NumberedState State, class Owner>
void StateFields<State, Owner>::Sort() {
    std::ranges::sort(sorted, [](const Field& a, const Field& b) {
        return a.phase != b.phase ? a.phase < b.phase : StateNameBefore(a.name, b.name);
    });
}

} // namespace GameCore::Tools
