#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

/// How far the player is in a series of titles.
struct ResponseDesigExp : JsonObject {
    JSON_KEY(int, series_id)
    JSON_KEY(int, level)
    JSON_KEY(int, exp)
};

/// The title that another player wears.
struct ResponseArenaNearbyPutOnDesig : JsonObject {
    JSON_KEY(int, id)
    JSON_KEY(int, level)
    JSON_LIST(int, unlock_special_effects) // may be absent
};

struct ResponseAcquireConditions : JsonObject {
    JSON_KEY(int, id)
    JSON_KEY(int, progress)
};

struct ResponseSpecialEffects : JsonObject {
    JSON_KEY(int, id)
    JSON_LIST(ResponseAcquireConditions, conditions)
};

/// How far the player is with one title.
struct ResponseDesigChanged : JsonObject {
    JSON_KEY(int, id)
    JSON_LIST(ResponseAcquireConditions, acquire_conditions)
    JSON_LIST(ResponseSpecialEffects, special_effects)
};

struct DesigExpNotification : ResponseDesigExp {
    JSON_KEY(int, delta_exp)
};

struct ResonseNotificationDesignationExps : JsonObject {
    JSON_LIST(DesigExpNotification, designation_exps)
};

struct ResonseNotificationDesignationsChanged : JsonObject {
    JSON_LIST(ResponseDesigChanged, desig_changed)
};

struct RequestDesignationMount : JsonObject {
    enum Type { wear, takeOff };

    JSON_KEY(int, type)
    JSON_KEY(int, id)
};

struct ResponseDesignationMount : JsonObject {
    enum Ret { done = 0, notGained = 2 };

    JSON_KEY(int, ret)
};

} // namespace qelvo
