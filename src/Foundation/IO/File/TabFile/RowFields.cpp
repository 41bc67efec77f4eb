/*
 * Converts a table cell to the type of a record's member, with an overload for each type. Scalars
 * pass the member's present value to the row's getter as the default, so getting the default back
 * changes nothing. Lists are read into a temporary, which takes the member's place only when it
 * holds something.
 */
#include "Foundation/IO/File/TabFile/RowFields.h"

namespace qelvo {

namespace {

template<class List> void replace(List& value, List read) {
    if (!read.empty())
        value = std::move(read);
}

} // namespace

void read_cell(const TabRow& row, unsigned column, int& value) {
    value = row.getInt(column, value);
}
void read_cell(const TabRow& row, unsigned column, bool& value) {
    value = row.getBool(column, value);
}
void read_cell(const TabRow& row, unsigned column, float& value) {
    value = row.getFloat(column, value);
}

void read_cell(const TabRow& row, unsigned column, std::string& value) {
    // getString may return the default pointer itself, so the old text has to live in `def` until
    // it is copied back.
    const std::string def = std::move(value);
    value = row.getString(column, def.c_str());
}

void read_cell(const TabRow& row, unsigned column, engine::Point& value) {
    // `3.5` alone gives (3.5, 0), and numbers after the second are ignored.
    const std::vector<float> numbers = row.getFloats(column);
    if (!numbers.empty())
        value = {numbers[0], numbers.size() > 1 ? numbers[1] : 0};
}

void read_cell(const TabRow& row, unsigned column, std::vector<int>& value) {
    replace(value, row.getInts(column));
}
void read_cell(const TabRow& row, unsigned column, std::vector<long long>& value) {
    replace(value, row.getInt64s(column));
}
void read_cell(const TabRow& row, unsigned column, std::vector<float>& value) {
    replace(value, row.getFloats(column));
}
void read_cell(const TabRow& row, unsigned column, std::vector<std::string>& value) {
    replace(value, row.getStrings(column, ","));
}
void read_cell(const TabRow& row, unsigned column, std::vector<std::vector<int>>& value) {
    replace(value, row.getArrays<int>(column));
}
void read_cell(const TabRow& row, unsigned column, std::vector<std::pair<int, int>>& value) {
    // A group with one value gets 0 as its second: `1,2;3` gives (1, 2) and (3, 0).
    replace(value, row.getParis<int, int>(column, 0));
}

} // namespace qelvo
