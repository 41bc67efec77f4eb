#pragma once

#include <string>

namespace qelvo {

class CarnivalEnter;

/// Events that run for a time. None runs so far.
class CarnivalManager {
public:
    void init() {}

    /// What the base camp shows of them, or null.
    CarnivalEnter* getCarnivalEnterInstance() { return nullptr; }
    /// False, with `name` unchanged, for an unknown jump.
    bool getCarnivalJumpWndName(std::string& /*name*/, int /*jumpId*/) const { return false; }
    bool isEnterHaveAward(int /*entry*/) const { return false; }
    bool isFinishDailyCarnival() const { return true; }
};

} // namespace qelvo
