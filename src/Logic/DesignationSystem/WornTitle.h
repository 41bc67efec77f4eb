#pragma once

#include "Core/Protocols/Messages/Ranks/Designations.h"
#include "Logic/DesignationSystem/DesigTips.h"

namespace qelvo {

/// The title that another player wears, as cards, teams and videos show it.
inline DesigTipsInfo worn_title(const ResponseArenaNearbyPutOnDesig& worn) {
    return {.id = worn.get_id(),
        .seriesLevel = worn.get_level(),
        .specialIds = worn.get_unlock_special_effects()};
}

} // namespace qelvo
