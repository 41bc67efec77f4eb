#pragma once

#include "Engine/Layout/LayoutOwner.h"
#include "Engine/Nodes/Node.h"
#include "Foundation/Alive.h"
#include "Foundation/Subscriptions.h"

#include <functional>
#include <string>
#include <vector>

// What most of them have as members, so that their headers needn't declare it.
namespace qelvo::engine {
class LabelTTF;
class NineSlice;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class UIControlButton;
class UILabelTTF;
class UIStyleLabelTTF;
class UITableView;

/// What windows, controls and cells share: members and handlers that their layout file fills by name, and
/// subscriptions that end with them.
///
///     UISign::UISign() {
///         bind("lblText", lblText);                 // engine::LabelTTF* lblText = nullptr;
///         bind("sprStar%d", sprStars);              // engine::Sprite* sprStars[6] = {}; from sprStar0 on
///         on("onClickBtnOK", &UISign::onClickBtnOK);
///     }
///
/// Bound nodes live as long as this object. Layouts come with updates and may be wrong: one that lacks a
/// needed member is refused like an unreadable one, and `onLoaded` doesn't run.
class UIBase : public engine::MemberAssigner,
               public engine::SelectorResolver,
               public engine::NodeLoaderListener {
public:
    /// Off makes a table cell deaf to taps.
    virtual void setTouchable(bool on) { touchable = on; }
    virtual bool isTouchable() const { return touchable; }
    /// On makes a window draw nothing outside its own box.
    virtual void setClipBound(bool on) { clipBound = on; }
    virtual bool isClipBound() const { return clipBound; }

    /// Runs once, when the layout file has been read and all members are there.
    virtual void onLoaded() {}

    /// Code that hands a part of its own to another control calls this itself; `target` is not looked at.
    bool onAssignMemberVariable(engine::Node* target, std::string_view name, engine::Node* node) override;
    std::string_view missingMember() const override;
    ControlHandler onResolveControlSelector(engine::Node* target, std::string_view name) override;

    /// The node that the layout file bound to this member; null for an unknown or empty one.
    engine::Node* getMember(std::string_view name) const;
    /// The members no node has come for, and the handlers no control has asked for.
    std::vector<std::string> unusedBindings() const;

protected:
    /// Where a member was bound, for the log.
    struct Place {
        explicit Place(const char* file = __builtin_FILE(), int line = __builtin_LINE())
            : file(file), line(line) {}
        const char* file;
        int line;
    };

    /// For the constructor: a member that the code uses untested. `T` is any class or interface that the node
    /// must have; a node of another class counts as none, with a line in the log.
    template<class T> void bind(std::string name, T*& member, Place place = Place()) {
        addMember(std::move(name), member, true, place);
    }
    /// A row of members whose names differ by a number: "%d" in the name.
    template<class T, size_t N>
    void bind(std::string_view name, T* (&row)[N], int first = 0, Place place = Place()) {
        for (size_t i = 0; i < N; ++i)
            addMember(numbered(name, first + static_cast<int>(i)), row[i], true, place);
    }
    /// A member that stays null when the file lacks it.
    template<class T> void bindOptional(std::string name, T*& member, Place place = Place()) {
        addMember(std::move(name), member, false, place);
    }
    template<class T, size_t N>
    void bindOptional(std::string_view name, T* (&row)[N], int first = 0, Place place = Place()) {
        for (size_t i = 0; i < N; ++i)
            addMember(numbered(name, first + static_cast<int>(i)), row[i], false, place);
    }

    /// For the constructor: the function that a control of the layout file calls.
    template<class W> void on(std::string selector, void (W::*handler)()) {
        addHandler(std::move(selector),
            [self = static_cast<W*>(this), handler](engine::Control*, unsigned) { (self->*handler)(); });
    }
    template<class W>
    void on(std::string selector, void (W::*handler)(engine::Control* sender, unsigned event)) {
        addHandler(std::move(selector), [self = static_cast<W*>(this), handler](engine::Control* sender,
                                            unsigned event) { (self->*handler)(sender, event); });
    }

    /// For what is said in a line: `on("onClickBtnClose", [this] { hide(); })`.
    void on(std::string selector, std::function<void()> handler) {
        addHandler(
            std::move(selector), [handler = std::move(handler)](engine::Control*, unsigned) { handler(); });
    }

    // These end with this object, not when it is hidden. Subscribe in `onLoaded`, not in `onShow`.

    template<class E, class F> void registerListenEvent(E& event, F listener) {
        registeredEvents.listen(event, std::move(listener));
    }
    /// Puts a function into a callback of another object.
    template<class Signature, class F> void registerListenFunc(std::function<Signature>& slot, F function) {
        registeredFuncs.install(slot, std::move(function));
    }
    /// Runs the function once, after a delay in FPS, Seconds or Minutes.
    template<class Delay> void registerTimeOutProc(Delay delay, std::function<void()> function) {
        timeoutHandles.after(delay, std::move(function));
    }
    // These end them earlier.
    void removeAllRegistedEvent() { registeredEvents.clear(); }
    void removeAllRegistedFunc() { registeredFuncs.clear(); }
    void removeAllTimeoutProc() { timeoutHandles.clear(); }

    /// For replies: `alive.only([this] { ... })` does nothing once this object has gone.
    Alive alive;

private:
    struct Member {
        std::string name;
        void* slot;
        bool (*assign)(void* slot, engine::Node* node);
        bool isNeeded;
        Place place;
        engine::Ref<engine::Node> node;
    };
    struct Handler {
        std::string selector;
        ControlHandler function;
        bool used;
    };

    template<class T> void addMember(std::string name, T*& member, bool isNeeded, Place place) {
        static_assert(
            requires { sizeof(T); }, "include the header of the member's class");
        const auto assign = [](void* slot, engine::Node* node) {
            return (*static_cast<T**>(slot) = dynamic_cast<T*>(node)) != nullptr;
        };
        members.push_back({std::move(name), &member, assign, isNeeded, place, nullptr});
    }
    static std::string numbered(std::string_view name, int number);
    void addHandler(std::string selector, ControlHandler function) {
        handlers.push_back({std::move(selector), std::move(function), false});
    }

    std::vector<Member> members;
    std::vector<Handler> handlers;
    Subscriptions registeredEvents, registeredFuncs, timeoutHandles;
    bool touchable = true;
    bool clipBound = false;
};

/// Gives one touch priority to every layer of a subtree: windows, controls, lists.
void set_ui_touch_priority(engine::Node* node, int priority);

} // namespace qelvo
