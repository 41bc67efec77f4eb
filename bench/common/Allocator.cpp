// The allocator as tools/play sets it for the game: what a benchmark frees goes back, or is used again, as there.
#include <malloc.h>

namespace {

[[maybe_unused]] const bool isSet = mallopt(M_ARENA_MAX, 1) && mallopt(M_MMAP_THRESHOLD, 512 << 10) &&
                                    mallopt(M_TRIM_THRESHOLD, 8 << 20);

} // namespace
