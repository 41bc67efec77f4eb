/*
 * Parses settings text into a map of strings and converts values only when they are asked for.
 * Opening a file fetches its content, deciphered if needed, and hands it to the same parser that
 * takes text directly. Several reads add up in one map, where earlier settings win over later
 * ones. The typed getters share one lookup and differ only in the conversion.
 */
#include "Foundation/IO/File/PropertiesFile.h"

#include "Foundation/IO/File/Files.h"
#include "Foundation/Log.h"
#include "Foundation/NumberText.h"
#include "Foundation/Strings.h"
#include "Foundation/Values.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF"; // some editors begin files with it

std::string trim(std::string text) {
    return strings::trim_left(strings::trim_right(text));
}

} // namespace

bool PropertiesFile::open(const char* path) {
    // Needed only because `getFileData` writes the length there; the string knows its own.
    unsigned long size = 0;
    std::string text = files::getFileData(path, "r", &size);
    if (text.empty())
        return false;

    const bool isSound = read(std::move(text));
    if (!isSound)
        ___Zq_diep("in %s", path);
    return isSound;
}

bool PropertiesFile::read(std::string text) {
    if (text.empty())
        return false;

    // The mark must go before parsing, or it would become part of the first key.
    if (text.starts_with(byteOrderMark))
        text.erase(0, byteOrderMark.size());
    // With these gone, "\r\n" ends a line just as "\n" does. Zero bytes become line ends too, so
    // they don't get into keys or values.
    std::erase(text, '\r');
    std::replace(text.begin(), text.end(), '\0', '\n');
    int number = 0;
    for (std::string& line : strings::split(text, '\n')) {
        ++number;
        // The comment is cut before "=" is looked for, so a "=" inside a comment doesn't count. A
        // value can't contain "#".
        line = trim(line.substr(0, line.find('#')));
        if (line.empty())
            continue;

        // The first "=" divides the line: "a = b=c" gives the key "a" and the value "b=c".
        const size_t equals = line.find('=');
        if (equals == line.npos) {
            ___Zq_diep("line %d, should like key = value", number);
            return false;
        }
        // `emplace` leaves an existing key alone, which makes the first setting win. Settings
        // stored before a faulty line stay.
        values.emplace(trim(line.substr(0, equals)), trim(line.substr(equals + 1)));
    }
    return true;
}

const std::string* PropertiesFile::find(const std::string& key) const {
    return find_in(values, key);
}

bool PropertiesFile::getString(std::string& out, const std::string& key) const {
    const std::string* value = find(key);
    if (value)
        out = *value;
    // The result tells whether the key is there, not whether it has content: "name =" gives true
    // and an empty string.
    return value;
}

bool PropertiesFile::getStrings(std::vector<std::string>& out, const std::string& key) const {
    const std::string* value = find(key);
    if (value)
        out = strings::split(*value, ',');
    return value;
}

bool PropertiesFile::getInt(int& out, const std::string& key) const {
    const std::string* value = find(key);
    if (value)
        out = to_int(value->c_str());
    return value;
}

bool PropertiesFile::getBool(bool& out, const std::string& key) const {
    const std::string* value = find(key);
    // Any other value, "TRUE" and "yes" included, sets `out` to false while the result is still
    // true.
    if (value)
        out = *value == "1" || *value == "true";
    return value;
}

void PropertiesFile::forEach(
    const std::function<void(const std::string& key, const std::string& value)>& visit) const {
    // Calling an empty function would throw. The visitor must not read more settings into this
    // object, as inserting can invalidate the running iteration.
    if (!visit)
        return;
    for (const auto& [key, value] : values)
        visit(key, value);
}

} // namespace qelvo
