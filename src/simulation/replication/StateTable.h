#pragma once

#include "simulation/replication/IGameInstanceState.h"
#include "tools/serialization/ReflectionUtil.h"
#include "tools/serialization/StateFields.h"

/// The words in which a match object lists its replicated states:
///
///     using namespace StateTable;
///     static const Fields<Door> fields{{"hp", Normal, {All, MediumFrequency}, &Door::hp}};
///     return GatherStateFieldsSortedByPhaseAndName(*this, fields);
namespace GameCore::Data::StateTable {

template <class Owner>
using Fields = Tools::StateFields<IGameInstanceState, Owner>;

using Tools::ReflectionUtil::GatherStateFieldsSortedByPhaseAndName;
using enum Tools::GameInstanceStatePhase;
using enum Tools::StateDeliveryDistances;
using enum Tools::StateTargetTypes;
using enum Tools::StateUpdateFrequency;

} // namespace GameCore::Data::StateTable
