/*
 * Sets the flags of the chosen places and leaves the others as they are, so the caller clears them
 * first. Asking for `count` or more marks everyone in whatever mode.
 */
#include "Core/Skill/TargetSelection.h"

#include "Foundation/Random.h"

#include <algorithm>
#include <numeric>
#include <utility>

namespace qelvo {

void select_target(const TargetSelection& selection, bool flags[], int count, RandomNumberGenerator& random) {
    const int wanted = std::max(selection.number, 1);
    if (selection.number >= count || selection.mode == "all") {
        std::fill_n(flags, count, true);
    } else if (selection.mode == "random") {
        int places[6];
        std::iota(std::begin(places), std::end(places), 0);
        // Swapping keeps the numbers distinct, so no target is drawn twice.
        for (int i = 0; i < count; ++i)
            std::swap(places[i], places[random.between(0, count - 1)]);
        for (int i = 0; i < wanted; ++i)
            flags[places[i]] = true;
    } else if (selection.mode == "forward") {
        std::fill_n(flags, std::min(wanted, count), true);
    } else if (selection.mode == "backward") {
        // With 5 places and 2 wanted, this marks places 3 and 4.
        std::fill_n(flags + std::max(count - wanted, 0), std::min(wanted, count), true);
    }
}

} // namespace qelvo
