/*
 * Reports the instance type of exits, whose only state of their own is `active`.
 */
#include "simulation/objects/Exit.h"

#include "messages/events.pb.h"

namespace GameCore::Data {
inline namespace MapObjects {

Events::GameInstanceType Exit::GetInstanceType() const { return Events::Exit; }

} // namespace MapObjects
} // namespace GameCore::Data
