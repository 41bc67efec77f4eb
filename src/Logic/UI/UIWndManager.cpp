/*
 * Keeps the window table by name, builds a window from its layout when it is first asked for, and
 * works out the stack. Opening goes through the window's `show`, which calls back twice: first for
 * its z-order and touch priority, then, once it is on the layer, to hide what a full window
 * covers. Closing goes through `hide` and ends in `destroyWnd`, which uncovers what lay below and
 * lets go of windows that aren't retained. No list of open windows is kept: they are the children
 * of `wndLayer`, read anew for each question.
 */
#include "Logic/UI/UIWndManager.h"

#include "Engine/Base/Log.h"
#include "Engine/Base/LogWatch.h"
#include "Engine/Director/Director.h"
#include "Engine/Layout/LayoutReader.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/SharedObject.h"
#include "Foundation/Values.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>
#include <set>

namespace qelvo {

namespace {

// Places count from 1, so hierarchy 2 starts at z-order 201. Its place 101 would be 301, the first
// of hierarchy 3; up to 100 open windows in one hierarchy keep clear of the next.
constexpr int windowsPerHierarchy = 100;
// Negative, so that a higher window gets a lower number and is asked first: z-order 201 gives
// -2010 and 202 gives -2020, which leaves a gap of ten between neighbours.
constexpr int touchPriorityPerPlace = -10;
constexpr int mainScreenHierarchy = 2;

int zOrderAt(int hierarchy, int position) {
    return hierarchy * windowsPerHierarchy + position;
}

// Takes the name with or without its ending: "cell" and "cell.ccbi" both give
// "client/ui/ctrl/cell.ccbi".
std::string cellFullPath(const std::string& name) {
    return "client/ui/ctrl/" + name + (name.ends_with(".ccbi") ? "" : ".ccbi");
}

/// Pictures that many windows share stay loaded.
std::vector<engine::Ref<engine::Counted>> preCacheTextures() {
    std::vector<engine::Ref<engine::Counted>> textures;
    TabFile table;
    if (!table.open("client/settings/ui/texture_cache.txt")) {
        LOG_LINE(ERROR, LogPlace("UIWndManager", 67, "preCacheTextures"), "load texture cache file failed");
        return textures;
    }
    const int column = table.getColumnIndex("texture_path");
    table.forEach([&](const TabRow& row) {
        // Without the column each path is empty, and an empty path loads nothing.
        const std::string path = column < 0 ? "" : row.getString(column, "");
        if (engine::Texture* texture = path.empty() ? nullptr : engine::Textures::instance().load(path))
            textures.push_back(texture);
    });
    return textures;
}

} // namespace

UIWndManager::UIWndManager(UISystem& system)
    : system(system), uiRootNode(make_shared_ccobject_with_init<engine::Node>()),
      wndLayer(make_shared_ccobject_with_init<engine::Node>()) {
    uiRootNode->addChild(wndLayer.get());
}

UIWndManager::~UIWndManager() {
    wndLayer->removeAllChildren(); // open windows hold the layer, as it holds them
    uiRootNode->removeFromParent();
}

bool UIWndManager::init() {
    subscriptions.listen(client().sceneManager.sceneExited, [this](Scene&) { closeAllWnds(); });
    keptTextures = preCacheTextures();
    registerWndLoader(loaderLibrary);
    return loadWindowConfig();
}

bool UIWndManager::loadWindowConfig() {
    TabFile table;
    if (!table.open("client/settings/ui/windows.txt")) {
        LOG_LINE(ERROR, LogPlace("UIWndManager", 173, "loadWindowConfig"), "load windows file failed");
        return false;
    }

    static const auto fields = RowFields<WndInfo>()
                                   .col("wndname", &WndInfo::name)
                                   .col("market_type", &WndInfo::market)
                                   .col("z_order", &WndInfo::hierarchy)
                                   .col("path", &WndInfo::path)
                                   .col("open_sound", &WndInfo::openSound)
                                   .col("close_sound", &WndInfo::closeSound)
                                   .col("full_window", &WndInfo::isFull)
                                   .col("need_retain", &WndInfo::retain);
    read_rows(table, fields, [this](const WndInfo& row) { pareseWindowConfig(row); });
    return true;
}

void UIWndManager::pareseWindowConfig(const WndInfo& row) {
    const bool ours = row.market == 0 || row.market == 1;
    // A later row of the same name replaces the earlier one whole, its `wnd` included. So the
    // table has to be read before the first window is built.
    if (ours && !row.name.empty())
        windows.insert_or_assign(row.name, row);
}

UIWndBase* UIWndManager::openWnd(const std::string& name, std::vector<long long> args) {
    UIWndBase* wnd = getAndCreateWnd(name);
    if (wnd)
        wnd->show(std::move(args));
    return wnd;
}

UIWndBase* UIWndManager::getWnd(const std::string& name) const {
    const auto* found = find_in(windows, name);
    return found ? found->wnd.get() : nullptr;
}

// Unlike `getWnd`, this builds what isn't there yet and notes a name that the table lacks.
UIWndBase* UIWndManager::getAndCreateWnd(const std::string& name) {
    if (WndInfo* info = find_in(windows, name))
        return info->wnd ? info->wnd.get() : createWindow(*info);
    engine::note_missing("window", name);
    return nullptr;
}

UIWndBase* UIWndManager::createWindow(WndInfo& info) {
    engine::log("create window %s", info.name.c_str());
    if (info.path.empty())
        return nullptr;

    const engine::Size screen = engine::Director::instance().getWinSize();
    // A layout whose root isn't a UIWndBase counts as unreadable. The row then stays without a
    // window, and the next request reads the file again.
    auto* wnd = dynamic_cast<UIWndBase*>(engine::LayoutReader(loaderLibrary).read(info.path, screen));
    if (!wnd)
        return nullptr;

    // Set before the created event goes out: a listener that asks for this name gets this window
    // and doesn't build a second one.
    info.wnd = wnd;
    wnd->setWndParent(wndLayer);
    wnd->setHierarchy(info.hierarchy);
    wnd->setOpenSound(info.openSound);
    wnd->setCloseSound(info.closeSound);
    wnd->setIsFullWnd(info.isFull);
    wnd->setWndName(info.name);

    wnd->showBeginHandler = [this, wnd] { showWndBegin(*wnd); };
    wnd->showFinishedHandler = [this, wnd] { showWndFinish(*wnd); };
    // The reference to `info` stays good because a std::map doesn't move its entries and no row is
    // erased.
    wnd->hideFinishedHandler = [this, &info, wnd] {
        // Else it is one that was dropped earlier and has a successor by now.
        if (info.wnd == wnd)
            destroyWnd(info);
    };
    system.wndCreatedEvent(wnd);
    return wnd;
}

/// It goes on top of its hierarchy.
void UIWndManager::showWndBegin(UIWndBase& wnd) {
    place(wnd, adjustUIZorderAndTouchPriority(wnd) + 1);
}

void UIWndManager::showWndFinish(UIWndBase& wnd) {
    if (!wnd.getIsFullWnd())
        return;
    // The order matters: the second call goes by the visibility that the first one sets, and the
    // event passes on its result.
    refreshUIDraw(wnd.getZOrder());
    refreshVisibleFullWndState();
    system.fullWndShownEvent(fullWndVisible);
}

void UIWndManager::destroyWnd(WndInfo& info) {
    // Holds the window while listeners run, since they may change the row.
    const engine::Ref<UIWndBase> wnd = info.wnd;
    if (info.isFull) {
        // The window has left the layer but still knows its z-order, so the search for the next
        // cover starts just below: 300 for one that closed at 301.
        refreshUIDraw(wnd->getZOrder() - 1);
        refreshVisibleFullWndState();
        system.fullWndClosedEvent(fullWndVisible);
    }
    // A listener may have opened it again.
    if (info.retain || wnd->getParent())
        return;

    engine::log("destroy window %s", info.name.c_str());
    // It may be closing itself, and its button is still at work.
    wnd->retain();
    // Gives the extra hold back at the end of the frame. Without the pair, clearing `info.wnd`
    // could delete the window inside its own handler.
    wnd->autorelease();
    info.wnd = nullptr;
}

void UIWndManager::closeWnd(const std::string& name) {
    if (UIWndBase* wnd = getWnd(name))
        wnd->hide();
}

void UIWndManager::closeSameHierarchy(int hierarchy) {
    // Each name is closed once at most. Otherwise two windows that open each other on closing
    // would keep the loop going for ever.
    std::set<std::string> closed;
    const auto next = [&]() -> engine::Ref<UIWndBase> {
        for (const auto& wnd : openWindows())
            if (wnd->getHierarchy() == hierarchy && closed.insert(wnd->getWndName()).second)
                return wnd;
        return nullptr;
    };
    // Looked up anew each time: closing one may open or close others.
    while (const auto wnd = next())
        wnd->hide();
}

void UIWndManager::closeAllWnds() {
    // Closing may empty a row's `wnd` but never removes the row, so the loop stays valid whatever
    // the windows do as they close.
    for (auto& [name, info] : windows)
        closeWnd(name);
}

std::vector<engine::Ref<UIWndBase>> UIWndManager::openWindows() const {
    // The children follow their z-order only after sorting, and the callers rely on lowest first.
    // The references returned keep a window alive while a caller closes it.
    wndLayer->sortAllChildren();
    std::vector<engine::Ref<UIWndBase>> open;
    for (engine::Node* child : wndLayer->getChildren())
        if (auto* wnd = dynamic_cast<UIWndBase*>(child))
            open.push_back(wnd);
    return open;
}

// With 101, 102 and 103 open in hierarchy 1, showing the first again moves the others to 101 and
// 102 and returns 2; `showWndBegin` then puts the first at 103. The window itself is skipped
// because it is still on the layer when it is shown again.
int UIWndManager::adjustUIZorderAndTouchPriority(UIWndBase& wnd) {
    int position = 0;
    for (const auto& other : openWindows()) {
        if (other == &wnd || other->getHierarchy() != wnd.getHierarchy())
            continue;
        // Placing levels the priorities inside a window. One that stays where it is keeps its own.
        if (other->getZOrder() != zOrderAt(wnd.getHierarchy(), ++position))
            place(*other, position);
    }
    return position;
}

void UIWndManager::place(UIWndBase& wnd, int position) {
    const int zOrder = zOrderAt(wnd.getHierarchy(), position);
    wnd.setZOrder(zOrder);
    wnd.setWndTouchPriority(zOrder * touchPriorityPerPlace);
    system.wndZOrderEvent(&wnd);
}

void UIWndManager::refreshUIDraw(int top) {
    const auto open = openWindows();
    const auto cover = std::find_if(open.rbegin(), open.rend(),
        [top](const auto& wnd) { return wnd->getIsFullWnd() && wnd->getZOrder() <= top; });
    // `base()` points one past the window found, so `prev` gives the cover itself. With 101, a
    // full 201, and 301 open and `top` at 301, the first is hidden and the other two are visible.
    // Without a cover all are.
    const auto firstVisible = cover == open.rend() ? open.begin() : std::prev(cover.base());
    for (auto wnd = open.begin(); wnd != open.end(); ++wnd)
        (*wnd)->setVisible(wnd >= firstVisible);
}

void UIWndManager::refreshVisibleFullWndState() {
    const auto open = openWindows();
    fullWndVisible = std::any_of(open.begin(), open.end(), [](const auto& wnd) {
        return wnd->getIsFullWnd() && wnd->getHierarchy() > mainScreenHierarchy && wnd->isVisible();
    });
}

bool UIWndManager::isOnTop(const std::string& name) const {
    const auto open = openWindows();
    return !open.empty() && open.back()->getWndName() == name;
}

bool UIWndManager::isMainScreenFree() const {
    return std::ranges::none_of(
        openWindows(), [](const auto& wnd) { return wnd->getHierarchy() > mainScreenHierarchy; });
}

bool UIWndManager::isCovered(const engine::Node& part, engine::Point place) const {
    const auto open = openWindows();
    // Goes from the top down and stops at the first window that either holds the part or shields
    // the place. If that one holds the part, nothing above took the touch; if no window fits, the
    // part isn't covered. For a part outside all windows, any shielding window covers it.
    const auto first = std::find_if(open.rbegin(), open.rend(),
        [&](const auto& wnd) { return part.hangsUnder(wnd.get()) || wnd->isShielding(place); });
    return first != open.rend() && !part.hangsUnder(first->get());
}

engine::Node* UIWndManager::createFromLayoutCache(const std::string& name) {
    const engine::Size screen = engine::Director::instance().getWinSize();
    return engine::LayoutReader(loaderLibrary).read(cellFullPath(name), screen);
}

} // namespace qelvo
