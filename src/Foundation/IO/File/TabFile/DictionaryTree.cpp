#include "Foundation/IO/File/TabFile/DictionaryTree.h"

namespace qelvo {

int DictionaryTree::getIndex(char c) {
    if (c == '_')
        return 0;
    const char letter = c | 0x20;
    return letter >= 'a' && letter <= 'z' ? letter - 'a' + 1 : -1;
}

bool DictionaryTree::insertTreeNode(const char* key, int value) {
    for (const char* c = key; *c; ++c)
        if (getIndex(*c) < 0)
            return false;

    uint32_t node = 0;
    for (; *key; ++key) {
        const int slot = getIndex(*key);
        if (!nodes[node].children[slot]) {
            nodes[node].children[slot] = static_cast<uint32_t>(nodes.size());
            nodes.emplace_back();
        }
        node = nodes[node].children[slot];
    }
    nodes[node].value = value;
    return true;
}

int DictionaryTree::searchTreeIndex(const char* key) const {
    uint32_t node = 0;
    for (; *key; ++key) {
        const int slot = getIndex(*key);
        if (slot < 0 || !(node = nodes[node].children[slot]))
            return -1;
    }
    return nodes[node].value;
}

} // namespace qelvo
