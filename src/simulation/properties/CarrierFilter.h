#pragma once

#include "reactive/cells/ICell.h"
#include "simulation/properties/PropertyCarriers.h"

#include <functional>
#include <memory>
#include <typeindex>
#include <utility>

namespace GameCore::Common::Game::Properties {

template <class T>
using CarrierGetter = std::function<bool(T&)>;

/// Selects the carriers of one interface. The interface is erased here, so that the cells built on a filter
/// are compiled once and not per interface.
struct CarrierFilter {
    /// Without a getter, every carrier of T passes.
    template <class T>
    static CarrierFilter Of(CarrierGetter<T> getter = {}) {
        return {
            typeid(T),
            [](IPropertyCarrier* carrier) { return dynamic_cast<T*>(carrier) != nullptr; },
            WatchedCellOf<T>,
            [getter = std::move(getter)](IPropertyCarrier* carrier) {
                return !getter || getter(dynamic_cast<T&>(*carrier));
            }};
    }

    std::type_index type;
    bool (*implements)(IPropertyCarrier* carrier);
    // These two take only carriers that implement the interface.
    std::shared_ptr<ICell<>> (*watchedCell)(IPropertyCarrier* carrier); ///< returns null for a flag
    std::function<bool(IPropertyCarrier* carrier)> passes;

private:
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
