#pragma once

#include "engine/core/text/TypeName.h"

#include <stdexcept>
#include <typeinfo>
#include <utility>

namespace Engine {

/// Base class of an interface with one current implementation: the newest living instance. The application
/// creates its instances at start-up, and a test creates those that it needs.
template <class Interface>
class Ambient {
public:
    virtual ~Ambient() {
        Ambient** link = &current;
        while (*link != this) link = &(*link)->previous;
        *link = previous;
    }
    Ambient(const Ambient&) = delete;
    Ambient& operator=(const Ambient&) = delete;

    /// Throws a std::logic_error if no instance exists.
    static Interface& Current() {
        if (!current) throw std::logic_error("Nothing implements " + TypeName(typeid(Interface)));
        return static_cast<Interface&>(*current);
    }

protected:
    Ambient() : previous(std::exchange(current, this)) {}

private:
    static inline Ambient* current = nullptr;
    Ambient* previous;
};

} // namespace Engine
