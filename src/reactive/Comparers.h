#pragma once

#include <cstddef>
#include <exception>
#include <memory>
#include <string>
#include <typeindex>

namespace Quillmoss {

class IComparerObject {
public:
    virtual ~IComparerObject() = default;
};

/// Decides for one type of value when two values are equal.
template <class T>
class IComparer : public IComparerObject {
public:
    virtual bool Equals(const T& a, const T& b) const = 0;
    virtual std::size_t GetHashCode(const T& value) const = 0;
};

/// The comparers of the types that cells hold. The first that is registered for a type stays.
class Comparers {
public:
    class NoComparerException;

    template <class T>
    static void RegisterComparer(std::shared_ptr<const IComparer<T>> comparer) {
        RegisterComparer(typeid(T), std::move(comparer));
    }
    static void RegisterComparer(std::type_index type, std::shared_ptr<const IComparerObject> comparer);

    /// Null when there is none.
    template <class T>
    static const IComparerObject* Get() {
        return Get(typeid(T));
    }
    static const IComparerObject* Get(std::type_index type);

    template <class T>
    static const IComparer<T>& Require() {
        return dynamic_cast<const IComparer<T>&>(Require(typeid(T)));
    }
    static const IComparerObject& Require(std::type_index type);
};

class Comparers::NoComparerException : public std::exception {
public:
    explicit NoComparerException(std::type_index type);

    const char* what() const noexcept override { return message.c_str(); }

    const std::type_index type;

private:
    std::string message;
};

} // namespace Quillmoss
