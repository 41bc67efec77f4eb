#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

/// "/update/update", to the update server
struct RequestUpdate : JsonObject {
    JSON_RAW(market)
    JSON_RAW(version)
    JSON_RAW(zone_code)
};

struct VersionJsonObject : JsonObject {
    JSON_KEY(std::string, version)
    JSON_KEY(long long, size) // bytes of its package
};

struct ResponseUpdate : JsonObject {
    /// Any other code is for an application that is too old.
    enum Ret { supported, marketNotOpen = 4, versionInReview, marketUnknown, supportedWithNotice };

    JSON_KEY(int, ret)
    JSON_KEY(std::string, title) // of the notice
    JSON_KEY(std::string, content)
    JSON_KEY(bool, update)
    JSON_KEY(std::string, update_url)
    JSON_LIST(VersionJsonObject, new_versions) // oldest first
    JSON_KEY(std::string, download_url)        // of the whole application
};

} // namespace qelvo
