/*
 * Reads the table of evolution stages into a map and answers lookups by id. The field list ties
 * column names to members of EvolveLevel, read_rows fills a record from it for each row, and init
 * stores that record under its id. Lookups see just what init has stored, so it has to run first.
 */
#include "Core/Npc/Tables/EvolveLevels.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"

namespace qelvo {

namespace {

// Keeps the low 8 bits, so just 0 to 255 come through as written: 256 turns into 0, and -1 into
// 255.
uint8_t channel(int value) {
    return static_cast<uint8_t>(value);
}

const auto evolve_fields =
    RowFields<EvolveLevel>()
        .col("id", &EvolveLevel::id)
        .col("evolve_level", &EvolveLevel::evolve_level)
        .col("level_name", &EvolveLevel::level_name)
        .col("probability", &EvolveLevel::probability)
        .col("costs_coin", &EvolveLevel::costs_coin)
        .col("npc_min_level", &EvolveLevel::npc_min_level)
        .col("feed_min_level", &EvolveLevel::feed_min_level)
        .col("feed_number", &EvolveLevel::feed_number)
        .col("fight_point_ratio", &EvolveLevel::fight_point_ratio)
        .col("npc_size", &EvolveLevel::npc_size, 0)
        .col("aura_id", &EvolveLevel::aura_id)
        .col("npc_color",
            [](EvolveLevel& level, const TabRow& row, unsigned column) {
                // Exactly four numbers make a colour; with another count the record keeps the
                // colour it started with.
                if (const auto c = row.getInts(column); c.size() == 4)
                    level.npc_color = {channel(c[0]), channel(c[1]), channel(c[2]), channel(c[3])};
            })
        .col("portrait_color",
            [](EvolveLevel& level, const TabRow& row, unsigned column) {
                if (const auto c = row.getInts(column); c.size() == 3)
                    level.portrait_color = {channel(c[0]), channel(c[1]), channel(c[2])};
            })
        .col("special_feed", [](EvolveLevel& level, const TabRow& row, unsigned column) {
            // A group with fewer than three numbers is skipped without losing the others, and
            // numbers after the third are ignored: 7,2,5,9 adds {7, 2, 5}.
            for (const auto& feed : row.getArrays<int>(column))
                if (feed.size() >= 3)
                    level.special_feed.push_back({feed[0], feed[1], feed[2]});
        });

} // namespace

bool EvolveLevels::init(const TabFile& table) {
    // When an id occurs twice, emplace keeps the first row.
    read_rows(
        table, evolve_fields, [this](EvolveLevel& level) { levels.emplace(level.id, std::move(level)); });
    return table.getRowSize() > 0;
}

const EvolveLevel& EvolveLevels::getEvolveLevel(int id) const {
    // Static, because the caller gets a reference that must outlive this call.
    static const EvolveLevel unknown;
    if (const auto* found = find_in(levels, id))
        return *found;
    LOG_LINE(ERROR, LogPlace("EvolveLevels"), "invalid evolve level: %d", id);
    return unknown;
}

} // namespace qelvo
