/*
 * Opens a table on the first request for its path, gives later users the same object and forgets
 * it when the count of users falls to zero.
 */
#include "Foundation/Caches/TabFileCache.h"

#include "Foundation/IO/File/TabFile/TabFile.h"

namespace qelvo {

bool TabFileCache::tryFindWithRef(std::shared_ptr<TabFile>& table, const std::string& path) {
    auto found = tables.find(path);
    if (found == tables.end()) {
        auto fresh = std::make_shared<TabFile>();
        if (!fresh->open(path.c_str()))
            return false;
        // Entered with no users; the increment below counts the first one like the others.
        found = tables.emplace(path, TabFileRef{fresh}).first;
    }
    ++found->second.users;
    table = found->second.table;
    return true;
}

bool TabFileCache::tryRemoveWithUnref(const std::string& path) {
    const auto found = tables.find(path);
    if (found == tables.end() || --found->second.users > 0)
        return false;
    tables.erase(found);
    return true;
}

} // namespace qelvo
