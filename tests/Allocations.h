#pragma once

#include <cstddef>

/// How many blocks this test program has allocated with `new` so far.
std::size_t CountAllocations();
