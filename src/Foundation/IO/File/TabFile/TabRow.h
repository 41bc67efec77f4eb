#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace qelvo {

class TextTabFile;

/// A column of a table, by its index or by its name in the header.
struct TabColumn {
    template<std::integral Index> TabColumn(Index index) : index(static_cast<unsigned>(index)) {}
    /// Null is a name that no header has.
    TabColumn(const char* name) : name(name ? name : "\t") {}
    TabColumn(const std::string& name) : name(name.c_str()) {}

    unsigned index = 0;
    const char* name = nullptr;
};

/// One row of a table: a small view, valid as long as a TabFile holds the table.
/// Getters give the default for an empty cell and for a column that the header lacks.
/// Texts and lists pass the features of cells (`@Str{KEY}`); single numbers and flags are read as they stand.
class TabRow {
public:
    /// The null row: every cell is empty.
    constexpr TabRow() = default;
    /// `cells` says where each of the row's cells starts in the file's text.
    TabRow(const TextTabFile& file, const char* text, const uint32_t* cells, unsigned size)
        : file(&file), text(text), cells(cells), size(size) {}

    bool isNullRow() const { return !file; }
    /// -1 when the header lacks the name.
    int getColumnIndex(const char* name) const;

    const char* getString(TabColumn, const char* def) const;
    char getChar(TabColumn, char def) const;
    int getInt(TabColumn, int def) const;
    long long getInt64(TabColumn, long long def) const;
    /// Larger numbers are cut to 16 bits.
    short getShort(TabColumn, short def) const;
    /// True for "1" and "true" only.
    bool getBool(TabColumn, bool def) const;
    float getFloat(TabColumn, float def) const;

    /// Lists between commas: `1,2,3`.
    std::vector<int> getInts(TabColumn) const;
    std::vector<long long> getInt64s(TabColumn) const;
    std::vector<float> getFloats(TabColumn) const;
    std::vector<short> getShorts(TabColumn) const;
    std::vector<std::string> getStrings(TabColumn, std::string_view separator) const;

    /// Groups between semicolons, values between commas: `1,2;3` is [[1, 2], [3]]. Empty groups are left out.
    /// T is int, long long, float or std::string.
    template<class T> std::vector<std::vector<T>> getArrays(TabColumn) const;
    /// As getArrays, but two values a group; `def` stands for a missing second one. Made for <int, int>.
    template<class T1, class T2> std::vector<std::pair<T1, T2>> getParis(TabColumn, T2 def) const;

private:
    const char* cell(TabColumn) const;
    const char* otherCell(TabColumn) const;

    const TextTabFile* file = nullptr;
    const char* text = nullptr;
    const uint32_t* cells = nullptr;
    unsigned size = 0; // a short row has fewer cells than the header
};

/// The row that stands for a missing one.
inline constexpr TabRow NULL_TAB_ROW;

} // namespace qelvo
