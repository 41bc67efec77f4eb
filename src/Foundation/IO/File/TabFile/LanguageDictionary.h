#pragma once

#include "Foundation/IO/File/TabFile/DictionaryTree.h"

#include <functional>
#include <string>
#include <vector>

namespace qelvo {

class TabFile;
class TabRow;

/// The texts that the player sees, by key. Keys are letters and underscores in any case.
class LanguageDictionary {
public:
    /// Takes keys and texts from two columns of a table. The last row of a key wins.
    /// False, and nothing changed, when the table can't be read.
    bool open(const char* path, unsigned keyColumn, unsigned textColumn,
        const std::function<void(TabRow&)>& visitor = {});
    void read(const TabFile&, unsigned keyColumn, unsigned textColumn,
        const std::function<void(TabRow&)>& visitor = {});

    /// "" for an unknown key. Valid until the next open.
    const char* forKey(const char* key) const;

private:
    std::vector<std::string> texts;
    DictionaryTree keys;
};

} // namespace qelvo
