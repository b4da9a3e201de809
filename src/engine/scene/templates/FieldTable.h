#pragma once

#include "engine/scene/templates/References.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

struct FieldList;

/// One field of a component or record, with its types erased. `Describe` makes these.
struct FieldInfo {
    /// What a reference that the file doesn't set takes from the descendant that is named like the field.
    enum class Default { Nothing, Descendant, DescendantIfAny, ChildrenOfDescendant };

    bool isReference() const { return unset != Default::Nothing; }

    std::string name;
    /// The target is a `Component*`, or points to the record.
    std::function<void(void* target, std::string_view text, const References&)> set{};
    Default unset = Default::Nothing;

    // For a list of records, in place of `set`.
    std::shared_ptr<const FieldList> recordFields{};
    std::function<void*(void* target)> appendRecord{};
};

struct FieldList {
    std::string className;
    std::function<Handle<Component>(SceneObject&)> addTo{}; ///< empty for an abstract class or a record
    const FieldTable* base = nullptr;
    const FieldTable* companion = nullptr; ///< a class that the same object must have
    std::vector<FieldInfo> own{};

    bool IsA(const FieldList& other) const;
    /// Also searches the base classes. Null if there is no such field.
    const FieldInfo* Find(std::string_view name) const;
    std::vector<const FieldInfo*> All() const;
};

/// Makes a component class known to templates, for as long as the table lives. See `Describe`.
class FieldTable {
public:
    FieldTable(FieldList described);
    ~FieldTable();
    FieldTable(const FieldTable&) = delete;
    FieldTable& operator=(const FieldTable&) = delete;

    /// Null for an unknown class.
    static const FieldList* Named(std::string_view className);

    const FieldList list;
};

} // namespace Engine
