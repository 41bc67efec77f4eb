/*
 * Puts a shared, immutable table behind a handle that may also be empty. open fetches the bytes of
 * a file and read builds the table from them; the queries forward to it, or answer for an empty
 * table while none is loaded. Both loaders drop the old table first, so a failed load leaves the
 * handle empty.
 */
#include "Foundation/IO/File/TabFile/TabFile.h"

#include "Foundation/IO/File/Files.h"
#include "Foundation/IO/File/TabFile/TextTabFile.h"

namespace qelvo {

bool TabFile::open(const char* path) {
    table.reset();
    // The ending is compared with its case: `A.TXT` is refused.
    if (!std::string_view(path).ends_with(".txt"))
        return false;
    unsigned long size = 0;
    return read(files::getFileData(path, "r", &size));
}

bool TabFile::read(std::string bytes) {
    table.reset();
    // Cells are kept as 32-bit offsets.
    if (bytes.empty() || bytes.size() > UINT32_MAX)
        return false;
    table = std::make_shared<const TextTabFile>(std::move(bytes));
    return true;
}

unsigned TabFile::getColumnSize() const {
    return table ? table->getColumnSize() : 0;
}

unsigned TabFile::getRowSize() const {
    return table ? table->getRowSize() : 0;
}

int TabFile::getColumnIndex(const char* name) const {
    // The table takes a string_view, which must not be made from null.
    return table && name ? table->getColumnIndex(name) : -1;
}

const char* TabFile::getColumnName(unsigned index) const {
    return table ? table->getColumnName(index) : "";
}

TabRow TabFile::getRow(unsigned index) const {
    return table ? table->getRow(index) : NULL_TAB_ROW;
}

void TabFile::forEach(const std::function<void(TabRow&)>& visit) const {
    const TabFile held = *this; // `visit` may open another table here
    for (unsigned i = 0; i < held.getRowSize(); ++i) {
        TabRow row = held.getRow(i);
        visit(row);
    }
}

std::string TabFile::toString() const {
    std::string text;
    for (unsigned column = 0; column < getColumnSize(); ++column)
        text.append(getColumnName(column)) += '\t';
    text += '\n';

    forEach([this, &text](TabRow& row) {
        // Goes by the header's columns, so a short row still gets its full number of tabs.
        // getString also resolves features, so `@Str{KEY}` comes out as its text.
        for (unsigned column = 0; column < getColumnSize(); ++column)
            text.append(row.getString(column, "")) += '\t';
        text += '\n';
    });
    return text;
}

} // namespace qelvo
