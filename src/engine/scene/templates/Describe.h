#pragma once

#include "engine/scene/templates/FieldTable.h"
#include "engine/scene/templates/FieldValues.h"

#include <concepts>
#include <type_traits>
#include <utility>

namespace Engine {

/// How a field of type V gets its value: by `ParseField`, unless it is a reference.
template <class V>
struct FieldReader {
    static constexpr auto Unset = FieldInfo::Default::Nothing;
    static V Read(std::string_view text, const References&) { return Parsed<V>(text); }
};

template <class T>
struct FieldReader<Handle<T>> {
    static constexpr auto Unset = FieldInfo::Default::Descendant;
    static Handle<T> Read(std::string_view text, const References& references) {
        return text.empty() ? nullptr : References::As<T>(references.Find(text));
    }
};

template <class T>
struct FieldReader<std::vector<Handle<T>>> {
    static constexpr auto Unset = FieldInfo::Default::ChildrenOfDescendant;
    static std::vector<Handle<T>> Read(std::string_view text, const References& references) {
        std::vector<Handle<T>> handles;
        for (const auto& object : references.FindAll(text)) handles.push_back(References::As<T>(object));
        return handles;
    }
};

/// Lists the fields that templates may set on a T. The class declares `static const Engine::FieldTable
/// fields;` (which needs no include), and its source file defines it, with access to the private members:
///
///     const Engine::FieldTable Door::fields = Engine::Describe<Door>("Door")
///         .Extends(Prop::fields)
///         .Field("hits", &Door::hits)           // a data member, or the setter of a property
///         .Field("leaf", &Door::leaf)           // a Handle: by default the descendant named "leaf"
///         .Optional("lock", &Door::lock)        // a Handle that may stay missing
///         .Field("kind", &Door::kind, {{"wood", Kind::Wood}, {"metal", Kind::Metal}})
///         .Field<float>("width", [](Door& door, float v) { door.size.x = v; });
///
/// Fields are set once the template's whole tree exists, and before any callback. See docs/templates.md.
template <class T>
class Describe {
public:
    /// A record has no name.
    explicit Describe(std::string className = {}) : list{std::move(className)} {
        if constexpr (std::derived_from<T, Component> && !std::same_as<T, Component>)
            list.base = &Component::fields;
        if constexpr (std::derived_from<T, Component> && std::default_initializable<T>)
            list.addTo = [](SceneObject& object) -> Handle<Component> { return object.Add<T>(); };
    }

    Describe& Extends(const FieldTable& base) {
        list.base = &base;
        return *this;
    }
    /// A template adds that class first, unless the object already has it or a subclass.
    Describe& Requires(const FieldTable& companion) {
        list.companion = &companion;
        return *this;
    }

    template <class V>
    Describe& Field(std::string name, std::type_identity_t<void (*)(T&, V)> set) {
        return Add<V>(std::move(name), set, FieldReader<V>::Read);
    }
    template <class V, class Owner>
    requires std::is_object_v<V> Describe& Field(std::string name, V Owner::*member) {
        return Add<V>(std::move(name), Assigner(member), FieldReader<V>::Read);
    }
    template <class Argument, class Owner, class V = std::remove_cvref_t<Argument>>
    Describe& Field(std::string name, void (Owner::*set)(Argument)) {
        return Add<V>(std::move(name), set, FieldReader<V>::Read);
    }

    template <class V, class Owner>
    requires std::is_object_v<V> Describe&
    Field(std::string name, V Owner::*member, std::type_identity_t<Choices<V>> choices) {
        return Add<V>(std::move(name), Assigner(member), Chooser(std::move(choices)));
    }
    template <class V, class Owner>
    Describe& Field(std::string name, void (Owner::*set)(V), std::type_identity_t<Choices<V>> choices) {
        return Add<V>(std::move(name), set, Chooser(std::move(choices)));
    }

    template <class Target, class Owner>
    Describe& Optional(std::string name, Handle<Target> Owner::*member) {
        Field(std::move(name), member);
        list.own.back().unset = FieldInfo::Default::DescendantIfAny;
        return *this;
    }

    /// A list of structs: every child element `<name .../>` appends one.
    template <class Record, class Owner>
    Describe& Records(std::string name, std::vector<Record> Owner::*member, const Describe<Record>& record) {
        FieldInfo& field = list.own.emplace_back(FieldInfo{std::move(name)});
        field.recordFields = std::make_shared<FieldList>(record.described());
        field.appendRecord = [member](void* target) -> void* {
            return &(Cast(target).*member).emplace_back();
        };
        return *this;
    }

    const FieldList& described() const { return list; }
    operator FieldTable() const { return list; }

private:
    static T& Cast(void* target) {
        using Erased = std::conditional_t<std::derived_from<T, Component>, Component, T>;
        return static_cast<T&>(*static_cast<Erased*>(target));
    }

    template <class V, class Owner>
    static auto Assigner(V Owner::*member) {
        return [member](T& target, V value) { target.*member = std::move(value); };
    }

    template <class V>
    static auto Chooser(Choices<V> choices) {
        return [choices](std::string_view text, const References&) { return Choose(text, choices); };
    }

    template <class V>
    Describe& Add(std::string name, auto set, auto read) {
        const auto setFromText = [set,
                                  read](void* target, std::string_view text, const References& references) {
            std::invoke(set, Cast(target), read(text, references));
        };
        list.own.push_back({std::move(name), setFromText, FieldReader<V>::Unset});
        return *this;
    }

    FieldList list;
};

} // namespace Engine
