#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Layout/LoaderLibrary.h"
#include "Foundation/Subscriptions.h"
#include "Logic/UI/UIWndBase.h"

#include <map>
#include <string>
#include <vector>

namespace qelvo {

class UISystem;

/// Builds windows from their layout files, stacks the open ones and hides those that a full window covers.
/// UISystem is its front.
///
/// Windows of a higher hierarchy lie above those of a lower one. Within a hierarchy the window shown last is
/// on top. Touches go the same way.
class UIWndManager {
public:
    explicit UIWndManager(UISystem& system);
    ~UIWndManager();

    /// False, and no windows, without the window table.
    bool init();
    engine::Node* getUIRootNode() const { return uiRootNode.get(); }
    engine::LoaderLibrary& getLoaderLibrary() { return loaderLibrary; }

    UIWndBase* openWnd(const std::string& name, std::vector<long long> args);
    UIWndBase* getAndCreateWnd(const std::string& name);
    /// Null while there is none.
    UIWndBase* getWnd(const std::string& name) const;
    void closeWnd(const std::string& name);
    void closeSameHierarchy(int hierarchy);
    void closeAllWnds();
    bool isOnTop(const std::string& name) const;
    bool isMainScreenFree() const;
    bool isCovered(const engine::Node& part, engine::Point place) const;

    /// A new cell or control, from its layout in "client/ui/ctrl/".
    engine::Node* createFromLayoutCache(const std::string& name);

private:
    /// A row of the window table, and its window while there is one.
    struct WndInfo {
        std::string name;
        int market = 0;
        int hierarchy = 0;
        std::string path;
        int openSound = -1;
        int closeSound = -1;
        bool isFull = false;
        int retain = 0; // not 0: the window lives on when it is closed
        engine::Ref<UIWndBase> wnd;
    };

    bool loadWindowConfig();
    /// Keeps a row of the window table, unless it is meant for another market.
    void pareseWindowConfig(const WndInfo& row);
    UIWndBase* createWindow(WndInfo& info);
    void showWndBegin(UIWndBase& wnd);
    void showWndFinish(UIWndBase& wnd);
    void destroyWnd(WndInfo& info);
    /// The open ones, the lowest first.
    std::vector<engine::Ref<UIWndBase>> openWindows() const;
    /// Closes up the other open windows of its hierarchy, and tells how many they are.
    int adjustUIZorderAndTouchPriority(UIWndBase& wnd);
    void place(UIWndBase& wnd, int position);
    /// Hides what lies below the highest full window, looking no higher than `top`.
    void refreshUIDraw(int top);
    void refreshVisibleFullWndState();

    UISystem& system;
    std::shared_ptr<engine::Node> uiRootNode;
    std::shared_ptr<engine::Node> wndLayer; // holds the open windows
    engine::LoaderLibrary loaderLibrary;
    std::map<std::string, WndInfo> windows; // by name; their windows refer to them
    std::vector<engine::Ref<engine::Counted>> keptTextures;
    bool fullWndVisible = false; // a full window above the main screen can be seen
    Subscriptions subscriptions;
};

} // namespace qelvo
