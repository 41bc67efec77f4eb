/*
 * Passes a wish on to the client's count only when it differs from the last one: two calls with
 * true count once.
 */
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

#include "Logic/Shortcuts.h"

#include <utility>

namespace qelvo {

void VensoMenuCover::set(bool on) {
    if (std::exchange(covering, on) != on)
        client().updateHideVensoMenuCount(on);
}

} // namespace qelvo
