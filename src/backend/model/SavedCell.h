#pragma once

#include "reactive/cells/Cell.h"

namespace GameCore::Data::ProfileModel {

/// A cell with its save form.
template <class T>
class SavedCell final : public Cell<T> {
public:
    using Cell<T>::Cell;

    void Save() { saved = this->value(); }
    void Restore() { this->value(saved); }

private:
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

} // namespace GameCore::Data::ProfileModel
