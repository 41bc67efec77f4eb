#pragma once

#include <string>
#include <unordered_map>

namespace qelvo {

class TabFile;

/// How a buff shows on a pet: its icon, the effect when it comes, and the one while it works.
struct BuffInfo {
    int represent_id = 1;
    std::string icon_file;
    int add_effect_id = -1;
    int add_effect_pos = 1;
    int active_effect_id = -1;
    int active_effect_pos = 1;
};

class BuffManager {
public:
    bool init(const TabFile& table);
    /// Null for an unknown id.
    const BuffInfo* getBuffInfo(int representId) const;
    /// "" for an unknown id.
    std::string getIconFile(int representId) const;

private:
    std::unordered_map<int, BuffInfo> infos;
};

} // namespace qelvo
