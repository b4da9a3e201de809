#include "simulation/objects/Exit.h"

#include "messages/events.pb.h"

namespace GameCore::Data::inline MapObjects {

Events::GameInstanceType Exit::GetInstanceType() const { return Events::Exit; }

} // namespace GameCore::Data::inline MapObjects
