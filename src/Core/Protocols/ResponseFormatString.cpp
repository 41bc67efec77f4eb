#include "Core/Protocols/ResponseFormatString.h"

#include "Foundation/Strings.h"

namespace qelvo {

std::string ResponseFormatString::getString() const {
    std::string text = get_src_string();
    return strings::str_format(text, get_string_list());
}

} // namespace qelvo
