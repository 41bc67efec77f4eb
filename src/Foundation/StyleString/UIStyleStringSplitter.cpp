/*
 * Walks the source tag by tag, adding the text before each to the shown text. Lengths are taken
 * after typed marks are removed, so positions match what is shown.
 */
#include "Foundation/StyleString/UIStyleStringSplitter.h"

#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/TextFormat.h"

namespace qelvo {

namespace {

/// A '<' that a player typed opens none.
size_t find_tag(std::string_view text) {
    size_t open = text.find('<');
    while (open != text.npos && text.substr(open + 1).starts_with(typedMark))
        open = text.find('<', open + 1);
    return open;
}

} // namespace

void UIStyleStringSplitter::splitSrcString(
    std::string_view source, std::string& shownText, std::vector<UIStyleStringAttriSegment>& segments) {
    shownText.clear();
    segments.clear();

    for (int position = 0;;) {
        const std::string_view beforeTag = source.substr(0, find_tag(source));
        const std::string shown = without_typed_marks(beforeTag);
        const int length = utf8_length(shown);
        shownText += shown;
        position += length;
        // This stretch belongs to the tag before it: "ab<x>cde" gives one segment with start 2 and
        // length 3.
        if (!segments.empty())
            segments.back().length = length;

        source.remove_prefix(beforeTag.size());
        // The source is now empty or begins with '<', so a failed search covers both the normal
        // end and an unclosed tag.
        const size_t close = source.find('>');
        if (close == source.npos)
            return;
        segments.push_back({source.substr(1, close - 1), position, 0});
        source.remove_prefix(close + 1);
    }
}

} // namespace qelvo
