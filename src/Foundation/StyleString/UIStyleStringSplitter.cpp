#include "Foundation/StyleString/UIStyleStringSplitter.h"

#include "Foundation/TextFormat.h"

namespace qelvo {

void UIStyleStringSplitter::splitSrcString(
    std::string_view source, std::string& shownText, std::vector<UIStyleStringAttriSegment>& segments) {
    shownText.clear();
    segments.clear();

    for (int position = 0;;) {
        const std::string_view shown = source.substr(0, source.find('<'));
        const int length = utf8_length(shown);
        shownText += shown;
        position += length;
        if (!segments.empty())
            segments.back().length = length;

        source.remove_prefix(shown.size());
        const size_t close = source.find('>');
        if (close == source.npos)
            return;
        segments.push_back({source.substr(1, close - 1), position, 0});
        source.remove_prefix(close + 1);
    }
}

} // namespace qelvo
