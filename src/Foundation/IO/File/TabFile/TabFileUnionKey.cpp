/*
 * Finds rows through a map from one packed integer to a row index. read and getRow both build that
 * integer with union_key, so a change of the packing reaches them together.
 */
#include "Foundation/IO/File/TabFile/TabFileUnionKey.h"

#include "Foundation/Log.h"
#include "Foundation/Values.h"

namespace qelvo {

namespace {

int union_key(int key1, int key2) {
    // (3, 7) gives 3 * 256 + 7 = 775. A second key above 255 would run into the next first key:
    // (1, 256) and (2, 0) both give 512. Unsigned arithmetic wraps for large or negative keys,
    // where signed overflow would be undefined.
    return static_cast<int>(static_cast<unsigned>(key1) * 256 + static_cast<unsigned>(key2));
}

} // namespace

bool TabFileUnionKey::open(
    const char* path, unsigned key1Column, unsigned key2Column, const std::function<void(TabRow&)>& visitor) {
    TabFile opened;
    if (!opened.open(path))
        return false;
    read(opened, key1Column, key2Column, visitor);
    return true;
}

void TabFileUnionKey::read(const TabFile& from, unsigned key1Column, unsigned key2Column,
    const std::function<void(TabRow&)>& visitor) {
    table = from;
    rows.clear();
    rows.reserve(table.getRowSize());
    for (unsigned i = 0; i < table.getRowSize(); ++i) {
        TabRow row = table.getRow(i);
        rows.emplace(union_key(row.getInt(key1Column, 0), row.getInt(key2Column, 0)), i);
        if (visitor)
            visitor(row);
    }
}

TabRow TabFileUnionKey::getRow(int key1, int key2) const {
    if (const auto* found = find_in(rows, union_key(key1, key2)))
        return table.getRow(*found);
    LOG_LINE(ERROR, LogPlace("TabFileUnionKey"), "getRow failed, key1 : %d, key2 : %d", key1, key2);
    return NULL_TAB_ROW;
}

} // namespace qelvo
