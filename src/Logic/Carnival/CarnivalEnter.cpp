/*
 * Groups the carnivals by the entry that leads to them, and opens and closes their windows.
 * NotificationCarnivalList fills the lists through setCarnivalList, which drops the old ones.
 * Award news then changes the flags in place, and markWhere reports the result for each entry to
 * CarnivalManager. Opening waits for the next frame and is recorded in openedWindows, from which
 * closeEnter learns what to close.
 */
#include "Logic/Carnival/CarnivalEnter.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {

/// The size of the list when there is none.
size_t index_of_window(const std::vector<CarnivalListInfor>& list, const std::string& window) {
    const auto shows = [&window](const CarnivalListInfor& carnival) { return carnival.wnd_name == window; };
    // In a list of three, a window shown by the second gives 1 and an unknown one gives 3, which
    // the range check in openEnter turns away.
    return static_cast<size_t>(std::find_if(list.begin(), list.end(), shows) - list.begin());
}

} // namespace

bool CarnivalEnter::loadCarnivalEnter() {
    static const auto fields = RowFields<CarnivalEnterFigure>()
                                   .col("enter_id", &CarnivalEnterFigure::enterId)
                                   .col("start_pos", &CarnivalEnterFigure::position)
                                   .col("zorder", &CarnivalEnterFigure::zorder)
                                   .col("animationID", &CarnivalEnterFigure::animationId)
                                   .col("scale", &CarnivalEnterFigure::scale)
                                   .col("touch_type", &CarnivalEnterFigure::touchType)
                                   .col("touch_multiple", &CarnivalEnterFigure::touchMultiple);

    // The last row with a given id wins. For an id without a row, getCarnivalEnterFigure returns a
    // default figure whose enterId is -1.
    return read_rows("client/settings/carnival/carnival_enter.txt", fields,
        [this](CarnivalEnterFigure& figure) { figures[figure.enterId] = figure; }, {"CarnivalEnter", 149});
}

void CarnivalEnter::setCarnivalList(const std::vector<CarnivalListInfor>& carnivals) {
    lists.clear();
    for (const CarnivalListInfor& carnival : carnivals)
        lists[carnival.enter_id].push_back(carnival);

    // The sort is stable, so carnivals of equal level keep the server's order: levels 1, 5, 5
    // become 5, 5, 1 with the first 5 still ahead. The index given to openEnter counts in this
    // order, not by the index field.
    for (auto& [enterId, list] : lists)
        std::stable_sort(
            list.begin(), list.end(), [](const CarnivalListInfor& a, const CarnivalListInfor& b) {
                return a.sort_level > b.sort_level;
            });
}

const std::vector<CarnivalListInfor>& CarnivalEnter::getCarnivalList(long long enterId) const {
    return record_of(lists, enterId);
}

int CarnivalEnter::getEnterIDByWndName(const std::string& window) const {
    // The map runs by ascending id, so the lowest entry wins if several lead to the window.
    for (const auto& [enterId, list] : lists)
        if (index_of_window(list, window) < list.size())
            return static_cast<int>(enterId);
    return -1;
}

void CarnivalEnter::openEnter(int enterId, int index) {
    const std::vector<CarnivalListInfor>& list = getCarnivalList(enterId);
    if (index < 0 || index >= std::ssize(list))
        return;

    // Only one entry can be open, since there is one list to lead out of it. Of two taps at once the last
    // counts, and a list that closes no longer opens its first carnival.
    opening.clear();
    // The carnival is copied into the callback, since setCarnivalList may clear the lists before
    // the next frame.
    opening.after(FPS(1), [this, enterId, carnival = list[static_cast<size_t>(index)]] {
        // A second carnival of the same entry closes nothing; its window joins the others in the
        // set.
        if (!openedWindows.empty() && !openedWindows.contains(enterId))
            closeEnter(openedWindows.begin()->first);

        client().uiSystem.openWnd(carnival.wnd_name, {carnival.type_id, carnival.id});
        openedWindows[enterId].insert(carnival.wnd_name);
        client().uiSystem.openWnd(CARNIVAL_ENTER_NAME, {enterId});
    });
}

void CarnivalEnter::openEnter(int enterId, const std::string& window) {
    if (!window.empty())
        openEnter(enterId, static_cast<int>(index_of_window(getCarnivalList(enterId), window)));
}

void CarnivalEnter::closeEnter(long long enterId) {
    if (!openedWindows.contains(enterId))
        return;

    // Only one entry is open at a time, so those of the others are forgotten as well.
    const std::set<std::string> windows = std::exchange(openedWindows, {})[enterId];
    client().uiSystem.closeWnd(CARNIVAL_ENTER_NAME);
    for (const std::string& window : windows)
        client().uiSystem.closeWnd(window);
}

void CarnivalEnter::setCarnivalEnterAwardState(int enterId, bool hasAward) {
    if (hasAward)
        entriesWithAward.insert(enterId);
    else
        entriesWithAward.erase(enterId);
}

void CarnivalEnter::updateCarnivalAwardState(int typeId, long long id, bool hasAward) {
    markWhere([typeId, id](const auto& carnival) { return carnival.type_id == typeId && carnival.id == id; },
        hasAward);
}

void CarnivalEnter::updateCarnivalAwardState(const std::string& window, bool hasAward) {
    markWhere([&window](const auto& carnival) { return carnival.wnd_name == window; }, hasAward);
}

void CarnivalEnter::markWhere(const std::function<bool(const CarnivalListInfor&)>& matches, bool hasAward) {
    for (auto& [enterId, list] : lists) {
        bool any = false;
        for (CarnivalListInfor& carnival : list) {
            if (matches(carnival))
                carnival.hasAward = hasAward;
            // Carnivals that don't match count too: if two of an entry have an award and one loses
            // it, the entry keeps its badge through the other.
            any = any || carnival.hasAward;
        }
        client().getCarnivalManager()->setCarnivalEnterAwardState(static_cast<int>(enterId), any);
    }
}

} // namespace qelvo
