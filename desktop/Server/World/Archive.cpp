/*
 * Moves one value at a time between a record's field and its JSON node. When reading, a node of
 * the wrong type leaves the field as it was; when writing, the node is replaced. Members and
 * elements come as further archives that share the direction.
 */
#include "desktop/Server/World/Archive.h"

#include <nlohmann/json.hpp>

namespace qelvo::desktop {

std::optional<Archive> Archive::member(const char* name) {
    // Reading stops here because the non-const operator[] below would add the missing member to
    // the tree.
    if (isReading() && !json->contains(name))
        return std::nullopt;
    return Archive((*json)[name], direction);
}

bool Archive::isNull() const {
    return json->is_null();
}

size_t Archive::beginList() {
    if (!json->is_array())
        *json = Json::array();
    return json->size();
}

Archive Archive::element(size_t index) {
    beginList();
    return {(*json)[index], direction};
}

void Archive::keep(Json& value) {
    if (!isReading())
        *json = value;
    else if (json->type() == value.type())
        value = *json;
}

void Archive::keepPlain(long long& value) {
    if (!isReading())
        *json = value;
    else if (json->is_number_integer())
        value = *json;
}

void Archive::keepPlain(double& value) {
    if (!isReading())
        *json = value;
    else if (json->is_number())
        value = *json;
}

void Archive::keepPlain(std::string& value) {
    if (!isReading())
        *json = value;
    else if (json->is_string())
        value = *json;
}

void Archive::keepPlain(JsonObject& value) {
    std::string text = value.write();
    keepPlain(text);
    if (isReading())
        value.parse(text);
}

} // namespace qelvo::desktop
