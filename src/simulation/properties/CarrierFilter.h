#pragma once

#include "reactive/cells/ICell.h"
#include "simulation/properties/PropertyCarriers.h"

#include <functional>
#include <memory>
#include <typeindex>

namespace GameCore::Common::Game::Properties {

/// Selects the carriers of one interface. The interface is erased here, so that the cells built on a filter
/// are compiled once and not per interface.
struct CarrierFilter {
    template <class T>
    static CarrierFilter Of() {
        return {
            typeid(T),
            [](IPropertyCarrier* carrier) { return dynamic_cast<T*>(carrier) != nullptr; },
            WatchedCellOf<T>,
            Passes<T>};
    }

    std::type_index type;
    bool (*implements)(IPropertyCarrier* carrier);
    // These two take only carriers that implement the interface.
    std::shared_ptr<ICell<>> (*watchedCell)(IPropertyCarrier* carrier); ///< returns null for a flag
    bool (*passes)(IPropertyCarrier* carrier); ///< returns its `Allow` or `Deny`, if it has one, or true

private:
    template <class T>
    static bool Passes([[maybe_unused]] IPropertyCarrier* carrier) {
        if constexpr (requires { &T::Allow; }) return dynamic_cast<T&>(*carrier).Allow()->value();
        if constexpr (requires { &T::Deny; }) return dynamic_cast<T&>(*carrier).Deny()->value();
        return true;
    }
    template <class T>
    static std::shared_ptr<ICell<>> WatchedCellOf([[maybe_unused]] IPropertyCarrier* carrier) {
        if constexpr (requires { T::watchedCell; }) {
            return std::invoke(T::watchedCell, dynamic_cast<T&>(*carrier));
        } else {
            return nullptr;
        }
    }
};

} // namespace GameCore::Common::Game::Properties
