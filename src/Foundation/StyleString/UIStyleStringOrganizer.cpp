/*
 * Lets UIStyleStringSplitter separate shown text from tags, then cuts each tag into items that
 * fill the attriMap of a new run. The tags are views into `source`, so they are copied into the
 * maps before the call ends.
 */
#include "Foundation/StyleString/UIStyleStringOrganizer.h"

#include "Foundation/Strings.h"
#include "Foundation/StyleString/UIStyleString.h"
#include "Foundation/StyleString/UIStyleStringSplitter.h"

namespace qelvo {

namespace {

std::string trimSideSpace(std::string text) {
    return strings::trim_left(strings::trim_right(text));
}

void organizeStyleAttriValue(const std::string& item, UIStyleStringAttri& run) {
    const size_t equals = item.find('=');
    // Without an equals sign the whole item becomes the name. A repeated name keeps its last
    // value: "size=20;size=30" leaves 30.
    std::string& value = run.attriMap[trimSideSpace(item.substr(0, equals))];
    // The first equals sign separates, so "a=b=c" gives a the value "b=c".
    value = equals == item.npos ? "" : trimSideSpace(item.substr(equals + 1));
}

void organizeStyleAttriSequence(std::string_view tag, UIStyleStringAttri& run) {
    for (const std::string& item : strings::split(tag, ';'))
        organizeStyleAttriValue(item, run);
}

} // namespace

void UIStyleStringOrganizer::organizeToStyleString(const std::string& source, UIStyleString& out) {
    std::vector<UIStyleStringAttriSegment> segments;
    UIStyleStringSplitter::splitSrcString(source, out.plainText, segments);

    for (const UIStyleStringAttriSegment& segment : segments) {
        if (segment.length == 0)
            continue;
        UIStyleStringAttri& run = out.attris.emplace_back();
        run.start = segment.start;
        run.length = segment.length;
        organizeStyleAttriSequence(segment.tag, run);
    }
}

} // namespace qelvo
