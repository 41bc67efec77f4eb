/*
 * Turns cells, which are zero-terminated texts inside the table's buffer, into values. The getters
 * find their text through cell, which handles the common index lookup itself and leaves names,
 * short rows and bad indexes to otherCell. Lists start from getString, so features are resolved
 * before the text is split; getInt has a shortcut that reads short runs of digits without a loop.
 */
#include "Foundation/IO/File/TabFile/TabRow.h"

#include "Foundation/IO/File/TabFile/ConvertToArray.h"
#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"
#include "Foundation/IO/File/TabFile/TextTabFile.h"
#include "Foundation/Log.h"
#include "Foundation/NumberText.h"
#include "Foundation/Strings.h"

#include <cstring>

namespace qelvo {

namespace {

template<class T>
std::vector<T> to_list(std::string_view text, std::string_view separator = SPLIT_STR_COMMA) {
    const auto fill = [](std::vector<T>& list, unsigned index, std::string& piece) {
        // Assigns in place, so the list must already have an element at `index`.
        list[index] = strings::convertStringTo<T>(piece);
    };
    return convert_to_array<T>(text, fill, separator);
}

/// The number that the `length` (1 to 8) bytes before `end` spell, -1 unless all of them are digits.
/// Takes the eight bytes before `end` at once: a loop would stumble at each end of a cell.
int digits_before(const char* end, unsigned length) {
    // 0x01 in each byte; a multiple of it puts one value into all eight.
    constexpr uint64_t ones = ~0ull / 255;
    uint64_t digits;
    std::memcpy(&digits, end - sizeof digits, sizeof digits);
    const unsigned others = 64 - length * 8;
    // The XOR turns the characters '0' to '9' into 0 to 9. The last character sits in the highest
    // byte, so the two shifts zero the bytes from before the cell, which then count as leading
    // zeros.
    digits = (digits ^ ones * '0') >> others << others;
    // Adding 0x76 sets the top bit of a byte that is 10 or more, and `| digits` catches bytes that
    // had it set before. A minus sign becomes 0x1D and is refused, so negative numbers are left to
    // the caller's slower way.
    if (((digits + ones * (0x80 - 10)) | digits) & ones * 0x80)
        return -1;
    // Joins neighbours into pairs, then fours, then all eight: `1234` becomes 12 and 34, then
    // 1234. Each mask drops the half-joined sums in between.
    digits = (digits * 10 + (digits >> 8)) & 0x00FF00FF00FF00FF;
    digits = (digits * 100 + (digits >> 16)) & 0x0000FFFF0000FFFF;
    return static_cast<int>(digits * 10000 + (digits >> 32));
}

} // namespace

int TabRow::getColumnIndex(const char* name) const {
    return file && name ? file->getColumnIndex(name) : -1;
}

inline const char* TabRow::cell(TabColumn column) const {
    if (!column.name && column.index < size)
        return text + cells[column.index];
    return otherCell(column);
}

const char* TabRow::otherCell(TabColumn column) const {
    const unsigned columns = file ? file->getColumnSize() : 0;
    if (column.name) {
        const int index = getColumnIndex(column.name);
        // The index carries no name, so this can't loop. If the row is too short for it, otherCell
        // runs once more and gives "".
        return index < 0 ? "" : cell(index);
    }
    // A column that the header has but the row doesn't reach is an ordinary empty cell and isn't
    // logged. The null row has no columns, so any index is logged.
    if (column.index >= columns)
        LOG_LINE(WARN, LogPlace("TextTabFile", 248, "_getString"), "out of range, columnSize : %d", columns);
    return "";
}

const char* TabRow::getString(TabColumn column, const char* def) const {
    const char* text = cell(column);
    // The result may be `def` itself, so it must not be used after the default is gone.
    return *text ? TabFileFeatureParser::getSingleton().parse(text, def) : def;
}

char TabRow::getChar(TabColumn column, char def) const {
    const char* text = cell(column);
    return *text ? *text : def;
}

int TabRow::getInt(TabColumn column, int def) const {
    // The next cell starts one byte behind this cell's zero, which gives the length without a
    // scan: starts 10 and 13 mean an end at 12 and two characters. The last cell of a row has no
    // such neighbour and takes the slower way.
    if (!column.name && size > 0 && column.index < size - 1) {
        const uint32_t end = cells[column.index + 1] - 1;
        const uint32_t length = end - cells[column.index];
        // digits_before reads the eight bytes ahead of `end`, which must not begin before the text
        // does.
        const bool fits = length >= 1 && length <= 8 && end >= 8;
        if (const int number = fits ? digits_before(text + end, length) : -1; number >= 0)
            return number;
    }
    const char* text = cell(column);
    return *text ? to_int(text) : def;
}

long long TabRow::getInt64(TabColumn column, long long def) const {
    const char* text = cell(column);
    return *text ? to_int64(text) : def;
}

short TabRow::getShort(TabColumn column, short def) const {
    return static_cast<short>(getInt(column, def));
}

bool TabRow::getBool(TabColumn column, bool def) const {
    const std::string_view text = cell(column);
    // A filled cell doesn't fall back to the default: `TRUE` gives false even when `def` is true.
    return text.empty() ? def : text == "1" || text == "true";
}

float TabRow::getFloat(TabColumn column, float def) const {
    const char* text = cell(column);
    return *text ? to_float(text) : def;
}

std::vector<int> TabRow::getInts(TabColumn column) const {
    return to_list<int>(getString(column, ""));
}
std::vector<long long> TabRow::getInt64s(TabColumn column) const {
    return to_list<long long>(getString(column, ""));
}
std::vector<float> TabRow::getFloats(TabColumn column) const {
    return to_list<float>(getString(column, ""));
}
std::vector<short> TabRow::getShorts(TabColumn column) const {
    const std::vector<int> numbers = getInts(column);
    // Values are cut to 16 bits as in getShort: 70000 becomes 4464.
    return {numbers.begin(), numbers.end()};
}
std::vector<std::string> TabRow::getStrings(TabColumn column, std::string_view separator) const {
    return to_list<std::string>(getString(column, ""), separator);
}

template<class T> std::vector<std::vector<T>> TabRow::getArrays(TabColumn column) const {
    std::vector<std::vector<T>> groups;
    for (const std::string& group : strings::str_split(getString(column, ""), SPLIT_STR_SEM))
        if (auto values = to_list<T>(group); !values.empty())
            groups.push_back(std::move(values));
    return groups;
}

template<class T1, class T2> std::vector<std::pair<T1, T2>> TabRow::getParis(TabColumn column, T2 def) const {
    std::vector<std::pair<T1, T2>> pairs;
    for (const auto& group : getArrays<int>(column))
        pairs.emplace_back(group[0], group.size() > 1 ? group[1] : def);
    return pairs;
}

// The templates are defined in this .cpp, so other files can link only to the types listed here. A
// new type needs its own line.
template std::vector<std::vector<int>> TabRow::getArrays(TabColumn) const;
template std::vector<std::vector<long long>> TabRow::getArrays(TabColumn) const;
template std::vector<std::vector<float>> TabRow::getArrays(TabColumn) const;
template std::vector<std::vector<std::string>> TabRow::getArrays(TabColumn) const;
template std::vector<std::pair<int, int>> TabRow::getParis(TabColumn, int) const;

} // namespace qelvo
