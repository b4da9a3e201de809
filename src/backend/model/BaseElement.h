#pragma once

#include "backend/model/ISerializable.h"
#include "reactive/cells/Cell.h"
#include "reactive/cells/DerivedCell.h"

namespace GameCore::Data {
class Profile;
}

namespace GameCore::Data::ProfileModel {

/// A part of the profile that the backend names by a number. Its cells are written only by the profile.
class BaseElement : public ISerializable {
public:
    explicit BaseElement(int number) : elementId(number) {}

    int Id() const { return elementId; }

private:
    int elementId;
};

} // namespace GameCore::Data::ProfileModel
