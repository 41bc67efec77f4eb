#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"

#include <algorithm>
#include <bitset>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace qelvo {

class NpcFigure;
struct ActiveSkillType;

/// The skill representation whose hit is shown on a fighter who is dismissed.
constexpr int dismissalRepresent = 1000000000;

/// Where a fighter stands.
struct FightSlot {
    int side; // 1 or 2
    int slot;

    FightSlot(int anySide, int anySlot)
        : side(anySide == SIDE_OFFENSE ? SIDE_OFFENSE : SIDE_DEFENSE),
          slot(std::max(anySlot, CHARACTER_SLOT)) {}
    FightSlot(const ResponseTargetBody& fighter) : FightSlot(fighter.get_c(), fighter.get_i()) {}

    bool operator==(const FightSlot&) const = default;

    /// The script may name slots beyond the last.
    bool exists() const { return slot < FIGHT_SLOTS; }
    bool isPetSlot() const { return slot >= 0 && exists(); }
};

struct FightAction {
    int code = 0; // a FightActionCode
    std::vector<int> numbers;
    std::vector<std::string> texts;
};

/// What a command does to one fighter.
struct HitContext {
    FightSlot place;
    std::shared_ptr<NpcFigure> target = {}; // null for an empty slot, where only a summon does anything
    int buffId = 0;
    bool self = false; // the target is the caster
    std::vector<FightAction> actions = {};
};

/// What the command that is playing has set in motion. It is over when nothing is pending any more.
struct SkillContext {
    enum SKILL_EVENT { castAnimation, bullets, hits, buffAction, bombs, passiveBuffs, eventCount };

    const ActiveSkillType* skill = nullptr; // only of a cast; it has a representation
    std::shared_ptr<NpcFigure> caster;
    /// The hits that each bullet carries, by the number of the bullet and of its bomb sprite.
    std::map<int, std::vector<HitContext>> bulletGroups;
    std::set<int> runningBombs;
    /// Once for each hit that a figure has yet to report.
    std::vector<std::shared_ptr<NpcFigure>> waitingFigures;
    std::bitset<eventCount> pending;

    void addEvent(SKILL_EVENT kind) { pending.set(kind); }
    void removeEvent(SKILL_EVENT kind) { pending.reset(kind); }
};

} // namespace qelvo
