#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/IO/File/PropertiesFile.h"
#include "Foundation/IO/File/TabFile/TabFile.h"

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace qelvo::engine {
struct Size;
}

namespace qelvo {

class BuffModule;
class Npc;
class SkillModule;
struct EvolveLevel;
struct FosterTree;
struct NpcFosterFeedType;
struct NpcStats;
struct NpcType;

/// The rules of pets: what types there are, how they grow, what they cost and yield, what becomes of them.
/// Nothing here fails for an unknown id: records with default values answer, and the log says so.
///
/// XP, prices and offers need the level caps that come with the login (NpcSetting).
class NpcModule : private virtual FinalClass<NpcModule, true> {
public:
    /// The opened tables, each named like its file.
    struct NpcSettings {
        TabFile profession, npc_camp, growth_model, train_feed_type, train_model, npc_exp,
            pet_type_definition, evolve_model, npc_figure, npc, npc_starbar_bg, npc_foster;
        PropertiesFile properties; // npc.properties
    };

    NpcModule(const SkillModule& skills, const BuffModule& buffs);
    ~NpcModule();

    /// Looks a title up; false for an unknown one. Whoever knows the titles sets it.
    std::function<bool(int id, std::string& name, std::string& imagePath)> findDesignation;

    /// Reads everything. False, with what was read so far in place, when something that must be there isn't.
    bool init(const NpcSettings& tables);

    /// Never null: a pet of an unknown type has type id -1.
    std::shared_ptr<Npc> createNpc(long long id, int typeId, int level, int xp) const;
    /// Computes the stats for type and level; the pet is healed by it.
    void refreshStats(Npc& npc) const;
    /// Sets level and XP, refreshes the stats on a new level, and fires the pet's levelChangeEvent.
    void upgrade(Npc& npc, int level, int xp) const;
    /// Makes it a pet of another type, with that type's skills and stats.
    void evolve(Npc& npc, int typeId) const;
    /// Changes the type alone, and only to one that exists.
    void changeType(Npc& npc, int typeId) const;

    /// Sets the hit points that the pet has when it is well, and makes it so.
    void setBaseHP(Npc& npc, int hp) const;
    // Just what the pet's own operations of these names do.
    void incBaseHP(Npc& npc, int amount) const;
    void decBaseHP(Npc& npc, int amount) const;
    void setCurrentHP(Npc& npc, int hp) const;
    void setLevel(Npc& npc, int level) const;

    /// False, with nothing changed, when the pet's level is out of bounds or `amount` is negative.
    bool addXP(Npc& npc, int amount) const;
    /// Level and XP that the pet would have after gaining so much.
    std::pair<int, int> expectsLevel(const Npc& npc, int gainedXP) const;
    void statsAtLevel(const Npc& npc, NpcStats& out, int level) const;
    /// What the pet's skills add to these base stats.
    NpcStats talentStats(const Npc& npc, const NpcStats& base) const;
    /// XP from the start of the level to the next; 0 at the highest level.
    int nextLevelXP(const Npc& npc) const;
    int nextLevelXP(int expModel, int starLevel, int level) const;
    /// What another pet gains by eating this one.
    int offersXP(const Npc& npc) const;
    /// The price, in coins, of each XP that the pet gains by eating others.
    int costsCoin(const Npc& npc) const;
    /// What selling it brings.
    int offersCoin(const Npc& npc) const;

    const EvolveLevel& getEvolveLevel(const Npc& npc) const;
    const NpcType& getNpcTypeById(int id) const;
    const NpcType& getRandomNpcType() const;
    /// A picture file; "" for other numbers of stars than the game has.
    std::string getStarBarBg(int starLevel) const;
    /// How many levels a pet may be above the player's character.
    int getMaxLevelThanRole() const;
    /// Shows a title with the figure, for all pets that look like this one. 0 takes it away.
    void setDesignationInfo(Npc& npc, int designationId);

    // No pet is of no kind.
    bool isCommonPet(const std::shared_ptr<Npc>& npc) const;
    bool isExpPet(const std::shared_ptr<Npc>& npc) const;
    bool isCoinPet(const std::shared_ptr<Npc>& npc) const;
    bool isBabyPet(const std::shared_ptr<Npc>& npc) const;
    bool isEvolvePet(const std::shared_ptr<Npc>& npc) const;
    bool isUpstarPet(const std::shared_ptr<Npc>& npc) const;

    // What can be done with pets of this one's kind; everything with a kind that the tables don't know.
    bool isMaterial(const std::shared_ptr<Npc>& npc) const;
    bool isCanFeed(const std::shared_ptr<Npc>& npc) const;
    bool isCanFollow(const std::shared_ptr<Npc>& npc) const;
    bool isCanUgrade(const std::shared_ptr<Npc>& npc) const;
    bool isCanFoster(const std::shared_ptr<Npc>& npc) const;
    bool isCanEvolve(const std::shared_ptr<Npc>& npc) const;
    bool isCanSell(const std::shared_ptr<Npc>& npc) const;
    /// The share of an upgrade's price that remains when this pet is fed.
    float coinDiscount(const std::shared_ptr<Npc>& npc) const;

    // Fostering turns a pet into another for sacrifices. Some of these can be chosen, at a price, for a
    // better chance. False, with `out` unchanged, when the pet can't be fostered or has no choice at `index`.
    /// The choices, by id.
    bool fosterNeedSacrificial(const std::shared_ptr<Npc>& npc, std::vector<int>& out) const;
    bool fosterAddProbability(const std::shared_ptr<Npc>& npc, std::vector<NpcFosterFeedType>& out) const;
    bool fosterCostBaseCoin(const std::shared_ptr<Npc>& npc, int& out, int index) const;
    bool fosterCostBaseDiamond(const std::shared_ptr<Npc>& npc, int& out, int index) const;
    /// Pet types and how many of each a choice takes.
    std::vector<std::pair<int, int>> fosterNeedSacrificials(int feedTypeId) const;

    /// What can be fostered into what, a tree for each first type.
    const std::vector<FosterTree>& getPetFosterTrees() const;
    /// The same with one branch at the root: a tree for each type that a first type becomes.
    const std::vector<FosterTree>& getFourStarFosterTrees() const;
    /// Those, together by first type.
    const std::vector<std::vector<FosterTree>>& getFiveStarFosterTrees() const;
    /// The room that a drawn tree takes, and the height of its root. Children stand `columnPitch` beside
    /// their parent, spread over `columnHeight`, which begins `offsetY` below it.
    engine::Size getFosterTreeSize(const FosterTree* tree, engine::Size cell, float columnPitch,
        float offsetY, float columnHeight, float& rootY) const;

private:
    void become(Npc& npc, const NpcType& type) const;
    /// Those of its type, in place of what it had.
    void setSkills(Npc& npc) const;

    const SkillModule& skills;
    const BuffModule& buffs;
    struct Impl;
    std::unique_ptr<Impl> impl;
};

} // namespace qelvo
