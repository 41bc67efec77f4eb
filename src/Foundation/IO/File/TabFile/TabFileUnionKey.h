#pragma once

#include "Foundation/IO/File/TabFile/TabFile.h"

#include <unordered_map>

namespace qelvo {

/// A table whose rows are found by the integers in two columns. The first row with a pair has it.
/// Second keys run from 0 to 255.
class TabFileUnionKey {
public:
    /// `visitor` gets every row. False, with the old table kept, when the new one can't be read.
    bool open(const char* path, unsigned key1Column, unsigned key2Column,
        const std::function<void(TabRow&)>& visitor = {});
    void read(const TabFile&, unsigned key1Column, unsigned key2Column,
        const std::function<void(TabRow&)>& visitor = {});

    /// The null row when there is none.
    TabRow getRow(int key1, int key2) const;
    TabRow getRowByIndex(unsigned index) const { return table.getRow(index); }
    unsigned getRowSize() const { return table.getRowSize(); }

private:
    TabFile table;
    std::unordered_map<int, unsigned> rows;
};

} // namespace qelvo
