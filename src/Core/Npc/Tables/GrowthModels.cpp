/*
 * Reads growth models and computes a pet's stats for a level from them. One list of stat names and
 * members drives both the columns that are read and the calculation, so the two can't drift apart.
 * A model has to be loaded by init before its stats can be calculated.
 */
#include "Core/Npc/Tables/GrowthModels.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"

namespace qelvo {

namespace {

// Each name stands for two columns, such as hp_initial and hp_per_level. A stat that is missing
// here is neither read nor calculated.
constexpr std::pair<const char*, int NpcStats::*> stats[] = {
    {"hp", &NpcStats::hp},
    {"attack", &NpcStats::attack},
    {"speed", &NpcStats::speed},
    {"critical_strike", &NpcStats::critical_strike},
    {"evasion", &NpcStats::evasion},
    {"fight_point", &NpcStats::fight_point},
};

// Goes through two member pointers: the first picks initial or perLevel, the second the stat
// within it. Both are captured by value because the callback outlives this call.
auto number(NpcStats GrowthModel::*stats, int NpcStats::*stat) {
    return [stats, stat](GrowthModel& model, const TabRow& row, unsigned column) {
        (model.*stats).*stat = row.getInt(column, 0);
    };
}

RowFields<GrowthModel> growth_fields() {
    RowFields<GrowthModel> fields;
    fields.col("model_id", &GrowthModel::model_id);
    for (const auto& [name, stat] : stats) {
        fields.col(std::string(name) + "_initial", number(&GrowthModel::initial, stat));
        fields.col(std::string(name) + "_per_level", number(&GrowthModel::perLevel, stat));
    }
    return fields;
}

} // namespace

void GrowthModels::init(const TabFile& table) {
    // The first row of a model id stays; later ones are ignored.
    read_rows(
        table, growth_fields(), [this](const GrowthModel& model) { models.emplace(model.model_id, model); });
}

const GrowthModel& GrowthModels::getGrowthModel(int id) const {
    if (const auto* found = find_in(models, id))
        return *found;
    LOG_LINE(ERROR, LogPlace("GrowthModels"), "invalid growth model id: %d", id);
    static const GrowthModel none;
    return none;
}

// Level 1 has the initial values, hence level - 1: with 100 hp at first and 12 per level, level 5
// has 100 + 12 * 4 = 148. An unknown model sets every listed stat to 0.
void GrowthModels::calculateStatsByLevel(NpcStats& out, int modelId, int level) const {
    const GrowthModel& model = getGrowthModel(modelId);
    for (const auto& [name, stat] : stats)
        out.*stat = model.initial.*stat + model.perLevel.*stat * (level - 1);
}

} // namespace qelvo
