#pragma once

#include "Foundation/FinalClass.h"

#include <string>

namespace qelvo {

/// Where a go-to button leads.
struct JumpData {
    int jump_type = 0;
    int jump_data = 0;
    int lock_id = -1; // the function that must be open
};

/// Takes the player from a go-to button to the place where something can be done.
class JumpManager : private virtual FinalClass<JumpManager, true> {
public:
    void init() {}
    void jumpTo(const JumpData& jump);
    /// Shows the chapter of a mission on the island map and closes the windows in front of it.
    /// -1 stands for "anywhere" and -2 for "nowhere yet": the player is told.
    void gotoMissionChapter(int missionId);
    void gotoUI(const std::string& window);
};

} // namespace qelvo
