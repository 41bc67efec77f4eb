/*
 * Keeps a table together with a map from the integer in one column to the row's index. open loads
 * into a TabFile of its own and calls read only on success; read then replaces the table and the
 * map together.
 */
#include "Foundation/IO/File/TabFile/TabFileDictionary.h"

#include "Foundation/Log.h"
#include "Foundation/Values.h"

namespace qelvo {

bool TabFileDictionary::open(
    const char* path, unsigned keyColumn, unsigned valueColumn, const std::function<void(TabRow&)>& visitor) {
    TabFile opened;
    if (!opened.open(path))
        return false;
    read(opened, keyColumn, valueColumn, visitor);
    return true;
}

void TabFileDictionary::read(const TabFile& from, unsigned keyColumn, unsigned valueColumn,
    const std::function<void(TabRow&)>& visitor) {
    table = from;
    this->valueColumn = valueColumn;
    rows.clear();
    rows.reserve(table.getRowSize());
    for (unsigned i = 0; i < table.getRowSize(); ++i) {
        TabRow row = table.getRow(i);
        // emplace does nothing for a key that is already there. An empty key cell counts as key 0.
        rows.emplace(row.getInt(keyColumn, 0), i);
        if (visitor)
            visitor(row);
    }
}

const char* TabFileDictionary::forKey(int key) const {
    const auto* found = find_in(rows, key);
    // A missing key is silent here, while getRow logs an error for it.
    return found ? table.getRow(*found).getString(valueColumn, "") : "";
}

TabRow TabFileDictionary::getRow(int key) const {
    if (const auto* found = find_in(rows, key))
        return table.getRow(*found);
    LOG_LINE(ERROR, LogPlace("TabFileDictionary"), "getRow failed, key : %d", key);
    return NULL_TAB_ROW;
}

} // namespace qelvo
