/*
 * Loads texts from two columns of a table and finds them by key. The texts lie in row order and
 * the dictionary gives the row for a key, so both are rebuilt together on each read. A table that
 * can't be opened leaves the earlier content in place.
 */
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"

#include "Engine/Base/LogWatch.h"
#include "Foundation/IO/File/TabFile/TabFile.h"

namespace qelvo {

bool LanguageDictionary::open(
    const char* path, unsigned keyColumn, unsigned textColumn, const std::function<void(TabRow&)>& visitor) {
    TabFile table;
    if (!table.open(path))
        return false;
    read(table, keyColumn, textColumn, visitor);
    return true;
}

void LanguageDictionary::read(const TabFile& table, unsigned keyColumn, unsigned textColumn,
    const std::function<void(TabRow&)>& visitor) {
    keys.clear();
    // All places at once: a text may name the key of an earlier row, which is looked up here meanwhile.
    texts.assign(table.getRowSize(), {});

    for (unsigned i = 0; i < texts.size(); ++i) {
        TabRow row = table.getRow(i);
        texts[i] = row.getString(textColumn, "");
        // The text is stored before its key, so a key that is found has its text. Of rows with the
        // same key the last one counts.
        keys.insertTreeNode(row.getString(keyColumn, ""), static_cast<int>(i));
        // Called after the row is stored, so the visitor can already look up this row and those
        // before it.
        if (visitor)
            visitor(row);
    }
}

// The pointer leads into the stored texts and holds only until the next read. Unknown keys are
// noted and give "".
const char* LanguageDictionary::forKey(const char* key) const {
    const int index = keys.searchTreeIndex(key);
    if (index < 0 && key)
        engine::note_missing("text", key);
    return index < 0 ? "" : texts[index].c_str();
}

} // namespace qelvo
