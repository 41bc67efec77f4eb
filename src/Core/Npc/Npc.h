#pragma once

#include "Core/Npc/GameObject.h"
#include "Core/Npc/NpcStats.h"
#include "Core/Npc/NpcType.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"

#include <algorithm>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace qelvo {

class ActiveSkill;
class NpcModule;
struct EvolveLevel;

/// One pet. NpcModule::createNpc makes them, also to show a type that the player doesn't own (id -1).
/// Remember pets by id, never by pointer: every sync with the server replaces them all.
class Npc : public GameObject, private virtual FinalClass<Npc, true> {
public:
    /// The rules must outlive it.
    explicit Npc(const NpcModule& rules);
    ~Npc() override;

    /// After a change by `upgrade`: the pet, its level and its XP before.
    Event<Npc&, int, int> levelChangeEvent;

    const NpcType& getType() const { return *type; }
    const std::string& getName() const;
    const std::string& getDesc() const;
    // Picture files; "" for a type without a figure.
    const std::string& getIcon() const;
    const std::string& getPortrait() const;
    const std::string& getHalfPortrait() const;
    /// More than two stars.
    bool isRare() const;
    const EvolveLevel& getEvolveLevel() const;

    int getLevel() const { return level; }
    /// Gained since the last level.
    int getXP() const { return xp; }
    // These neither refresh the stats nor tell anybody; `upgrade` does.
    /// Servers can send any number; beyond these bounds stats would no longer fit.
    void setLevel(int newLevel) { level = std::clamp(newLevel, -9999, 9999); }
    void setXP(int newXP) { xp = newXP; }

    // Base stats come from type and level, talent stats from skills; both together are the total.
    /// `hp` is what the pet has left at present.
    const NpcStats& getStats() const { return stats; }
    void setStats(const NpcStats& newStats) { stats = newStats; }
    /// Sets the base stats of type and level. The pet is well afterwards, and its talent follows.
    void setGrownStats(const NpcStats& newStats);
    const NpcStats& getTalentStats() const;
    void setTalentStats(const NpcStats& newStats) { talentStats = newStats; }

    int getBaseHP() const { return baseHP; }
    int getBaseAttack() const { return stats.attack; }
    int getBaseSpeed() const { return stats.speed; }
    int getBaseCriticalStrike() const { return stats.critical_strike; }
    int getBaseEvasion() const { return stats.evasion; }
    int getTalentHP() const { return getTalentStats().hp; }
    int getTalentAttack() const { return getTalentStats().attack; }
    int getTalentSpeed() const { return getTalentStats().speed; }
    int getTalentCriticalStrike() const { return getTalentStats().critical_strike; }
    int getTalentEvasion() const { return getTalentStats().evasion; }
    int getTotalHP() const { return getBaseHP() + getTalentHP(); }
    int getTotalAttack() const { return getBaseAttack() + getTalentAttack(); }
    int getTotalSpeed() const { return getBaseSpeed() + getTalentSpeed(); }
    int getTotalCriticalStrike() const { return getBaseCriticalStrike() + getTalentCriticalStrike(); }
    int getTotalEvasion() const { return getBaseEvasion() + getTalentEvasion(); }
    /// Grows with the stage of evolution.
    int getFightPoint() const;

    // Hit points left stay between 0 and the base.
    int getCurrentHP() const { return stats.hp; }
    void setCurrentHP(int hp);
    int incrHP(unsigned amount);
    int decrHP(unsigned amount);
    bool isAlive() const { return stats.hp > 0; }
    bool isDead() const { return !isAlive(); }
    // Raising the base heals nothing.
    void setBaseHP(int hp) { baseHP = hp; }
    void incBaseHP(int amount) { baseHP += amount; }
    void decBaseHP(int amount);

    void addSkill(const std::shared_ptr<ActiveSkill>& skill);
    void clearSkill() { skills.clear(); }
    void forEachSkills(const std::function<void(const std::shared_ptr<ActiveSkill>&)>& visit) const;

    // The player has seen, in the window for it, that something can be done with this pet.
    bool getFosterChecked() const { return fosterChecked; }
    void setFosterChecked(bool checked) { fosterChecked = checked; }
    bool getEvolveChecked() const { return evolveChecked; }
    void setEvolveChecked(bool checked) { evolveChecked = checked; }
    bool getExpPetChecked() const { return expPetChecked; }
    void setExpPetChecked(bool checked) { expPetChecked = checked; }
    bool getCoinPetChecked() const { return coinPetChecked; }
    void setCoinPetChecked(bool checked) { coinPetChecked = checked; }

    void setModule(const NpcModule* module) { rules = module; }
    void setType(const NpcType& newType) { type = &newType; }

    // Asked of the rules; NpcModule describes them.
    void refreshStats();
    void upgrade(int newLevel, int newXP);
    void evolve(int typeId);
    bool addXP(int amount);
    int offersXP() const;
    int costsCoin() const;
    int offersCoin() const;
    std::pair<int, int> expectsLevel(int gainedXP) const;
    void statsAtLevel(NpcStats& out, int atLevel) const;
    int nextLevelXP() const;

private:
    const NpcModule* rules; // never null
    const NpcType* type;    // never null

    int level = 1;
    int xp = 0;
    int baseHP = 0;
    NpcStats stats, grownStats;
    // Talents take scripts, and few of the player's pets are ever looked at: nothing until somebody asks.
    mutable std::optional<NpcStats> talentStats;
    std::vector<std::shared_ptr<ActiveSkill>> skills;

    bool fosterChecked = false, evolveChecked = false, expPetChecked = false, coinPetChecked = false;
};

} // namespace qelvo
