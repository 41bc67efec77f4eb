/*
 * Keeps one pet's state and asks the NpcModule behind `rules` for what depends on tables. New base
 * stats arrive through setGrownStats, which drops the cached talent stats; getTalentStats computes
 * them again when next asked. Healing and damage both end in setCurrentHP, which holds the bounds.
 */
#include "Core/Npc/Npc.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/NpcModule.h"

#include <algorithm>

namespace qelvo {

namespace {

// The picture getters return references, so their empty answer must outlive the call.
const std::string none;

} // namespace

Npc::Npc(const NpcModule& rules) : rules(&rules), type(&NpcType::unknown()) {}

Npc::~Npc() = default;

const std::string& Npc::getName() const {
    return type->name;
}
const std::string& Npc::getDesc() const {
    return type->desc;
}
const std::string& Npc::getIcon() const {
    return type->figure ? type->figure->icon : none;
}
const std::string& Npc::getPortrait() const {
    return type->figure ? type->figure->portrait : none;
}
const std::string& Npc::getHalfPortrait() const {
    return type->figure ? type->figure->half_portrait : none;
}

bool Npc::isRare() const {
    return type->star_level > 2;
}

const EvolveLevel& Npc::getEvolveLevel() const {
    return rules->getEvolveLevel(*this);
}

// Full and current hit points both become `hp`: a pet with 30 of 100 left has 120 of 120 after
// stats with 120.
void Npc::setGrownStats(const NpcStats& newStats) {
    baseHP = newStats.hp;
    stats = grownStats = newStats;
    talentStats.reset();
}

const NpcStats& Npc::getTalentStats() const {
    // Computed from grownStats, not from stats, so damage taken meanwhile doesn't count.
    if (!talentStats)
        talentStats = rules->talentStats(*this, grownStats);
    return *talentStats;
}

int Npc::getFightPoint() const {
    // The cast drops the fraction: 101 points at a ratio of 1.5 give 151.
    return static_cast<int>(static_cast<float>(stats.fight_point) * getEvolveLevel().fight_point_ratio);
}

void Npc::setCurrentHP(int hp) {
    stats.hp = std::max(std::min(hp, baseHP), 0);
}

int Npc::incrHP(unsigned amount) {
    // 0LL makes the sum signed and wide, where int plus unsigned could wrap. With 80 of 100 left,
    // 50 more give 130, cut to 100.
    setCurrentHP(static_cast<int>(std::min<long long>(baseHP, 0LL + stats.hp + amount)));
    return stats.hp;
}

int Npc::decrHP(unsigned amount) {
    // 30 - 50 is -20 here and becomes 0; in unsigned arithmetic it would wrap to a huge number.
    setCurrentHP(static_cast<int>(std::max(0LL, 0LL + stats.hp - amount)));
    return stats.hp;
}

void Npc::decBaseHP(int amount) {
    baseHP -= amount;
    if (baseHP < stats.hp)
        setCurrentHP(baseHP);
}

void Npc::addSkill(const std::shared_ptr<ActiveSkill>& skill) {
    if (skill)
        skills.push_back(skill);
}

void Npc::forEachSkills(const std::function<void(const std::shared_ptr<ActiveSkill>&)>& visit) const {
    // `visit` must not add or clear skills of this pet, which would invalidate the loop's
    // iterators.
    for (const auto& skill : skills)
        visit(skill);
}

void Npc::refreshStats() {
    rules->refreshStats(*this);
}
void Npc::upgrade(int newLevel, int newXP) {
    rules->upgrade(*this, newLevel, newXP);
}
void Npc::evolve(int typeId) {
    rules->evolve(*this, typeId);
}
bool Npc::addXP(int amount) {
    return rules->addXP(*this, amount);
}
int Npc::offersXP() const {
    return rules->offersXP(*this);
}
int Npc::costsCoin() const {
    return rules->costsCoin(*this);
}
int Npc::offersCoin() const {
    return rules->offersCoin(*this);
}
std::pair<int, int> Npc::expectsLevel(int gainedXP) const {
    return rules->expectsLevel(*this, gainedXP);
}
void Npc::statsAtLevel(NpcStats& out, int atLevel) const {
    rules->statsAtLevel(*this, out, atLevel);
}
int Npc::nextLevelXP() const {
    return rules->nextLevelXP(*this);
}

} // namespace qelvo
