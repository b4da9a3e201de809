#pragma once

#include "config/Role.h"

/// Makers of the messages that have one field, by its name.
namespace GameCore::Net::Rest {

template <class Inner>
Inner WithId(int id) {
    Inner message;
    message.set_id(id);
    return message;
}

template <class Inner>
Inner WithCharacter(int charId) {
    Inner message;
    message.set_charid(charId);
    return message;
}

template <class Inner>
Inner WithWorkbench(int workbenchId) {
    Inner message;
    message.set_workbenchid(workbenchId);
    return message;
}

template <class Inner>
Inner WithRole(Data::Role role) {
    Inner message;
    message.set_role(role == Data::Role::Maniac);
    return message;
}

} // namespace GameCore::Net::Rest
