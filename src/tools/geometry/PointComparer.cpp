/*
 * Registers the comparer during static initialization; the constant exists only to run that call.
 */
#include "tools/geometry/PointComparer.h"

namespace GameCore::Tools {
namespace {

const bool isRegistered =
    (Quillmoss::Comparers::AddModule({Quillmoss::ComparerAttribute::Of<PointComparer>()}), true);

} // namespace
} // namespace GameCore::Tools
