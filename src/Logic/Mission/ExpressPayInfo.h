#pragma once

namespace qelvo {

/// How often the player has paid to enter missions.
struct ExpressPayInfo {
    int normalVpPays = 0;
    int activityVpPays = 0;
    int activityLimitPays = 0;
};

} // namespace qelvo
