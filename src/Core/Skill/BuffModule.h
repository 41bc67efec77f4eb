#pragma once

#include "Foundation/FinalClass.h"

#include <string>
#include <unordered_map>
#include <vector>

namespace qelvo {

class Npc;
class TabFile;
struct NpcStats;

/// What the skills of a pet add to its stats: its talent. The formula scripts say how much.
class BuffModule : private virtual FinalClass<BuffModule, true> {
public:
    bool init(const TabFile& table);
    /// What the pet's skills make of its base stats.
    NpcStats calcNpcTalentStats(const Npc& npc, const NpcStats& base) const;

private:
    /// A formula, such as `talent_hp(5,10)`, and the stat that it raises.
    struct Raise {
        int NpcStats::*stat;
        std::string function;
        bool isShare; // of the base stat, which comes before the arguments then
        std::vector<int> arguments = {};
    };
    static std::vector<Raise> parse(const std::vector<std::string>& calls);

    std::unordered_map<int, std::vector<Raise>> buffs; // by template
};

} // namespace qelvo
