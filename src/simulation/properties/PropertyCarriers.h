/*
 * Declares the interfaces that a carrier implements to take part in a player's properties.
 * PropertyCarrierSet holds carriers as IPropertyCarrier and uses dynamic_cast to find out which of
 * them a carrier supports, so inheriting an interface is all the registration there is. Keyed
 * getters serve sums and event visibility, single-cell interfaces expose a value along with the
 * getter to watch, and flag interfaces say everything by their presence.
 */
#pragma once

#include "config/CharacterProperty.h"
#include "reactive/fwd.h"

#include <memory>

namespace GameCore::Data {
// A scoped enum declared without an underlying type uses int, so it can be passed by value and
// used in cell types without its enumerators.
enum class MinimapEvent;
enum class PlayerState;
} // namespace GameCore::Data

/// The interfaces through which effects, items and skills change what a player can do. A getter that takes a
/// key returns null where the carrier contributes nothing.
namespace GameCore::Common::Game::Properties {

// The virtual destructor makes the type polymorphic, which dynamic_cast from this base requires.
class IPropertyCarrier {
public:
    virtual ~IPropertyCarrier() = default;
};

// The virtual base gives a class with several of these interfaces a single IPropertyCarrier, so
// converting it to that base stays unambiguous. It also rules out static_cast back down.
class IAttributeBonusProperty : public virtual IPropertyCarrier {
public:
    virtual std::shared_ptr<ICell<int>> GetAttributeBonus(Data::CharacterAttributeEnum attribute) = 0;
};

class IAttributeModifierProperty : public virtual IPropertyCarrier {
public:
    // Modifiers are added up across carriers, not multiplied: 0.1 and 0.2 make 0.3.
    virtual std::shared_ptr<ICell<float>> GetAttributeModifier(Data::CharacterAttributeEnum attribute) = 0;
};

class IPropertyBonusProperty : public virtual IPropertyCarrier {
public:
    virtual std::shared_ptr<ICell<float>> GetPropertyBonus(Data::CharacterPropertyEnum property) = 0;
};

class IPropertyModifierProperty : public virtual IPropertyCarrier {
public:
    virtual std::shared_ptr<ICell<float>> GetPropertyModifier(Data::CharacterPropertyEnum property) = 0;
};

class ICanSeeEventProperty : public virtual IPropertyCarrier {
public:
    // The set merges the answers by "any true", so one carrier that says true is enough and a
    // false can't veto it.
    virtual std::shared_ptr<ICell<bool>> GetCanSeeEventProperty(Data::MinimapEvent event) = 0;
};

// Each of the following has one cell, which it names as `watchedCell` so that a capability flag is
// recomputed when the cell changes.

template <class TAction>
class IAllowProperty : public virtual IPropertyCarrier {
public:
    virtual std::shared_ptr<ICell<bool>> Allow() = 0;
    // Inside the template the class name includes its argument, so each action gets a getter of
    // its own type.
    static constexpr auto watchedCell = &IAllowProperty::Allow;
};

template <class TAction>
class IDenyProperty : public virtual IPropertyCarrier {
public:
    virtual std::shared_ptr<ICell<bool>> Deny() = 0;
    static constexpr auto watchedCell = &IDenyProperty::Deny;
};

class IStateProperty : public virtual IPropertyCarrier {
public:
    virtual std::shared_ptr<ICell<Data::PlayerState>> State() = 0;
    static constexpr auto watchedCell = &IStateProperty::State;
};

// Different tags make unrelated types: a carrier of the chance for one tag isn't found when
// another is asked for. A class that inherits it for two tags overrides both getters with one
// Chance(), so it can't give them different values that way.
template <class TTag>
class IChanceProperty : public virtual IPropertyCarrier {
public:
    virtual std::shared_ptr<ICell<float>> Chance() = 0;
    static constexpr auto watchedCell = &IChanceProperty::Chance;
};

template <class TTag>
class ISpeedProperty : public virtual IPropertyCarrier {
public:
    virtual std::shared_ptr<ICell<float>> Speed() = 0;
    static constexpr auto watchedCell = &ISpeedProperty::Speed;
};

template <class TTag>
class IExpProperty : public virtual IPropertyCarrier {
public:
    virtual std::shared_ptr<ICell<float>> Exp() = 0;
    static constexpr auto watchedCell = &IExpProperty::Exp;
};

template <class TTag>
class IDurationProperty : public virtual IPropertyCarrier {
public:
    virtual std::shared_ptr<ICell<float>> Duration() = 0;
    static constexpr auto watchedCell = &IDurationProperty::Duration;
};

template <class TTag>
class IPowerProperty : public virtual IPropertyCarrier {
public:
    virtual std::shared_ptr<ICell<float>> Power() = 0;
    static constexpr auto watchedCell = &IPowerProperty::Power;
};

// Flags, which are either present or not.
class IInvisibilityProperty : public virtual IPropertyCarrier {};
// These have no getter and no watchedCell; a carrier can switch a flag off just by not being in
// force.
class IStealthProperty : public virtual IPropertyCarrier {};
class ISilenceProperty : public virtual IPropertyCarrier {};
class INoFearScreamProperty : public virtual IPropertyCarrier {};
class INoPainScreamProperty : public virtual IPropertyCarrier {};
class INoGeneratorExplosionProperty : public virtual IPropertyCarrier {};
class INoWoundedStepsProperty : public virtual IPropertyCarrier {};
class INoNormalStepsProperty : public virtual IPropertyCarrier {};
class INoCriticalProperty : public virtual IPropertyCarrier {};

// Tags for what is allowed, denied or changed.
struct IMoveAction;
// The tags are declared without a definition, which is enough because the templates use them as
// arguments and never need an object or a size.
struct IFreeSelfAction;
struct IHealSelfAction;
struct IHealSelfLockedAction;
struct IDestroyGeneratorAction;
struct IFearScreamAction;
struct IInstantStunProperty;

} // namespace GameCore::Common::Game::Properties
