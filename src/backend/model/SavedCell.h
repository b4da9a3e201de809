#pragma once

#include "reactive/cells/Cell.h"

namespace GameCore::Data::ProfileModel {

/// A cell with its save form.
template <class T>
class SavedCell final : public Cell<T> {
public:
    explicit SavedCell(T first = {}) : Cell<T>(first), initial(first) {}

    void Save() { saved = this->value(); }
    void Restore() { this->value(saved); }
    void Reset() { this->value(initial); }

private:
    T initial;
    T saved{};
};

template <class... T>
void SaveCells(SavedCell<T>&... cells) {
    (cells.Save(), ...);
}

template <class... T>
void RestoreCells(SavedCell<T>&... cells) {
    (cells.Restore(), ...);
}

/// Gives the cells the values that they were made with.
template <class... T>
void ResetCells(SavedCell<T>&... cells) {
    (cells.Reset(), ...);
}

} // namespace GameCore::Data::ProfileModel
