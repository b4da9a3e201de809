#pragma once

#include "engine/core/text/Text.h"
#include "reactive/cells/Cell.h"

#include <memory>
#include <type_traits>

namespace Quillmoss {

using BoolCell = Cell<bool>;
using StringCell = Cell<Engine::Text>;
using ValueCell = Cell<int>;
using IValueCell = ICell<int>;

/// A number that also sends by how much each write changed it.
template <class T>
class DifferenceCell final : public Cell<T> {
public:
    using Cell<T>::Cell;
    using Cell<T>::value;

    void value(T v) override {
        const T old = value();
        if (!this->Write(v) || v == old || !diff_) return;
        if constexpr (std::is_integral_v<T>) {
            using Wrapping = std::make_unsigned_t<T>;
            diff_->Send(static_cast<T>(static_cast<Wrapping>(v) - static_cast<Wrapping>(old)));
        } else {
            diff_->Send(v - old);
        }
    }
    /// Sends the difference after the listeners were notified. Changes from an input are not included.
    IStream<T>& diff() {
        if (!diff_) diff_ = std::make_unique<Stream<T>>();
        return *diff_;
    }

private:
    std::unique_ptr<Stream<T>> diff_;
};

using IntCell = DifferenceCell<int>;
using FloatCell = DifferenceCell<float>;
using DoubleCell = DifferenceCell<double>;

/// A time. It sends every value that is written, whether it's a change or not.
class FloatTimeCell final : public Cell<float> {
public:
    using Cell::Cell;
    using Cell::value;

    void value(float v) override {
        if (Write(v)) diff_.Send(v);
    }
    IStream<float>& diff() { return diff_; }

private:
    Stream<float> diff_;
};

} // namespace Quillmoss
