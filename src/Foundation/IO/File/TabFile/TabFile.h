#pragma once

#include "Foundation/IO/File/TabFile/TabRow.h"

#include <functional>
#include <memory>
#include <string>

namespace qelvo {

/// A tab-separated table: a header line of column names, then one line a row.
/// Copies share what is loaded. Rows and the texts of their cells stay valid while one of them holds it.
class TabFile {
public:
    /// Loads the table from a ".txt" file. False, with no table loaded, when there is nothing to read.
    bool open(const char* path);
    /// The same from the bytes of a file.
    bool read(std::string bytes);

    unsigned getColumnSize() const;
    unsigned getRowSize() const;
    /// -1 when there is none. Of two columns with one name the first has it.
    int getColumnIndex(const char* name) const;
    const char* getColumnName(unsigned index) const;
    /// The null row when there is none.
    TabRow getRow(unsigned index) const;
    void forEach(const std::function<void(TabRow&)>& visit) const;

    /// Every cell followed by a tab, the names of the columns first.
    std::string toString() const;

private:
    std::shared_ptr<const TextTabFile> table;
};

} // namespace qelvo
