#include "reactive/detail/CellValues.h"

namespace Quillmoss {
namespace {

Cells InputsOf(const Cells& cells) {
    Cells inputs;
    inputs.reserve(cells.size());
    for (const auto& cell : cells) inputs.push_back(cell->AsInput(cell));
    return inputs;
}

} // namespace

CellInputs::CellInputs(const Cells& list) : cells(std::make_shared<const Cells>(InputsOf(list))) {}
CellInputs::CellInputs(const CellInputs& other) = default;
CellInputs::CellInputs(CellInputs&& other) noexcept = default;
CellInputs& CellInputs::operator=(const CellInputs& other) = default;
CellInputs::~CellInputs() = default;

} // namespace Quillmoss
