#include "Foundation/IO/File/TabFile/DictionaryTree.h"

namespace qelvo {

int DictionaryTree::getIndex(char c) {
    if (c == '_')
        return 0;
    const char letter = c | 0x20;
    return letter >= 'a' && letter <= 'z' ? letter - 'a' + 1 : -1;
}

/// Moves `key` on. 0 when there is a character that no key can hold.
uint64_t DictionaryTree::takeCharacters(const char*& key) {
    uint64_t characters = 0;
    for (int i = 0; i < 13 && *key; ++i, ++key) {
        const int index = getIndex(*key);
        if (index < 0)
            return 0;
        characters = characters * 28 + index + 1;
    }
    return characters;
}

bool DictionaryTree::insertTreeNode(const char* key, int value) {
    if (!key)
        return false;
    for (const char* c = key; *c; ++c)
        if (getIndex(*c) < 0)
            return false;

    uint32_t node = 0;
    while (*key) {
        const auto [branch, isNew] = branches.try_emplace({node, takeCharacters(key)}, values.size());
        if (isNew)
            values.push_back(-1);
        node = branch->second;
    }
    values[node] = value;
    return true;
}

int DictionaryTree::searchTreeIndex(const char* key) const {
    uint32_t node = 0;
    while (*key) {
        const auto branch = branches.find({node, takeCharacters(key)});
        if (branch == branches.end())
            return -1;
        node = branch->second;
    }
    return values[node];
}

} // namespace qelvo
