#pragma once

#include <cstddef>
#include <cstdint>
#include <unordered_map>
#include <vector>

namespace qelvo {

/// Finds numbers by keys of letters and underscores, whatever the case of the letters.
class DictionaryTree {
public:
    /// Takes the place of an earlier value. False, and nothing stored, when the key holds another character.
    bool insertTreeNode(const char* key, int value);
    /// -1 for an unknown key.
    int searchTreeIndex(const char* key) const;
    void clear() { *this = {}; }

    /// 0 for '_', 1 to 26 for letters, else -1.
    static int getIndex(char c);

private:
    /// The way from one node to the next: up to 13 characters as one number, so that few steps lead to a key.
    struct Branch {
        uint32_t node;
        uint64_t characters;
        bool operator==(const Branch&) const = default;
    };
    struct BranchHash {
        size_t operator()(const Branch& branch) const { return branch.characters * 31 + branch.node; }
    };
    static uint64_t takeCharacters(const char*& key);

    std::unordered_map<Branch, uint32_t, BranchHash> branches;
    std::vector<int> values = {-1}; // by node; the root is 0
};

} // namespace qelvo
