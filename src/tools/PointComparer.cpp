/*
 * Registers a PointComparer for Point while the program's static objects are initialized.
 */
#include "tools/PointComparer.h"

#include <memory>

namespace GameCore::Tools {
namespace {

const bool isRegistered =
    (Quillmoss::Comparers::RegisterComparer<Point>(std::make_shared<PointComparer>()), true);

} // namespace
} // namespace GameCore::Tools
