#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

struct RequestUpdate : JsonObject {
    JSON_KEY(std::string, market)
    JSON_KEY(std::string, version)
    JSON_KEY(std::string, zone_code)
};

struct VersionJsonObject : JsonObject {
    JSON_KEY(std::string, version)
    JSON_KEY(long long, size) // bytes of its package
};

struct ResponseUpdate : JsonObject {
    JSON_KEY(int, ret)
    JSON_KEY(std::string, title)
    JSON_KEY(std::string, content)
    JSON_KEY(bool, update)
    JSON_KEY(std::string, update_url)
    JSON_LIST(VersionJsonObject, new_versions) // oldest first
    JSON_KEY(std::string, download_url)        // of the whole application
};

} // namespace qelvo
