/*
 * Loads the XP tables and answers how pets gain levels. The index table names a file for each
 * model; init reads the cost of each level from it and adds up the costs of the levels before, so
 * that total XP needs no loop later. The questions first go through isValid, whose limits also
 * keep the array indexes in range. The level cap comes from NpcSetting at the time of each call,
 * not from loading.
 */
#include "Core/Npc/Tables/NpcLevels.h"

#include "Core/Npc/Npc.h"
#include "Foundation/IO/File/TabFile/RowFields.h"

#include <limits>

namespace qelvo {

namespace {

struct ModelRow {
    int exp_id = 0;
    std::string exp_model_path;
};
const auto model_fields =
    RowFields<ModelRow>().col("exp_id", &ModelRow::exp_id).col("exp_model_path", &ModelRow::exp_model_path);

struct LevelRow {
    int npc_level = 0;
    int npc_exp = 0;
};
const auto level_fields =
    RowFields<LevelRow>().col("npc_level", &LevelRow::npc_level).col("npc_exp", &LevelRow::npc_exp);

} // namespace

void NpcLevels::init(const TabFile& index) {
    // The number of rows sets the range of ids, so with 3 rows just the ids 0 to 2 are accepted.
    // The vector isn't resized afterwards, which keeps the reference to a model valid while its
    // file is read.
    models.assign(index.getRowSize(), {});
    read_rows(index, model_fields, [this](const ModelRow& row) {
        TabFile table;
        if (row.exp_id < 0 || row.exp_id >= std::ssize(models) || !table.open(row.exp_model_path.c_str()))
            return;
        Model& model = models[static_cast<size_t>(row.exp_id)];
        read_rows(table, level_fields, [&model](const LevelRow& level) {
            // Index 0 stays unused, and a level without a row keeps the cost 0.
            if (level.npc_level >= 1 && level.npc_level <= NpcSetting::highestLevel)
                model.toNext[static_cast<size_t>(level.npc_level)] = level.npc_exp;
        });
        // Needs all costs in place, as the rows may come in any order. With costs of 100 for level
        // 1 and 150 for level 2, level 3 starts at 250.
        for (size_t level = 1; level < model.before.size(); ++level)
            model.before[level] = model.before[level - 1] + model.toNext[level - 1];
    });
}

bool NpcLevels::newLevelAfterXP(int& level, int& xp, const Npc& npc, int add) const {
    const NpcType& type = npc.getType();
    if (!isValid(type.exp_model_id, type.star_level, npc.getLevel(), "newLevelAfterXP", {135, 137, 138}) ||
        !check(add >= 0, {"NpcLevels", 139, "newLevelAfterXP"}))
        return false;

    const auto& toNext = models[static_cast<size_t>(type.exp_model_id)].toNext;
    const int cap = NpcSetting::getSingleton().levelCap(type.star_level);
    int reached = npc.getLevel();
    // The 0LL makes the sum 64 bits wide, so adding two large ints can't overflow.
    long long left = 0LL + npc.getXP() + add;
    // Pays for one level after another. At level 3 with 40 XP, a gain of 300 and costs of 150 and
    // 180, 340 shrinks to 190 and then to 10, which gives level 5 with 10 XP if the cap allows it.
    while (reached < cap && left >= toNext[static_cast<size_t>(reached)])
        left -= toNext[static_cast<size_t>(reached++)];

    level = reached;
    // Below the cap the loop ended because the rest is smaller than an int cost, so the cast loses
    // nothing.
    xp = reached == cap ? 0 : static_cast<int>(left);
    return true;
}

bool NpcLevels::totalXP(const Npc& npc, int& out) const {
    const NpcType& type = npc.getType();
    if (!isValid(type.exp_model_id, type.star_level, npc.getLevel(), "totalXP", {113, 115, 116}))
        return false;
    const long long total =
        models[static_cast<size_t>(type.exp_model_id)].before[static_cast<size_t>(npc.getLevel())] +
        npc.getXP();
    // The sum is kept in 64 bits and stops at the largest int instead of wrapping round.
    out = static_cast<int>(std::min<long long>(total, std::numeric_limits<int>::max()));
    return true;
}

bool NpcLevels::nextLevelXP(int model, int starLevel, int level, int& out) const {
    if (!isValid(model, starLevel, level, "nextLevelXP", {89, 90, 91}) ||
        level >= NpcSetting::getSingleton().levelCap(starLevel))
        return false;
    out = models[static_cast<size_t>(model)].toNext[static_cast<size_t>(level)];
    return true;
}

// The three numbers in lines belong to the checks in their order, and the first check that fails
// ends the test. As levelCap is at most highestLevel, a level that passes is a valid index into
// both arrays of a model.
bool NpcLevels::isValid(
    int model, int starLevel, int level, const char* function, std::array<int, 3> lines) const {
    const int cap = NpcSetting::getSingleton().levelCap(starLevel);
    return check(model >= 0 && model < std::ssize(models), {"NpcLevels", lines[0], function}) &&
           check(cap > 0, {"NpcLevels", lines[1], function}) &&
           check(level >= 1 && level <= cap, {"NpcLevels", lines[2], function});
}

} // namespace qelvo
