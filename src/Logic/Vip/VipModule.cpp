/*
 * Reads eight tables of VIP levels, privileges, pet offers and exchanges from tab files and
 * answers lookups in them. Each loader describes its columns and hands them to one of two helpers,
 * which empty the container, fill it from the file and report whether it got rows. Lists hold the
 * tables that are given out whole or searched by id, maps those that are looked up by key. Loading
 * has to come before the lookups, which until then find nothing. Loading again empties the
 * containers, so references from earlier lookups must not outlive it.
 */
#include "Logic/Vip/VipModule.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Award/AwardPreview.h"

#include <algorithm>

namespace qelvo {

namespace {

/// False for a table that is missing or has no rows.
template<class Row> bool read_list(const char* path, const RowFields<Row>& fields, std::vector<Row>& rows) {
    // Without this a second load would append to the rows of the first, and a missing file would
    // pass the check below on the strength of old rows.
    rows.clear();
    // The row is moved to spare a copy of its strings and vectors, so the callback leaves them
    // with unspecified contents.
    read_rows(
        path, fields, [&rows](Row& row) { rows.push_back(std::move(row)); }, LogPlace("VipModule"));
    return !rows.empty();
}

/// The same; of two rows with one key the later counts.
template<class Row>
bool read_map(
    const char* path, const RowFields<Row>& fields, int Row::*key, std::unordered_map<int, Row>& rows) {
    // Keys that the file no longer has must go too; assigning alone would only overwrite those
    // that come again.
    rows.clear();
    // `key` points to the member that serves as key, so one helper can file privileges by `id` and
    // levels by `level`. Rows with the keys 4, 7 and 4 leave two entries.
    read_rows(
        path, fields, [&rows, key](Row& row) { rows[row.*key] = row; }, LogPlace("VipModule"));
    return !rows.empty();
}

// The blank record is static because a reference is returned: a local one would be gone by the
// time the caller reads it. There is one for each row type, shared by its failed lookups and built
// from the defaults of the type. `Row` needs a member `id`, so VipPrivilege with its `level` can't
// go through here.
template<class Row> const Row& find_row(const std::vector<Row>& rows, int id) {
    static const Row blank;
    const Row* found = find_by(rows, id, &Row::id);
    return found ? *found : blank;
}

} // namespace

// The operands of && run from left to right and stop at the first false one. If, say, the day
// table is empty, the pet and resource tables are already filled, while privileges, levels, speeds
// and gift bags keep what they held before, which on a first call is nothing.
bool VipModule::initTabFile() {
    return check(loadDisplayRows() && loadPetRows() && loadResourceRows() && loadDayRows() &&
                     loadPrivilegeRows() && loadLevels() && loadFightSpeeds() && loadGiftBags(),
        LogPlace("VipModule"));
}

bool VipModule::loadDisplayRows() {
    using Row = VipDisplayData;
    // A static local is built on the first call and reused when the table is loaded again. The
    // same goes for the column lists of the other loaders.
    static const auto fields = RowFields<Row>()
                                   .col("id", &Row::id)
                                   .col("icon", &Row::icon)
                                   .col("name", &Row::name)
                                   .col("desc", &Row::desc);
    // The rows stay in the order in which they are read, and callers get this vector as it is.
    return read_list("client/settings/vip/vip_display.txt", fields, displayRows);
}

bool VipModule::loadPetRows() {
    using Row = VipExchangePetTabRowData;
    static const auto fields = RowFields<Row>()
                                   .col("id", &Row::id, 0)
                                   .col("npc_type_id", &Row::npc_type_id, 0)
                                   .col("star", &Row::star)
                                   .col("title_sprite", &Row::title_sprite)
                                   .col("type_name", &Row::type_name)
                                   .col("desc", &Row::desc)
                                   .col("icon", &Row::icon)
                                   .col("free_desc", &Row::free_desc)
                                   .col("item_name", &Row::item_name)
                                   .col("count", &Row::count, 0)
                                   .col("count_down", &Row::count_down)
                                   .col("count_down_desc", &Row::count_down_desc)
                                   .col("first_desc", &Row::first_desc)
                                   .col("chance_raise", &Row::chance_raise)
                                   .col("gift_sprite", &Row::gift_sprite)
                                   .col("bcg_sprite", &Row::bcg_sprite)
                                   .col("gift_desc", &Row::gift_desc)
                                   .col("gift_desc_color", &Row::gift_desc_color)
                                   .col("ensure_desc", &Row::ensure_desc);
    return read_list("client/settings/vip/vip_exchange_pet.txt", fields, petRows);
}

bool VipModule::loadResourceRows() {
    using Row = VipExchangeResourceTabRowData;
    static const auto fields = RowFields<Row>()
                                   .col("id", &Row::id, 0)
                                   .col("resource_type", &Row::resource_type, 0)
                                   .col("icon", &Row::icon)
                                   .col("type_name", &Row::type_name)
                                   .col("desc", &Row::desc)
                                   .col("free_desc", &Row::free_desc)
                                   .col("item_name", &Row::item_name)
                                   .col("count", &Row::count, 0);
    return read_list("client/settings/vip/vip_exchange_resource.txt", fields, resourceRows);
}

bool VipModule::loadDayRows() {
    using Row = VipDayExchangeTabRowData;
    // `costDiamond` and `vipDays` of VipDayExchangeData have no column here; this table gives only
    // the picture and the text for an id.
    static const auto fields =
        RowFields<Row>().col("id", &Row::id, 0).col("icon", &Row::icon).col("desc", &Row::desc);
    return read_list("client/settings/vip/vip_day_exchange.txt", fields, dayRows);
}

bool VipModule::loadPrivilegeRows() {
    using Row = VipPrivilegeUIData;
    static const auto fields = RowFields<Row>()
                                   .col("id", &Row::id)
                                   .col("icon", &Row::icon)
                                   .col("label_image", &Row::label_image)
                                   .col("desc", &Row::desc)
                                   .col("tips", &Row::tips)
                                   .col("gift_bag", &Row::gift_bag)
                                   .col("show_up", [](Row& row, const TabRow& cells, unsigned column) {
                                       // The cell holds a number and the field is a bool, so a
                                       // function converts it. Only 1 counts as true; 0, 2 or -1
                                       // give false.
                                       row.show_up = cells.getInt(column, -1) == 1;
                                   });
    return read_map("client/settings/vip/vip_privilege.txt", fields, &Row::id, privilegeRows);
}

bool VipModule::loadLevels() {
    using Row = VipPrivilege;
    static const auto fields = RowFields<Row>()
                                   .col("level", &Row::level)
                                   .col("charged_diamonds", &Row::charged_diamonds)
                                   .col("fight_speed", &Row::fight_speed)
                                   .col("max_vp", &Row::max_vp)
                                   .col("max_cp", &Row::max_cp)
                                   .col("max_pet", &Row::max_pet)
                                   .col("slaughter_time", &Row::slaughter_time)
                                   .col("privileges", &Row::privileges);
    // The result is kept because the highest level must be worked out from the filled map before
    // returning.
    const bool loaded = read_map("common/settings/character/privilege.txt", fields, &Row::level, levels);

    // Starting from 0 again lets the maximum fall when a reloaded table ends at a lower level.
    // Levels 0, 1, 2 and 5 give 5, so this is the highest number and not the count of rows; an
    // empty table gives 0.
    maxVipLevel = 0;
    for (const auto& [level, rules] : levels)
        maxVipLevel = std::max(maxVipLevel, level);
    return loaded;
}

bool VipModule::loadFightSpeeds() {
    using Row = VipFightSpeed;
    static const auto fields = RowFields<Row>()
                                   .col("id", &Row::id)
                                   .col("show_level", &Row::show_level)
                                   .col("speed_scale", &Row::speed_scale);
    const bool loaded = read_list("client/settings/vip/vip_fight_speed.txt", fields, fightSpeeds);

    // Puts the speeds in order of id, whatever their order in the file. std::sort may swap rows
    // with equal ids, so their order among themselves isn't fixed.
    std::sort(fightSpeeds.begin(), fightSpeeds.end(), [](const Row& a, const Row& b) { return a.id < b.id; });
    return loaded;
}

bool VipModule::loadGiftBags() {
    using Row = VipGiftBagInfo;
    static const auto fields = RowFields<Row>()
                                   .col("id", &Row::id)
                                   .col("coin", &Row::coin)
                                   .col("diamond", &Row::diamond)
                                   .col("credit", &Row::credit)
                                   .col("certain_pet", &Row::certain_pet);
    return read_map("client/settings/vip/vip_gift_bag.txt", fields, &Row::id, giftBags);
}

// The id is matched against the rows' own ids and isn't an index, so rows may stand in any order.
const VipExchangePetTabRowData& VipModule::getVipExchangePetTabRowData(int id) const {
    return find_row(petRows, id);
}

const VipExchangeResourceTabRowData& VipModule::getVipExchangeResourceTabRowData(int id) const {
    return find_row(resourceRows, id);
}

const VipDayExchangeTabRowData& VipModule::getVipDayExchangeTabRowData(int id) const {
    return find_row(dayRows, id);
}

const VipPrivilegeUIData& VipModule::getVipPrivilegeUIData(int id) const {
    return record_of(privilegeRows, id);
}

const VipPrivilege& VipModule::getVipPrivilege(int level) const {
    return record_of(levels, level);
}

// The list is emptied before the lookup, so an unknown bag leaves it empty rather than with the
// awards of the previous one.
bool VipModule::getVipGiftBagInfos(int bagId, std::vector<AwardUIInfo>& preview) const {
    preview.clear();
    const auto* found = find_in(giftBags, bagId);
    if (!found)
        return false;

    // Awards go in as pets, diamonds, credit, coins. An entry of `certain_pet` counts only as a
    // pair: {12, 3} asks for three pets of type 12, while {12} or {12, 3, 1} is passed over.
    const VipGiftBagInfo& bag = *found;
    for (const std::vector<int>& pets : bag.certain_pet)
        if (pets.size() == 2)
            preview_pets(preview, pets[0], pets[1]);
    // The amounts are passed on without a check here, even if one is still the -1 that a new
    // record starts with.
    preview_amount(preview, AwardKind::diamond, bag.diamond);
    preview_amount(preview, AwardKind::credit, bag.credit);
    preview_amount(preview, AwardKind::coin, bag.coin);
    return true;
}

} // namespace qelvo
