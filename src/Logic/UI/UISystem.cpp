#include "Logic/UI/UISystem.h"

#include "Logic/Client.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Tips/UIToast.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/UIWndManager.h"
#include "Logic/UI/Wnd/UIMsgBox.h"

namespace qelvo {

UISystem::UISystem() = default;
UISystem::~UISystem() = default;

void UISystem::init() {
    removeAll();
    manager = std::make_unique<UIWndManager>(*this);
    toast = std::make_unique<UIToast>(*manager->getUIRootNode());
    subscriptions.listen(
        Client::getSingleton().sceneManager.sceneEntered, [this](Scene&) { toast->reset(); });
    manager->init();
}

void UISystem::removeAll() {
    subscriptions.clear();
    toast = nullptr;
    manager = nullptr;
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
    return wnd && wnd->getParent();
}

bool UISystem::isWndCreated(const std::string& name) const {
    return isOn() && manager->getWnd(name);
}

engine::Node* UISystem::createFromLayoutCache(const std::string& name) {
    return manager ? manager->createFromLayoutCache(name) : nullptr;
}

void UISystem::MsgBox(const std::string& title, const std::string& text, std::function<void(int)> onClick,
    const std::vector<std::string>& buttons) {
    if (auto* box = dynamic_cast<UIMsgBox*>(openWnd("msg_box")))
        box->ask(title, text, std::move(onClick), buttons);
}

void UISystem::showToast(const std::string& text) {
    if (toast)
        toast->showToast(text);
}

engine::LoaderLibrary& UISystem::getLoaderLibrary() const {
    return manager->getLoaderLibrary();
}

engine::Node* UISystem::getNodeByTaglist(const std::string& window, const std::vector<int>& tags) {
    return child_by_tags(getWnd(window), tags);
}

} // namespace qelvo
