#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/Log.h"

#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace qelvo {

/// One cell into one member. An empty cell leaves the member as it is.
void read_cell(const TabRow&, unsigned column, int&);
void read_cell(const TabRow&, unsigned column, bool&);
void read_cell(const TabRow&, unsigned column, float&);
void read_cell(const TabRow&, unsigned column, std::string&);
/// `3.5,-2`
void read_cell(const TabRow&, unsigned column, engine::Point&);
void read_cell(const TabRow&, unsigned column, std::vector<int>&);
void read_cell(const TabRow&, unsigned column, std::vector<long long>&);
void read_cell(const TabRow&, unsigned column, std::vector<float>&);
void read_cell(const TabRow&, unsigned column, std::vector<std::string>&);
void read_cell(const TabRow&, unsigned column, std::vector<std::vector<int>>&);
void read_cell(const TabRow&, unsigned column, std::vector<std::pair<int, int>>&);

template<class T>
concept WholeNumber = std::integral<T> || std::is_enum_v<T>;

template<WholeNumber Number> void read_cell(const TabRow& row, unsigned column, Number& value) {
    value = static_cast<Number>(row.getInt64(column, static_cast<long long>(value)));
}

/// Says which columns of a table fill which members of a record:
///
///     struct Sound { int id = 0; std::string path; float volume = 1; };
///
///     static const auto fields = RowFields<Sound>()
///         .col("sound_id", &Sound::id)
///         .col("path", &Sound::path)
///         .col("volume", &Sound::volume);
///
///     read_rows("client/settings/represent/sounds.txt", fields,
///         [&](Sound& sound) { sounds.emplace(sound.id, std::move(sound)); }, LogPlace("SoundManager"));
///
/// For an empty cell, and for a column that the table lacks, a member keeps what a new record has there,
/// or the default given with its column.
template<class Record> struct RowFields {
    using Reader = std::function<void(Record&, const TabRow&, unsigned column)>;

    template<class Value, class Owner> RowFields& col(std::string_view name, Value Owner::*member) {
        return col(name, [member](Record& record, const TabRow& row, unsigned column) {
            read_cell(row, column, record.*member);
        });
    }

    template<class Value, class Owner>
    RowFields& col(std::string_view name, Value Owner::*member, std::type_identity_t<Value> def) {
        blank.*member = std::move(def);
        return col(name, member);
    }

    /// For a column that fits no member as it stands. `read` is not called when the table lacks it.
    RowFields& col(std::string_view name, Reader read) {
        columns.emplace_back(name, std::move(read));
        return *this;
    }

    std::vector<std::pair<std::string, Reader>> columns;
    Record blank{};
};

/// Gives the record of every row to `each`, in the order of the file. Which of two rows with one id wins is
/// up to the caller: `emplace` keeps the first, `insert_or_assign` the last.
template<class Record, class Each>
void read_rows(const TabFile& table, const RowFields<Record>& fields, Each each) {
    std::vector<std::pair<unsigned, const typename RowFields<Record>::Reader*>> present;
    for (const auto& [name, read] : fields.columns)
        if (const int column = table.getColumnIndex(name.c_str()); column >= 0)
            present.emplace_back(column, &read);

    table.forEach([&](const TabRow& row) {
        Record record = fields.blank;
        for (const auto& [column, read] : present)
            (*read)(record, row, column);
        each(record);
    });
}

/// The same from a file. False, and "assert failed" in the log, when there is no such table.
template<class Record, class Each>
bool read_rows(const char* path, const RowFields<Record>& fields, Each each, const LogPlace& place) {
    TabFile table;
    if (!check(table.open(path), place))
        return false;
    read_rows(table, fields, std::move(each));
    return true;
}

/// The record of a single row. Whole tables are faster with read_rows, which looks the columns up once.
template<class Record> Record read_row(const TabRow& row, const RowFields<Record>& fields) {
    Record record = fields.blank;
    for (const auto& [name, read] : fields.columns)
        if (const int column = row.getColumnIndex(name.c_str()); column >= 0)
            read(record, row, column);
    return record;
}

} // namespace qelvo
