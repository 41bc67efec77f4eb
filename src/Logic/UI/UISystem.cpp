/*
 * Gives the rest of the program one entry to windows, toasts and tips, and passes most calls on to
 * the window manager. init builds the parts and links them by events, and removeAll takes them
 * down. Outside that span most calls do nothing or return null or false.
 */
#include "Logic/UI/UISystem.h"

#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Tips/UITipsManager.h"
#include "Logic/UI/Tips/UIToast.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/UIWndManager.h"
#include "Logic/UI/Wnd/UIMsgBox.h"
#include "Logic/UI/Wnd/UITips.h"

namespace qelvo {

UISystem::UISystem() = default;
UISystem::~UISystem() = default;

void UISystem::init() {
    // Makes a second init start afresh, without listeners left over from the first.
    removeAll();
    manager = std::make_unique<UIWndManager>(*this);
    toast = std::make_unique<UIToast>(*manager->getUIRootNode());
    tips = std::make_unique<UITipsManager>();
    // The result may be ignored: without its table the list is empty and no control gets a
    // listener.
    tips->init();
    subscriptions.listen(client().sceneManager.sceneEntered, [this](Scene&) { toast->reset(); });
    subscriptions.listen(wndCreatedEvent, [this](engine::Node* wnd) {
        // The cast is unchecked, so the event may only carry windows derived from UIWndBase.
        tips->registerClickListener(static_cast<UIWndBase*>(wnd)->getWndName());
    });
    // Comes last, so that the toasts, tips and both listeners are ready for whatever it sets off.
    manager->init();
}

void UISystem::removeAll() {
    // The listeners use toast and tips, so they go first.
    subscriptions.clear();
    toast = nullptr;
    manager = nullptr;
    tips = nullptr;
}

engine::Node* UISystem::getUIRootNode() const {
    return isOn() ? manager->getUIRootNode() : nullptr;
}

UIWndBase* UISystem::openWnd(const std::string& name, std::vector<long long> args) {
    return isOn() ? manager->openWnd(name, std::move(args)) : nullptr;
}

UIWndBase* UISystem::getWnd(const std::string& name) {
    return isOn() ? manager->getAndCreateWnd(name) : nullptr;
}

void UISystem::closeWnd(const std::string& name) {
    if (isOn())
        manager->closeWnd(name);
}

void UISystem::closeSameHierarchy(int hierarchy) {
    if (isOn())
        manager->closeSameHierarchy(hierarchy);
}

void UISystem::closeAllWnds() {
    if (isOn())
        manager->closeAllWnds();
}

bool UISystem::isWndOpening(const std::string& name) const {
    const UIWndBase* wnd = isOn() ? manager->getWnd(name) : nullptr;
    // A window can exist without being open; it counts as open only while it has a parent.
    return wnd && wnd->getParent();
}

bool UISystem::isWndCreated(const std::string& name) const {
    return isOn() && manager->getWnd(name);
}

engine::Node* UISystem::createFromLayoutCache(const std::string& name) {
    return manager ? manager->createFromLayoutCache(name) : nullptr;
}

bool UISystem::isOnTop(const std::string& name) const {
    return isOn() && manager->isOnTop(name);
}

bool UISystem::isMainScreenFree() const {
    // Without a UI nothing can cover the main screen, so the answer here is true.
    return !isOn() || manager->isMainScreenFree();
}

bool UISystem::isCovered(const engine::Node& part, engine::Point place) const {
    return isOn() && manager->isCovered(part, place);
}

void UISystem::MsgBox(const std::string& title, const std::string& text, std::function<void(int)> onClick,
    const std::vector<std::string>& buttons) {
    // If no such box opens, nothing is asked and onClick is dropped without a call.
    if (auto* box = dynamic_cast<UIMsgBox*>(openWnd("msg_box")))
        box->ask(title, text, std::move(onClick), buttons);
}

void UISystem::showToast(const std::string& text) {
    if (toast)
        toast->showToast(text);
}

void UISystem::showTips(const char* title, const char* summary, const char* detail) {
    // A std::string must not be built from null, so null becomes an empty text.
    const auto text = [](const char* given) { return std::string(given ? given : ""); };
    if (auto* popup = dynamic_cast<UITips*>(openWnd("tips")))
        popup->showTips(text(title), text(summary), text(detail));
}

void UISystem::hideTips() {
    if (auto* popup = dynamic_cast<UITips*>(getWnd("tips")))
        popup->hideTips();
}

engine::LoaderLibrary& UISystem::getLoaderLibrary() const {
    // Needs the manager, so it may be called only between init and removeAll.
    return manager->getLoaderLibrary();
}

engine::Node* UISystem::getNodeByTaglist(const std::string& window, const std::vector<int>& tags) {
    return recursiveChildByTags(getWnd(window), tags);
}

} // namespace qelvo
