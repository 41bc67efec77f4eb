/*
 * Applies the loaded tables to pets: it creates them, computes their stats, levels and prices, and
 * answers what their kind allows. `init` has to run first, as it fills the tables in Impl and
 * loads the script behind the prices. Changes of type or level end in refreshStats, which hands
 * new base stats to the pet; the pet comes back later through talentStats for what its skills add.
 * Pets hold a pointer to this module and forward many of their own operations to it.
 */
#include "Core/Npc/NpcModule.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcSetting.h"
#include "Core/Npc/Tables/EvolveLevels.h"
#include "Core/Npc/Tables/FosterModels.h"
#include "Core/Npc/Tables/GrowthModels.h"
#include "Core/Npc/Tables/NpcLevels.h"
#include "Core/Npc/Tables/NpcTypes.h"
#include "Core/Npc/Tables/PetTypeModel.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Core/Skill/BuffModule.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Base/Geometry.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"

#include <climits>
#include <cmath>
#include <cstdio>
#include <map>

namespace qelvo {

namespace {

/// The pictures behind a pet's stars.
struct StarBarBg {
    std::map<int, std::string> paths; // by star level

    /// False for a table without rows.
    bool init(const TabFile& table) {
        struct Row {
            int starLevel = 0;
            std::string path;
        };
        // Static, so the column mapping is built once and not for each table read.
        static const auto fields =
            RowFields<Row>().col("star_level", &Row::starLevel).col("path", &Row::path);
        // A later row with the same star level replaces the earlier one.
        read_rows(table, fields, [this](Row& row) { paths[row.starLevel] = std::move(row.path); });
        return !paths.empty();
    }
};

bool is_kind(const std::shared_ptr<Npc>& npc, NpcType::Kind kind) {
    return npc && npc->getType().pet_type == kind;
}

} // namespace

struct NpcModule::Impl {
    NpcTypes types;
    NpcLevels levels;
    GrowthModels growth;
    EvolveLevels evolution;
    FosterModels fostering;
    PetTypeModel kinds;
    StarBarBg starBars;
    // Stays 0 until `init` has read it, which is its last step.
    int maxLevelThanRole = 0;

    // `what` is a pointer to a member and picks the flag to read, so one lookup serves all the
    // isCan questions. No pet can do nothing, while a kind without a record can do everything.
    bool can(const std::shared_ptr<Npc>& npc, bool PetType::*what) const {
        if (!npc)
            return false;
        const PetType* kind = kinds.find(npc->getType().pet_type);
        return !kind || kind->*what;
    }

    /// The choices of sacrifices for fostering the pet; null when it can't be fostered.
    const std::vector<int>* fosterChoices(const std::shared_ptr<Npc>& npc) const {
        // An unknown model and an empty list both end as null. A result that isn't null also
        // proves that there is a pet, which fosterAddProbability relies on.
        const auto* choices = npc ? fostering.getFosterModelIDByIdx(npc->getType().train_model) : nullptr;
        return choices && !choices->empty() ? choices : nullptr;
    }
    const NpcFosterFeedType* fosterChoice(const std::shared_ptr<Npc>& npc, int index) const {
        const auto* choices = fosterChoices(npc);
        return choices ? fostering.findFeedType(value_at(*choices, index, -1)) : nullptr;
    }

    /// Prices are functions of stars and level.
    int price(const char* script, const Npc& npc, LogPlace noCap, LogPlace badLevel) const {
        const int stars = npc.getType().star_level, cap = NpcSetting::getSingleton().levelCap(stars);
        // The cap is tested first, because without one no level could pass and the log would blame
        // the level. Both ends count: with a cap of 40, levels 1 to 40 get a price, while 0 and 41
        // cost 0 without the script being called.
        if (!check(cap > 0, noCap) || !check(npc.getLevel() >= 1 && npc.getLevel() <= cap, badLevel))
            return 0;
        return ScriptCalculator::getSingleton().callGlobalFunction(script, stars, npc.getLevel());
    }
};

// Both modules are kept by reference and must outlive this one.
NpcModule::NpcModule(const SkillModule& skills, const BuffModule& buffs)
    : skills(skills), buffs(buffs), impl(std::make_unique<Impl>()) {}

// Defined here because the unique_ptr needs the complete Impl to delete it, and the header only
// declares it.
NpcModule::~NpcModule() = default;

bool NpcModule::init(const NpcSettings& tables) {
    impl->levels.init(tables.npc_exp);
    impl->growth.init(tables.growth_model);
    if (!check(impl->evolution.init(tables.evolve_model), {"NpcModule", 172}))
        return false;

    impl->types.init(tables.profession, tables.npc_camp, tables.npc_figure, tables.npc);

    // The chain stops at the first failure, so the steps after it aren't run. The script loaded
    // here has the functions that costsCoin and offersCoin call.
    return check(impl->starBars.init(tables.npc_starbar_bg), {"NpcModule", 174}) &&
           check(impl->kinds.init(tables.pet_type_definition), {"NpcModule", 175}) &&
           check(impl->fostering.init(tables.train_model, tables.train_feed_type, tables.npc_foster),
               {"NpcModule", 176}) &&
           check(ScriptCalculator::getSingleton().loadScript("common/scripts/npc.js"), {"NpcModule", 177}) &&
           check(tables.properties.getInt(impl->maxLevelThanRole, "npc.max_level_than_role"),
               {"NpcModule", 178});
}

// Pets

std::shared_ptr<Npc> NpcModule::createNpc(long long id, int typeId, int level, int xp) const {
    auto npc = std::make_shared<Npc>(*this);
    npc->id = id;
    // The level has to be in place before `become`, which computes the stats from it.
    npc->setLevel(level);
    npc->setXP(std::max(xp, 0));
    become(*npc, getNpcTypeById(typeId));
    return npc;
}

// The order matters. Skills and stats are both read from the type, so that is set first. The stats
// come last because setting them drops the cached talent stats; with the skills changed
// afterwards, a cache filled in between would still show the old ones.
void NpcModule::become(Npc& npc, const NpcType& type) const {
    npc.setType(type);
    setSkills(npc);
    refreshStats(npc);
}

void NpcModule::setSkills(Npc& npc) const {
    npc.clearSkill();
    for (const SkillInfo& info : npc.getType().skills) {
        // A skill that can't be created is logged and left out; the pet keeps the others.
        if (const auto skill = skills.createActiveSkill(info.skillId, info.level))
            npc.addSkill(skill);
        else
            std::printf("[ERROR] : nullptr skill id : %d\n", info.skillId);
    }
}

void NpcModule::refreshStats(Npc& npc) const {
    NpcStats stats;
    statsAtLevel(npc, stats, npc.getLevel());
    npc.setGrownStats(stats);
}

void NpcModule::upgrade(Npc& npc, int level, int xp) const {
    // Saved before the setters overwrite them, since the event reports the old values.
    const int oldLevel = npc.getLevel(), oldXP = npc.getXP();
    npc.setLevel(level);
    npc.setXP(std::max(xp, 0));
    // Refreshing heals the pet, so a gain of XP within the same level must not do it: 40 of 100
    // hit points stay 40.
    if (level != oldLevel)
        refreshStats(npc);
    // Fired last, so listeners find the new level and stats in the pet. It also fires when only
    // the XP changed.
    npc.levelChangeEvent(npc, oldLevel, oldXP);
}

void NpcModule::evolve(Npc& npc, int typeId) const {
    const NpcType& type = getNpcTypeById(typeId);
    // With the type that it already has, the pet keeps its skills, its stats and the damage it has
    // taken.
    if (typeId == npc.getType().type_id)
        npc.setType(type);
    else
        become(npc, type);
}

void NpcModule::changeType(Npc& npc, int typeId) const {
    if (const NpcType* type = impl->types.find(typeId))
        npc.setType(*type);
}

void NpcModule::setBaseHP(Npc& npc, int hp) const {
    // The base goes first because setCurrentHP cuts to it: raising 100 to 150 the other way round
    // would leave the pet at 100.
    npc.setBaseHP(hp);
    npc.setCurrentHP(hp);
}
void NpcModule::incBaseHP(Npc& npc, int amount) const {
    npc.incBaseHP(amount);
}
void NpcModule::decBaseHP(Npc& npc, int amount) const {
    npc.decBaseHP(amount);
}
void NpcModule::setCurrentHP(Npc& npc, int hp) const {
    npc.setCurrentHP(hp);
}
void NpcModule::setLevel(Npc& npc, int level) const {
    npc.setLevel(level);
}

bool NpcModule::addXP(Npc& npc, int amount) const {
    // Without initial values; they are read only after newLevelAfterXP has returned true.
    int level, xp;
    if (!impl->levels.newLevelAfterXP(level, xp, npc, amount))
        return false;
    upgrade(npc, level, xp);
    return true;
}

std::pair<int, int> NpcModule::expectsLevel(const Npc& npc, int gainedXP) const {
    // Starts from the present level and XP, the answer for a gain that newLevelAfterXP refuses.
    // The pet itself isn't changed.
    std::pair<int, int> result(npc.getLevel(), npc.getXP());
    impl->levels.newLevelAfterXP(result.first, result.second, npc, gainedXP);
    return result;
}

void NpcModule::statsAtLevel(const Npc& npc, NpcStats& out, int level) const {
    // Npc::setLevel lets 0 and negative levels through; such a pet gets the stats of level 1 while
    // getLevel still returns its own number.
    impl->growth.calculateStatsByLevel(out, npc.getType().growth_model, std::max(level, 1));
}

NpcStats NpcModule::talentStats(const Npc& npc, const NpcStats& base) const {
    return buffs.calcNpcTalentStats(npc, base);
}

int NpcModule::nextLevelXP(const Npc& npc) const {
    return nextLevelXP(npc.getType().exp_model_id, npc.getType().star_level, npc.getLevel());
}

int NpcModule::nextLevelXP(int expModel, int starLevel, int level) const {
    // The 0 remains as the answer where there is no next level.
    int xp = 0;
    impl->levels.nextLevelXP(expModel, starLevel, level, xp);
    return xp;
}

int NpcModule::offersXP(const Npc& npc) const {
    int total = 0;
    impl->levels.totalXP(npc, total);
    // Both factors are the server's: infinity times 0 is no number, and `max` makes 0 of it.
    const double share = NpcSetting::getSingleton().feed_offer_xp_ratio * static_cast<float>(total);
    // For a type that offers 100, a total of 1000 XP and a ratio of 0.5 this gives 600. The limits
    // apply before the cast, because casting a double that doesn't fit an int is undefined. 0 must
    // stay the first argument of `max`: comparisons with NaN are false, and `max` then returns its
    // first argument.
    return static_cast<int>(std::min<double>(std::max<double>(0, npc.getType().offers_xp + share), INT_MAX));
}

int NpcModule::costsCoin(const Npc& npc) const {
    return impl->price("npc_upgrade_cost_coin_by_level", npc, {"NpcModule", 128}, {"NpcModule", 129});
}

int NpcModule::offersCoin(const Npc& npc) const {
    // The type's fixed amount is paid even when `price` refuses: 500 plus 0 is 500 for a level
    // above the cap.
    return npc.getType().offers_coin +
           impl->price("npc_sell_offer_coin_by_level", npc, {"NpcModule", 143}, {"NpcModule", 144});
}

// Types and tables

const EvolveLevel& NpcModule::getEvolveLevel(const Npc& npc) const {
    return impl->evolution.getEvolveLevel(npc.getType().evolve_model);
}

const NpcType& NpcModule::getNpcTypeById(int id) const {
    // The log tells of the unknown id, and callers still get a record that they can read without a
    // test.
    if (const NpcType* type = impl->types.find(id))
        return *type;
    LOG_LINE(ERROR, LogPlace("NpcTypes"), "invalid npc type id: %d", id);
    return NpcType::unknown();
}

const NpcType& NpcModule::getRandomNpcType() const {
    return impl->types.random();
}

std::string NpcModule::getStarBarBg(int starLevel) const {
    return value_of(impl->starBars.paths, starLevel);
}

int NpcModule::getMaxLevelThanRole() const {
    return impl->maxLevelThanRole;
}

void NpcModule::setDesignationInfo(Npc& npc, int designationId) {
    const NpcFigureType* shown = npc.getType().figure;
    // The pet sees its figure as const, so the writable record is fetched by id from the type
    // tables. Pets with the same figure share that record.
    NpcFigureType* figure = shown ? impl->types.getNpcFigureType(shown->figure_id) : nullptr;
    if (!figure)
        return;
    std::string name, path;
    // The order guards the call: ids of 0 or less ask nobody, and an empty std::function would
    // throw. When nothing is asked, name and path stay empty and wipe the former title below.
    const bool isKnown = designationId > 0 && findDesignation && findDesignation(designationId, name, path);
    figure->designation_id = isKnown ? designationId : 0;
    figure->designation_name = std::move(name);
    figure->designation_image_path = std::move(path);
}

bool NpcModule::isCommonPet(const std::shared_ptr<Npc>& npc) const {
    return is_kind(npc, NpcType::common);
}
bool NpcModule::isExpPet(const std::shared_ptr<Npc>& npc) const {
    return is_kind(npc, NpcType::expPet);
}
bool NpcModule::isCoinPet(const std::shared_ptr<Npc>& npc) const {
    return is_kind(npc, NpcType::coinPet);
}
bool NpcModule::isBabyPet(const std::shared_ptr<Npc>& npc) const {
    return is_kind(npc, NpcType::babyPet);
}
bool NpcModule::isEvolvePet(const std::shared_ptr<Npc>& npc) const {
    return is_kind(npc, NpcType::evolvePet);
}
bool NpcModule::isUpstarPet(const std::shared_ptr<Npc>& npc) const {
    return is_kind(npc, NpcType::upstarPet);
}

bool NpcModule::isMaterial(const std::shared_ptr<Npc>& npc) const {
    return impl->can(npc, &PetType::is_material);
}
bool NpcModule::isCanFeed(const std::shared_ptr<Npc>& npc) const {
    return impl->can(npc, &PetType::can_feed);
}
bool NpcModule::isCanFollow(const std::shared_ptr<Npc>& npc) const {
    return impl->can(npc, &PetType::can_follow);
}
bool NpcModule::isCanUgrade(const std::shared_ptr<Npc>& npc) const {
    return impl->can(npc, &PetType::can_upgrade);
}
bool NpcModule::isCanFoster(const std::shared_ptr<Npc>& npc) const {
    return impl->can(npc, &PetType::can_foster);
}
bool NpcModule::isCanEvolve(const std::shared_ptr<Npc>& npc) const {
    return impl->can(npc, &PetType::can_evolve);
}
bool NpcModule::isCanSell(const std::shared_ptr<Npc>& npc) const {
    return impl->can(npc, &PetType::can_sell);
}

float NpcModule::coinDiscount(const std::shared_ptr<Npc>& npc) const {
    const PetType* kind = npc ? impl->kinds.find(npc->getType().pet_type) : nullptr;
    // 1 leaves the price whole, for no pet as well as for a kind without a record.
    return kind ? kind->coin_discount : 1;
}

// Fostering

bool NpcModule::fosterNeedSacrificial(const std::shared_ptr<Npc>& npc, std::vector<int>& out) const {
    const auto* choices = impl->fosterChoices(npc);
    if (choices)
        out = *choices;
    return choices != nullptr;
}

bool NpcModule::fosterAddProbability(
    const std::shared_ptr<Npc>& npc, std::vector<NpcFosterFeedType>& out) const {
    // fosterChoices comes first because it stops a null pet before its type is read.
    return impl->fosterChoices(npc) &&
           impl->fostering.getFosterNpcFosterFeedTypeVec(npc->getType().train_model, out);
}

bool NpcModule::fosterCostBaseCoin(const std::shared_ptr<Npc>& npc, int& out, int index) const {
    // `index` is a position in the list that fosterNeedSacrificial gives, not the id of a choice.
    const NpcFosterFeedType* choice = impl->fosterChoice(npc, index);
    if (choice)
        out = choice->coin;
    return choice != nullptr;
}

bool NpcModule::fosterCostBaseDiamond(const std::shared_ptr<Npc>& npc, int& out, int index) const {
    const NpcFosterFeedType* choice = impl->fosterChoice(npc, index);
    if (choice)
        out = choice->diamond;
    return choice != nullptr;
}

std::vector<std::pair<int, int>> NpcModule::fosterNeedSacrificials(int feedTypeId) const {
    std::vector<NpcFosterFeed> feed;
    impl->fostering.getFosterFeedByIdx(feedTypeId, feed);
    return feed;
}

const std::vector<FosterTree>& NpcModule::getPetFosterTrees() const {
    // Refers to the module's own tables, as the two getters below do, so the trees must not be
    // used after the module is gone.
    return impl->fostering.fullTrees;
}
const std::vector<FosterTree>& NpcModule::getFourStarFosterTrees() const {
    return impl->fostering.branches;
}
const std::vector<std::vector<FosterTree>>& NpcModule::getFiveStarFosterTrees() const {
    return impl->fostering.lines;
}

engine::Size NpcModule::getFosterTreeSize(const FosterTree* tree, engine::Size cell, float columnPitch,
    float offsetY, float columnHeight, float& rootY) const {
    // rootY isn't written in this case.
    if (!tree || !tree->root)
        return {};

    // The outermost children on one side push the border out, column by column.
    const auto spread = [&](bool last) {
        float sum = 0;
        const FosterTreeNode* node = tree->root.get();
        // Walks down one edge of the tree, by first or by last children, and adds up how far each
        // step moves away from its parent. With n children they stand at 1 to n times columnHeight
        // / (n + 1). For 3 children, a height of 120 and an offset of 60, the first is at 30 and
        // the last at 90, so each edge moves by 30; an only child at 60 adds nothing.
        while (!node->children.empty()) {
            const auto children = static_cast<float>(node->children.size());
            sum += std::abs((last ? children : 1) * columnHeight / (children + 1) - offsetY);
            node = (last ? node->children.back() : node->children.front()).get();
        }
        return sum;
    };
    const float first = spread(false), last = spread(true);
    const auto depth = static_cast<float>(tree->depth);
    // The first children's edge lies above the root's cell, whose middle is half a cell further
    // down: 30 + 20 = 50 for cells 40 high.
    rootY = first + cell.height * 0.5f;
    // Columns overlap or leave gaps by the difference between pitch and cell width, once less than
    // there are columns. Depth 3, cells 50 wide and a pitch of 80 give 150 + 30 * 2 = 210; the
    // height in the example above is 30 + 30 + 40 = 100.
    return {cell.width * depth + (columnPitch - cell.width) * (depth - 1), first + last + cell.height};
}

} // namespace qelvo
