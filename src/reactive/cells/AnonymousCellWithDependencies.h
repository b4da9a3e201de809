#pragma once

#include "reactive/Disposables.h"
#include "reactive/cells/AnonymousCell.h"
#include "reactive/detail/Shadow.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace Quillmoss {

/// A computed cell whose value is an object with cells of its own. When one of those changes, the listeners
/// are notified again with the same object.
template <class T>
class AnonymousCellWithDependencies final : public AnonymousCell<T> {
public:
    /// Picks one of the value's cells, or null.
    using DependencyGetter = std::function<std::shared_ptr<ICell<>>(const T& value)>;

    /// Without inputs it computes its value at every read, and follows none of the value's cells.
    AnonymousCellWithDependencies(
        ValueFunction<T> value, std::vector<DependencyGetter> depsGetters, const Cells& inputs)
        : AnonymousCell<T>({}, inputs, inputs.empty() ? Parents::Signals::Once : Parents::Signals::Always) {
        if (!inputs.empty()) getters = std::move(depsGetters);
        this->current = ValueFunction<T>([this, value = std::move(value)] {
            T now{};
            value(this->parents, &now);
            ResubscribeToDependencies(now);
            return now;
        });
        this->listen = SubscribeFunction<T>([this](const Reaction<T>& reaction, Priority p) {
            const auto alive = this->shared_from_this(); // a parent may call the reaction at once
            const auto both = MakeRef<ListDisposable>(2);
            both->Add(this->ListenToParents(reaction, p));
            if (!this->Disposed()) both->Add(outerStream.Listen(reaction, p));
            return both;
        });
    }

    ~AnonymousCellWithDependencies() override {
        if (shadow) shadow->Survive(this->Value);
    }

    int graphLayer() const override { return 0; }

    void Dispose() override {
        const auto alive = this->weak_from_this().lock();
        AnonymousCell<T>::Dispose();
        dependencies.Dispose();
        outerStream.Dispose();
    }

    std::shared_ptr<ICell<>> AsInput(const std::shared_ptr<ICell<>>&) override {
        if (!shadow) shadow = std::make_shared<Shadow<T>>(*this);
        return shadow;
    }

private:
    void ResubscribeToDependencies(const T& value) {
        dependencies.Dispose();
        if (!value) return;
        for (const DependencyGetter& getter : getters) {
            if (const auto cell = getter(value)) cell->OnChanged([this] { TellAgain(); }).AddTo(dependencies);
        }
    }
    void TellAgain() {
        if (this->Disposed()) return; // a running delivery may still call this
        const auto alive = this->shared_from_this();
        const T value = this->value();
        this->Dirty().Send();
        if (!this->Disposed()) outerStream.Send(value); // releasing the old value may dispose this cell
    }

    std::vector<DependencyGetter> getters;
    Stream<T> outerStream;
    ConnectionCollector dependencies;
    std::shared_ptr<Shadow<T>> shadow;
};

} // namespace Quillmoss
