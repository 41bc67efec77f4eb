/*
 * Pairs a skill id with a level that starts at 1.
 */
#pragma once

namespace qelvo {

struct SkillInfo {
    int skillId = 0;
    int level = 1;
};

} // namespace qelvo
