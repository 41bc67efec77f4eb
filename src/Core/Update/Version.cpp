/*
 * Splits a version at its dots and compares the parts as text, never as numbers, so long ones
 * can't overflow. An empty version has no parts and is older than any other.
 */
#include "Core/Update/Version.h"

#include "Foundation/Strings.h"

namespace qelvo {

namespace {

std::vector<std::string> parseVersion(const std::string& text) {
    // The dot added keeps an empty part at the end.
    return text.empty() ? std::vector<std::string>() : strings::split(text + '.', '.');
}

} // namespace

// The parts come from the member, which must be declared before them, as the argument is already
// moved from.
Version::Version(std::string version)
    : versionString(std::move(version)), components(parseVersion(versionString)) {}

std::strong_ordering Version::operator<=>(const Version& other) const {
    if (const auto count = components.size() <=> other.components.size(); count != 0)
        return count;
    for (size_t i = 0; i < components.size(); ++i) {
        const std::string &mine = components[i], &theirs = other.components[i];
        // Puts 1.2.10 after 1.2.9, which text order alone would reverse.
        if (const auto length = mine.size() <=> theirs.size(); length != 0)
            return length;
        if (const auto text = mine <=> theirs; text != 0)
            return text;
    }
    return std::strong_ordering::equal;
}

} // namespace qelvo
