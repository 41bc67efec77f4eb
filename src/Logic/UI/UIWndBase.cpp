/*
 * Leads a window from loading through showing and hiding, as a fixed course of hooks, with a sound
 * on opening and on closing. The window manager takes part through three handlers, which the base
 * versions of `onShowBegin`, `onShowFinished` and `onHideFinished` call; an override that leaves
 * out the base call cuts the manager off. Showing an open window takes it out of its parent and
 * adds it again, so it leaves and enters the stage once more.
 */
#include "Logic/UI/UIWndBase.h"

#include "Engine/Director/Director.h"
#include "Engine/Input/Touch.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Foundation/Calls.h"
#include "Foundation/Device/Device.h"
#include "Foundation/Log.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

constexpr int silent = -1;

void play(int sound) {
    if (sound != silent)
        client().playSound(sound, false);
}

} // namespace

UIWndBase::~UIWndBase() = default;

void UIWndBase::show(std::vector<long long> args) {
    setWndArgs(std::move(args));
    beginShow();
}

void UIWndBase::beginShow() {
    if (!check(wndParent || getParent(), {"UIWndBase", 75, "beginShow"}))
        return;

    // Leaving the parent gives up the parent's hold on the window, and a hook may close it; this
    // one lasts until the last step is done.
    const engine::KeepAlive self(this);
    onShowBegin();
    client().uiSystem.wndShowBeginEvent(this);
    if (wndParent) {
        removeFromParent(false);
        wndParent->addChild(this);
    }
    setVisible(true);
    adjustPos();
    playOpenSound();
    onShow();
    onShowFinished();
}

void UIWndBase::hide() {
    const engine::KeepAlive self(this);
    // A window that hangs under another node than `wndParent` stays in the tree and only becomes
    // invisible.
    if (wndParent && getParent() == wndParent.get())
        removeFromParent(true);
    setVisible(false);
    playCloseSound();
    onHide();
    onHideFinished();
}

/// Windows as large as the screen are laid out for the widest one; smaller ones stand where the file says.
void UIWndBase::adjustPos() {
    const engine::Size screen = engine::Director::instance().getWinSize();
    const engine::Size size = getContentSize();
    // Either side being large enough centres both. A layout 1136 wide on a screen 960 wide gets x
    // = (960 - 1136) / 2 = -88, so it loses 88 at each edge.
    if (size.width >= screen.width || size.height >= screen.height)
        setPosition((screen.width - size.width) / 2, (screen.height - size.height) / 2);
}

void UIWndBase::playOpenSound() const {
    play(openSound);
}
void UIWndBase::playCloseSound() const {
    play(closeSound);
}

void UIWndBase::onShowBegin() {
    call_copy(showBeginHandler);
}
void UIWndBase::onShowFinished() {
    call_copy(showFinishedHandler);
}
void UIWndBase::onHideFinished() {
    call_copy(hideFinishedHandler);
}

void UIWndBase::afterEachReturn(std::function<void()> ask) {
    registerListenEvent(Device::getCurrentDevice()->onEnterForeground,
        [ask = alive.only(std::move(ask))] { client().getPlayerManager()->afterSync(ask); });
}

void UIWndBase::setWndParent(std::shared_ptr<engine::Node> parent) {
    // Open means hanging under `wndParent`, or under anything at all while no `wndParent` is set.
    const bool open = getParent() && (!wndParent || getParent() == wndParent.get());
    if (check(!open, {"UIWndBase", 307, "setWndParent"}))
        wndParent = std::move(parent);
}

void UIWndBase::setTouchShield(bool on) {
    touchShield = on;
    refreshTouch();
}

void UIWndBase::registerWithTouchDispatcher() {
    engine::Director::instance().touches().add(this, getTouchPriority(), touchShield);
}

bool UIWndBase::isTouchInside(const engine::Touch& touch) const {
    return covers(touch.getLocation());
}

bool UIWndBase::isShielding(engine::Point place) const {
    return touchShield && isTouchEnabled() && covers(place) && isWithinReach(place);
}

engine::Rect UIWndBase::getViewRect() const {
    return world_rect(this);
}

bool UIWndBase::onTouchBegan(engine::Touch& touch) {
    return isTouchInside(touch) && isWithinReach(touch.getLocation());
}

void UIWndBase::onNodeLoaded(engine::Node* node, engine::NodeLoader*) {
    // Calls for other nodes are passed over, and `loaded` lets `onLoaded` run once only, so
    // listeners registered there aren't doubled.
    if (node != this || loaded)
        return;
    loaded = true;
    setTouchMode(TouchMode::oneByOne);
    setTouchEnabled(true);
    onLoaded();
}

void UIWndBase::visit() {
    if (isClipBound())
        visitClipped();
    else
        Layer::visit();
}

} // namespace qelvo
