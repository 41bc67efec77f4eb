#pragma once

#include <cstddef>

/// How often anything has been allocated with `new` in this program so far.
size_t allocations();
