#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

namespace qelvo {

/// Finds numbers by keys of letters and underscores, whatever the case of the letters.
class DictionaryTree {
public:
    /// Takes the place of an earlier value. False, and nothing stored, when the key holds another character.
    bool insertTreeNode(const char* key, int value);
    /// -1 for an unknown key.
    int searchTreeIndex(const char* key) const;
    void clear() { values.clear(); }

    /// 0 for '_', 1 to 26 for letters, else -1.
    static int getIndex(char c);

private:
    struct Hash {
        using is_transparent = void;
        size_t operator()(std::string_view key) const;
    };
    struct SameKey {
        using is_transparent = void;
        bool operator()(std::string_view a, std::string_view b) const;
    };
    std::unordered_map<std::string, int, Hash, SameKey> values;
};

} // namespace qelvo
