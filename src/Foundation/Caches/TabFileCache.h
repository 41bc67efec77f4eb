#pragma once

#include "Foundation/FinalClass.h"

#include <map>
#include <memory>
#include <string>

namespace qelvo {

class TabFile;

/// Tables that several users share, by path. Each find is paired with a remove.
class TabFileCache : private virtual FinalClass<TabFileCache, true> {
public:
    /// Loads the table for its first user. False, and nothing kept, when it can't be loaded.
    bool tryFindWithRef(std::shared_ptr<TabFile>& table, const std::string& path);
    /// True when this was the last user.
    bool tryRemoveWithUnref(const std::string& path);
    bool exist(const std::string& path) const { return tables.contains(path); }

private:
    struct TabFileRef {
        std::shared_ptr<TabFile> table;
        int users = 0;
    };
    std::map<std::string, TabFileRef> tables;
};

} // namespace qelvo
