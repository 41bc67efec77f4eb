#pragma once

#include "Core/Protocols/Messages/Pets/Pets.h"

/// News about what the player has. Amounts are what there is now, not what has been added.
namespace qelvo {

/// "coin"
struct ResponseNotificationCoin : JsonObject {
    JSON_KEY(int, coin)
};

/// "diamond"
struct ResponseNotificationDiamond : JsonObject {
    JSON_KEY(int, diamond)
    JSON_KEY(int, total_diamond)
    JSON_KEY(int, charge_times)
};

/// "material"
struct MaterialNotification : JsonObject {
    JSON_LIST(MaterialInfo, materials)
};

/// "sp"
struct ResponseNotificationSP : JsonObject {
    JSON_KEY(int, sp)
};

/// "slaughter": sweeps
struct ResponseNotificationNewSweep : JsonObject {
    JSON_KEY(int, total_slaughter_time)
    JSON_KEY(int, cur_buy_time)
};

/// "switches"
struct ResponseNotificationSwitches : JsonObject {
    JSON_KEY(bool, charge_switch)
};

/// "vp"
struct ResponseNotificationVP : JsonObject {
    JSON_KEY(int, max_vp)
    JSON_KEY(int, current_vp)
};

} // namespace qelvo
