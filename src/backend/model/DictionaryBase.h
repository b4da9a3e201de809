#pragma once

#include "backend/model/ISerializable.h"

#include <algorithm>
#include <functional>
#include <memory>
#include <unordered_map>
#include <utility>
#include <vector>

namespace GameCore::Data::ProfileModel {

/// Elements by id, in the order in which they were first asked for. None is ever removed, so a reference to
/// one is valid for as long as the profile lives.
template <class Element>
class DictionaryBase : public ISerializable {
public:
    using Predicate = std::function<bool(const Element&)>;

    /// Creates an element that is missing.
    Element& Get(int id) { return *Share(id); }
    bool Contains(int id) const { return byId.contains(id); }
    /// Null when there is none.
    Element* Find(int id) const { return Contains(id) ? byId.at(id).get() : nullptr; }

    /// Null when none matches.
    Element* GetFirstMatch(const Predicate& matches) const {
        const auto found =
            std::ranges::find_if(inOrder, [&](const Element* element) { return matches(*element); });
        return found == inOrder.end() ? nullptr : *found;
    }

    /// A copy, since a listener may add elements while the caller walks it.
    std::vector<Element*> GetAll() const { return inOrder; }

    std::vector<Element*> GetAllSortedById(const Predicate& matches) const {
        std::vector<Element*> sorted = inOrder;
        std::erase_if(sorted, [&](const Element* element) { return !matches(*element); });
        std::ranges::sort(sorted, {}, &Element::Id);
        return sorted;
    }

    /// Gives the elements that a map field doesn't name the values of new ones.
    template <class Entries>
    void ResetOthers(const Entries& entries) {
        for (Element* element : GetAll()) {
            const auto names = [element](const auto& entry) { return entry.key() == element->Id(); };
            if (std::ranges::none_of(entries, names)) element->Reset();
        }
    }

    /// The save form covers the elements that are held at this moment.
    void PrepareBeforeSaving() override {
        saved = inOrder;
        for (Element* element : saved) element->PrepareBeforeSaving();
    }
    void PrepareAfterLoading() override {
        for (Element* element : saved) element->PrepareAfterLoading();
    }

protected:
    using Factory = std::function<std::shared_ptr<Element>(int id)>;

    explicit DictionaryBase(Factory factory = [](int id) { return std::make_shared<Element>(id); })
        : create(std::move(factory)) {}

    const std::shared_ptr<Element>& Share(int id) { return Contains(id) ? byId.at(id) : Add(create(id)); }

    const std::shared_ptr<Element>& Add(std::shared_ptr<Element> element) {
        inOrder.push_back(element.get());
        return byId[inOrder.back()->Id()] = std::move(element);
    }

    /// Fills the elements that a map field names. The others keep their values.
    template <class Entries>
    void Fill(const Entries& entries) {
        for (const auto& entry : entries) Get(entry.key()).OnSync(entry.value());
    }

private:
    Factory create;
    std::unordered_map<int, std::shared_ptr<Element>> byId;
    std::vector<Element*> inOrder;
    std::vector<Element*> saved;
};

} // namespace GameCore::Data::ProfileModel
