/*
 * Keeps the running common carnivals by type id and id, and brings them up to date after a granted
 * claim. Each has cells to show and a separate list of unreceived targets; a target is open while
 * it stands in both. A claim takes away the cell but not the target, then updates the entry's
 * award state and raises the events.
 */
#include "Logic/Carnival/CarnivalCommon.h"

#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

bool CarnivalCommonInfo::hasAwardAt(int progress) const {
    // With unreceived targets 5 and 10, a progress of 7 gives true because of the 5, and a
    // progress of 4 gives false.
    return std::any_of(
        unreceived.begin(), unreceived.end(), [progress](int target) { return progress >= target; });
}

const CarnivalCommonInfo* CarnivalCommon::getCarnivalCommonInfoById(int typeId, long long id) const {
    return find_in(infos, Key{typeId, id});
}

std::vector<CarnivalCommonCellInfo> CarnivalCommon::getCarnivalCommonCellInfosById(
    int typeId, long long id) const {
    // Keeps the order of the cells, and stays empty for an unknown carnival.
    std::vector<CarnivalCommonCellInfo> open;
    if (const CarnivalCommonInfo* info = getCarnivalCommonInfoById(typeId, id))
        for (const CarnivalCommonCellInfo& cell : info->cells)
            for (const int target : info->unreceived)
                if (target == cell.target)
                    open.push_back(cell);
    return open;
}

void CarnivalCommon::removeCell(int typeId, long long id, int target) {
    if (auto* found = find_in(infos, {typeId, id}))
        std::erase_if(
            found->cells, [target](const CarnivalCommonCellInfo& cell) { return cell.target == target; });
}

// The carnivals and their unreceived targets stay; `onAwardResponse` ignores replies for them
// until cells are set again.
void CarnivalCommon::clearCarnivalCells() {
    for (auto& [key, info] : infos)
        info.cells.clear();
}

void CarnivalCommon::onAwardResponse(const ResponseCarnivalAward& reply) {
    const CarnivalCommonInfo* info = getCarnivalCommonInfoById(reply.get_type_id(), reply.get_id());
    if (reply.get_ret() != ResponseCarnivalAward::granted || !info || info->cells.empty())
        return;

    // Stays 0 when the reply names no target, so only a target of 0 or less would then count as
    // reached.
    int progress = 0;
    if (const std::vector<int> claimed = reply.get_params(); !claimed.empty()) {
        // Must be read before the removal, which may take away this very cell or the last one
        // left. `info` itself stays valid, as only its cells change.
        progress = info->cells.front().progress;
        removeCell(reply.get_type_id(), reply.get_id(), claimed.front());
    }

    // The claimed target still counts as unreceived: the badge goes with the server's next progress.
    CarnivalEnter& entries = *client().getCarnivalManager()->getCarnivalEnterInstance();
    entries.updateCarnivalAwardState(reply.get_type_id(), reply.get_id(), info->hasAwardAt(progress));
    // Both events come after the cell and the entry are updated, so listeners see the new state.
    entries.awardStateChanged();
    awardTaken();
}

} // namespace qelvo
