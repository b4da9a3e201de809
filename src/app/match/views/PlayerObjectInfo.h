#pragma once

#include "config/CharacterProperty.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/cells/ICell.h"

#include <string>
#include <variant>
#include <vector>

namespace GameCore {

/// Shows the current values of any cells as named texts, for debugging.
class PlayerObjectInfo {
public:
    struct Property {
        std::string Name;
        std::string Value;
    };
    using PropertyName = std::variant<std::string, Data::CharacterPropertyEnum>;

    static std::string GetName(const PropertyName& prop);

    // These append a property, named by the prefix and `prop`, whose value follows the cell.
    void AddIntProperty(const ICell<int>& value, const PropertyName& prop, const std::string& prefix);
    void AddFloatProperty(const ICell<float>& value, const PropertyName& prop, const std::string& prefix);
    void AddBoolProperty(const ICell<bool>& value, const PropertyName& prop, const std::string& prefix);

    std::vector<Property> Properties;

private:
    template <class T>
    void Add(const ICell<T>& value, std::string name);

    ConnectionCollector connections;
};

} // namespace GameCore
