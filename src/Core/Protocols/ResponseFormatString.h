#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

/// A text of the server with "#s" in the places of its values.
struct ResponseFormatString : JsonObject {
    JSON_KEY(std::string, src_string)
    JSON_LIST(std::string, string_list)

    /// The text with its values filled in.
    std::string getString() const;
    /// The same for a label, where values may be what players typed: they show as they stand, unless they
    /// name a text of the string table.
    std::string getStringAsTyped() const;
};

} // namespace qelvo
