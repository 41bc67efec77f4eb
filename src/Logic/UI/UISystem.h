#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Subscriptions.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace qelvo::engine {
class LoaderLibrary;
class Node;
struct Point;
} // namespace qelvo::engine

namespace qelvo {

class UITipsManager;
class UIToast;
class UIWndBase;
class UIWndManager;

/// The way to every window: `client().uiSystem.openWnd("pet_detail", {petId})`. Before `init`
/// there are no windows; asking for one then gives null, and the rest does nothing.
class UISystem : private virtual FinalClass<UISystem, true> {
public:
    UISystem();
    ~UISystem();

    /// Reads the window table. Windows are built when they are first asked for.
    void init();
    /// Drops all windows. They use managers as they go, so this comes first when the game ends.
    void removeAll();
    /// What windows, toasts and tips hang under.
    engine::Node* getUIRootNode() const;

    /// Shows the window with these arguments, also when it is open. Null for a name that isn't in the window
    /// table and for a layout file that can't be read.
    UIWndBase* openWnd(const std::string& name, std::vector<long long> args = {});
    UIWndBase* openLoginWnd() { return openWnd("login"); }
    /// Builds the window when there is none yet, without showing it. Null as for `openWnd`.
    UIWndBase* getWnd(const std::string& name);
    /// `getWnd` for those who know the window's class.
    template<class W> W* getWnd(const std::string& name) { return dynamic_cast<W*>(getWnd(name)); }
    void closeWnd(const std::string& name);
    void closeSameHierarchy(int hierarchy);
    void closeAllWnds();
    bool isWndOpening(const std::string& name) const;
    bool isWndCreated(const std::string& name) const;
    /// It is open, and no other window lies above it.
    bool isOnTop(const std::string& name) const;
    /// No window lies above the main screen with its menus and, on an island, the chapter.
    bool isMainScreenFree() const;
    /// A window above the one that this node belongs to takes the touches there.
    bool isCovered(const engine::Node& part, engine::Point place) const;

    /// A new cell or control from client/ui/ctrl. Null when there is no such layout file.
    engine::Node* createFromLayoutCache(const std::string& name);
    /// The classes that layout files may name.
    engine::LoaderLibrary& getLoaderLibrary() const;
    /// The window's child with the first tag, that one's child with the second, and so on; or null.
    engine::Node* getNodeByTaglist(const std::string& window, const std::vector<int>& tags);

    /// `onClick` gets the index of the pressed button's text. Without texts there are no buttons.
    void MsgBox(const std::string& title, const std::string& text, std::function<void(int button)> onClick,
        const std::vector<std::string>& buttons);
    /// The text as it stands, not a key.
    void showToast(const std::string& text);
    /// Null counts as empty, and an empty text takes no room.
    void showTips(const char* title, const char* summary, const char* detail);
    void hideTips();

    /// While false, no window opens or closes.
    static inline bool UI_SWITCH = true;

    /// A window has been built and not yet been shown.
    Event<engine::Node*> wndCreatedEvent;
    /// It has its place in the stack and isn't on the stage yet.
    Event<engine::Node*> wndShowBeginEvent;
    /// For each window that gets a new z-order.
    Event<engine::Node*> wndZOrderEvent;
    /// Whether a full window above the main screen can be seen now.
    Event<bool> fullWndShownEvent;
    Event<bool> fullWndClosedEvent;

private:
    bool isOn() const { return UI_SWITCH && manager; }

    // Null before `init`.
    std::unique_ptr<UIWndManager> manager;
    std::unique_ptr<UIToast> toast;
    std::unique_ptr<UITipsManager> tips;

    Subscriptions subscriptions;
};

} // namespace qelvo
