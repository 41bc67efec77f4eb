/*
 * Reads the island table into memory and gives out its rows by id. Each row is kept whole in one
 * map, and its detail position once more in a second map, so that a position changed while the
 * game runs can be set back to the table's.
 */
#include "Logic/MissionMap/MissionMapManager.h"

#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/Log.h"
#include "Foundation/Values.h"

namespace qelvo {

void MissionMapManager::initIslandConfig() {
    // If the table cannot be opened, both maps stay as they are.
    TabFile table;
    if (!check(table.open("client/settings/mission/island_area_position.txt"), LogPlace("MissionMapManager")))
        return;

    table.forEach([this](const TabRow& row) {
        const auto number = [&row](const char* column) { return row.getFloat(column, 0); };
        // A row without an id goes under 0, and a repeated id replaces the row read before it.
        const int id = row.getInt("id", 0);
        areas[id] = {
            .position = {number("x"), number("y")},
            .detailPosition = {number("detail_x"), number("detail_y")},
            .detailLeft = number("detail_left"),
            .detailRight = number("detail_right"),
            .detailBottom = number("detail_bottom"),
            .detailTop = number("detail_top"),
            .img = row.getString("img", ""),
        };
        tablePositions[id] = areas[id].detailPosition;
    });
}

void MissionMapManager::getAllIslandAreaInfo(
    const std::function<void(int id, const IslandAreaInfo&)>& visit) const {
    if (!visit)
        return;
    for (const auto& [id, area] : areas)
        visit(id, area);
}

const IslandAreaInfo& MissionMapManager::getIslandAreaInfo(int id) const {
    return record_of(areas, id);
}

void MissionMapManager::setIslandAreaPosition(int id, engine::Point detailPosition) {
    // An unknown id is ignored, not added, so the walk over all areas meets only islands from the
    // table.
    if (auto* found = find_in(areas, id))
        found->detailPosition = detailPosition;
}

void MissionMapManager::resetIslandAreaPosition(int id) {
    if (const auto* found = find_in(tablePositions, id))
        setIslandAreaPosition(id, *found);
}

} // namespace qelvo
