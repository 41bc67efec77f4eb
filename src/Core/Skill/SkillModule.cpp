/*
 * Reads the skill tables into maps and answers lookups from them. init fills the looks of skills
 * first, then the skills, which point into the first map, then the ratios by level. Afterwards
 * createActiveSkill builds a new skill object around a shared record on each call. Those objects
 * hold plain pointers to the records, so the module has to outlive them.
 */
#include "Core/Skill/SkillModule.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"

#include <algorithm>

namespace qelvo {

namespace {

// Ties each column name to the member that takes its value, so a renamed column must be changed
// here as well.
const auto represent_fields = RowFields<SkillRepresent>()
                                  .col("represent_id", &SkillRepresent::represent_id)
                                  .col("cast_animation_id", &SkillRepresent::cast_animation_id)
                                  .col("cast_effect_id", &SkillRepresent::cast_effect_id)
                                  .col("cast_effect_scale",
                                      [](SkillRepresent& represent, const TabRow& row, unsigned column) {
                                          // The cast cuts off the fraction: 1.8 in the table is
                                          // stored as 1.
                                          represent.cast_effect_scale =
                                              static_cast<int>(row.getFloat(column, 1));
                                      })
                                  .col("cast_effect_offset", &SkillRepresent::cast_effect_offset)
                                  .col("cast_sound_id", &SkillRepresent::cast_sound_id)
                                  .col("bullet_animation_id", &SkillRepresent::bullet_animation_id)
                                  .col("bullet_effect_id", &SkillRepresent::bullet_effect_id)
                                  .col("bullet_speed", &SkillRepresent::bullet_speed)
                                  .col("bullet_delay", &SkillRepresent::bullet_delay)
                                  .col("bullet_type", &SkillRepresent::bullet_type)
                                  .col("hit_animation_id", &SkillRepresent::hit_animation_id)
                                  .col("hit_effect_id", &SkillRepresent::hit_effect_id)
                                  .col("hit_effect_scale", &SkillRepresent::hit_effect_scale)
                                  .col("hit_effect_offset", &SkillRepresent::hit_effect_offset)
                                  .col("hit_sound_id", &SkillRepresent::hit_sound_id)
                                  .col("hit_delay_show", &SkillRepresent::hit_delay_show)
                                  .col("blood_split", &SkillRepresent::blood_split)
                                  .col("blood_interval", &SkillRepresent::blood_interval)
                                  .col("npc_cast_index", &SkillRepresent::npc_cast_index)
                                  .col("rampage_type", &SkillRepresent::rampage_type)
                                  .col("rampage_effect_id", &SkillRepresent::rampage_effect_id)
                                  .col("show_hit_action", &SkillRepresent::show_hit_action)
                                  .col("hide_cast", &SkillRepresent::hide_cast);

// Holds the id from the table only while a row is read; the stored record has a pointer in its
// place.
struct SkillRow : ActiveSkillType {
    int represent_id = 0;
};
const auto skill_fields = RowFields<SkillRow>()
                              .col("skill_id", &SkillRow::skill_id)
                              .col("name", &SkillRow::name)
                              .col("desc", &SkillRow::desc)
                              .col("category", &SkillRow::category)
                              .col("represent_id", &SkillRow::represent_id)
                              .col("buff_ids", &SkillRow::buff_ids);

} // namespace

// Meant to run once: emplace keeps the first record of an id, so a second call would not refresh
// records, and it would append the ratios again.
bool SkillModule::init(const SkillSettings& tables) {
    // The row type is private to the class, so its columns can't be listed in the namespace above
    // with the others.
    static const auto ratio_fields = RowFields<SkillFightPointRatio>()
                                         .col("level", &SkillFightPointRatio::level)
                                         .col("ratio", &SkillFightPointRatio::ratio);

    // This has to come before the skills, whose rows look up their represent at once and would not
    // find it later.
    read_rows(tables.active_skill_represents, represent_fields,
        [this](const SkillRepresent& represent) { represents.emplace(represent.represent_id, represent); });
    read_rows(tables.skills, skill_fields, [this](SkillRow& row) {
        // The address stays good while the map grows, since an unordered_map doesn't move its
        // elements when it rehashes.
        row.represent = getSkillRepresent(row.represent_id);
        // Only the base part of the row is moved into the map. The key is an int of its own, not
        // text taken from the moved part.
        types.emplace(row.skill_id, std::move(static_cast<ActiveSkillType&>(row)));
    });
    read_rows(tables.character_fight, ratio_fields, [this](const SkillFightPointRatio& ratio) {
        // A row with level -1 holds for no level. If it were kept as the last one, its ratio would
        // go to all levels above the table.
        if (ratio.level != -1)
            ratios.push_back(ratio);
    });
    return true;
}

std::shared_ptr<ActiveSkill> SkillModule::createActiveSkill(int id, int level) const {
    const ActiveSkillType* type = getActiveSkillType(id);
    if (!type)
        return nullptr;
    // Each caller gets an object of its own, so setting its level does not change the skill of
    // another.
    auto skill = std::make_shared<ActiveSkill>();
    skill->setType(type);
    skill->setLevel(level);
    return skill;
}

const ActiveSkillType* SkillModule::getActiveSkillType(int id) const {
    return find_in(types, id);
}

const SkillRepresent* SkillModule::getSkillRepresent(int id) const {
    return find_in(represents, id);
}

float SkillModule::getSkillFightPointRatio(int level) const {
    if (ratios.empty())
        return 0;
    // Takes the first row that reaches the level, so the table must list its levels in ascending
    // order. With rows for 10 and 20, level 10 gets the first and level 11 the second.
    const auto found = std::ranges::find_if(
        ratios, [level](const SkillFightPointRatio& ratio) { return level <= ratio.level; });
    // Levels above the last row keep its ratio: with rows for 10 and 20, level 35 gets that of 20.
    return found == ratios.end() ? ratios.back().ratio : found->ratio;
}

} // namespace qelvo
