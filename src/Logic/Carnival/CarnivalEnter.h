#pragma once

#include "Foundation/Event.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Carnival/CarnivalEnterFigure.h"

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace qelvo {

inline constexpr const char* CARNIVAL_ENTER_NAME = "carnival_enter";

/// A carnival as the server announces it.
struct CarnivalListInfor {
    int type_id = 0;
    int sort_level = 0; // the highest comes first
    int enter_id = 0;
    int index = -1; // its place in the server's list
    long long id = 0;
    bool open = false;
    std::string wnd_name = {};
    std::string icon = {};
    bool hasAward = false;
};

/// The entries: places from which the player reaches a group of carnivals, such as the ship off the island
/// or the button for the first charge. The server says which carnival belongs to which.
class CarnivalEnter {
public:
    /// The ship, and the main menu's daily button.
    static constexpr int mainEntry = 0;

    bool init() { return loadCarnivalEnter(); }

    /// Replaces the lists of all entries.
    void setCarnivalList(const std::vector<CarnivalListInfor>& carnivals);
    const std::vector<CarnivalListInfor>& getCarnivalList(long long enterId) const;
    const CarnivalEnterFigure& getCarnivalEnterFigure(int enterId) { return figures[enterId]; }
    /// The first entry with a carnival that this window shows, or -1.
    int getEnterIDByWndName(const std::string& window) const;

    /// In the next frame, opens the carnival's window and the entry's list beside it, in place of another
    /// entry's.
    void openEnter(int enterId, int index);
    void openEnter(int enterId, const std::string& window);
    /// Closes the list and all that was opened from this entry.
    void closeEnter(long long enterId);

    bool isEnterHaveAward(int enterId) const { return entriesWithAward.contains(enterId); }
    /// Only remembers it; CarnivalManager's function of this name also tells the maps and menus.
    void setCarnivalEnterAwardState(int enterId, bool hasAward);
    // Set the badge of some carnivals, and announce that of every entry.
    void updateCarnivalAwardState(int typeId, long long id, bool hasAward);
    void updateCarnivalAwardState(const std::string& window, bool hasAward);

    Event<> awardStateChanged;
    /// The server has sent a new list.
    Event<> carnivalListChanged;

private:
    bool loadCarnivalEnter();
    void markWhere(const std::function<bool(const CarnivalListInfor&)>& matches, bool hasAward);

    // All by entry.
    std::map<long long, std::vector<CarnivalListInfor>> lists;
    std::map<int, CarnivalEnterFigure> figures;
    std::map<long long, std::set<std::string>> openedWindows;
    std::set<int> entriesWithAward;

    Subscriptions opening;
};

} // namespace qelvo
