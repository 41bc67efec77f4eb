#pragma once

#include "Foundation/IO/File/TabFile/TabFile.h"

#include <unordered_map>

namespace qelvo {

/// A table whose rows are found by the integer in one column. The first row with a key has it.
class TabFileDictionary {
public:
    /// `visitor` gets every row. False, with the old table kept, when the new one can't be read.
    bool open(const char* path, unsigned keyColumn, unsigned valueColumn,
        const std::function<void(TabRow&)>& visitor = {});
    void read(const TabFile&, unsigned keyColumn, unsigned valueColumn,
        const std::function<void(TabRow&)>& visitor = {});

    /// The text in the value column of the key's row, "" when there is none.
    const char* forKey(int key) const;
    /// The null row when there is none.
    TabRow getRow(int key) const;
    TabRow getRowByIndex(unsigned index) const { return table.getRow(index); }
    unsigned getRowSize() const { return table.getRowSize(); }

private:
    TabFile table;
    std::unordered_map<int, unsigned> rows;
    unsigned valueColumn = 0;
};

} // namespace qelvo
