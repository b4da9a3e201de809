#pragma once

#include <cstddef>
#include <exception>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

namespace Engine {
class Routine;
}

namespace Quillmoss {

class IAnyComparer {
public:
    virtual ~IAnyComparer() = default;
};

/// Decides when two values of a type are equal.
template <class T>
class IComparer : public IAnyComparer {
public:
    using ValueType = T;

    virtual bool Equals(const T& a, const T& b) const = 0;
    virtual std::size_t GetHashCode(const T& value) const = 0;
};

/// A comparer class in the list of a library: `ComparerAttribute::Of<PointComparer>()`.
struct ComparerAttribute {
    template <class Comparer>
    static ComparerAttribute Of() {
        return {typeid(typename Comparer::ValueType), [] {
                    return std::shared_ptr<const IAnyComparer>(std::make_shared<Comparer>());
                }};
    }

    std::type_index type;
    std::shared_ptr<const IAnyComparer> (*create)();
};

/// The registry of comparers for types that have no built-in rule. The first one registered for a type wins.
class Comparers {
public:
    class NoComparerException;
    using Module = std::vector<ComparerAttribute>;

    /// Adds a library's comparers. They are registered by `Init`, or at once if that has run.
    static void AddModule(Module module);
    /// Registers all modules in order. The first lookup calls it if necessary.
    static void Init();
    /// The same in slices of 15 ms.
    static Engine::Routine InitAsync();

    template <class T>
    static void RegisterComparer(std::shared_ptr<const IComparer<T>> comparer) {
        RegisterComparer(typeid(T), std::move(comparer));
    }
    static void RegisterComparer(std::type_index type, std::shared_ptr<const IAnyComparer> comparer);

    /// Returns null if the type has no comparer.
    template <class T>
    static const IAnyComparer* Get() {
        return Get(typeid(T));
    }
    static const IAnyComparer* Get(std::type_index type);

    /// Throws a NoComparerException if the type has no comparer.
    template <class T>
    static const IComparer<T>& Require() {
        return dynamic_cast<const IComparer<T>&>(Require(typeid(T)));
    }

private:
    static const IAnyComparer& Require(std::type_index type);
};

class Comparers::NoComparerException : public std::exception {
public:
    explicit NoComparerException(std::type_index type);

    const char* what() const noexcept override { return message.c_str(); }

    const std::type_index Type;

private:
    std::string message;
};

} // namespace Quillmoss
