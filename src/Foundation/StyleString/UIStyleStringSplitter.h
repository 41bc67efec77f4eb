#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace qelvo {

/// A tag and the characters that it rules: those up to the next tag.
struct UIStyleStringAttriSegment {
    std::string_view tag;
    int start = 0;
    int length = 0;
};

/// Cuts a marked-up text into what is shown and its tags. A tag runs from `<` to the next `>`; nothing closes
/// it. A `<` without its `>` drops the rest of the text. What went through `as_typed` holds no tags.
class UIStyleStringSplitter {
public:
    /// The tags are views into `source`.
    static void splitSrcString(
        std::string_view source, std::string& shownText, std::vector<UIStyleStringAttriSegment>& segments);
};

} // namespace qelvo
