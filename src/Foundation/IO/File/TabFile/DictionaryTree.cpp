/*
 * Maps names to numbers in a hash table whose hash and comparison both ignore letter case. Keys
 * are checked on insertion, and the comparison relies on that.
 */
#include "Foundation/IO/File/TabFile/DictionaryTree.h"

#include "Foundation/Values.h"

#include <algorithm>

namespace qelvo {

int DictionaryTree::getIndex(char c) {
    // Tested first, because setting the case bit would turn '_' into a character outside the
    // letters.
    if (c == '_')
        return 0;
    const char letter = c | 0x20;
    return letter >= 'a' && letter <= 'z' ? letter - 'a' + 1 : -1;
}

size_t DictionaryTree::Hash::operator()(std::string_view key) const {
    size_t hash = 0;
    // Setting the case bit makes "Ab" and "aB" hash alike, as keys that compare equal must.
    for (const char c : key)
        hash = hash * 31 + (c | 0x20);
    return hash;
}

bool DictionaryTree::SameKey::operator()(std::string_view a, std::string_view b) const {
    // All foreign characters become -1 and would equal each other, but stored keys have none, so a
    // lookup with one finds nothing.
    return std::ranges::equal(a, b, {}, getIndex, getIndex);
}

bool DictionaryTree::insertTreeNode(const char* key, int value) {
    if (!key || std::ranges::any_of(std::string_view(key), [](char c) { return getIndex(c) < 0; }))
        return false;
    values[key] = value;
    return true;
}

int DictionaryTree::searchTreeIndex(const char* key) const {
    const int* value = find_in(values, std::string_view(key));
    return value ? *value : -1;
}

} // namespace qelvo
