#pragma once

#include <array>
#include <cstdint>
#include <vector>

namespace qelvo {

/// Finds numbers by keys of letters and underscores, whatever the case of the letters.
class DictionaryTree {
public:
    /// Takes the place of an earlier value. False, and nothing stored, when the key holds another character.
    bool insertTreeNode(const char* key, int value);
    /// -1 for an unknown key.
    int searchTreeIndex(const char* key) const;
    void clear() { nodes.assign(1, {}); }

    /// 0 for '_', 1 to 26 for letters, else -1.
    static int getIndex(char c);

private:
    struct TreeNode {
        int value = -1;
        std::array<uint32_t, 27> children{}; // places in `nodes`, 0 for none
    };
    std::vector<TreeNode> nodes = std::vector<TreeNode>(1);
};

} // namespace qelvo
