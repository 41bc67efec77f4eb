#include "Logic/Managers/HintManager.h"

#include "Engine/Drawing/Sprite.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Log.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Managers/Pets/Lists/NpcGrowth.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Managers/Social/MessageManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Guide/FunctionManager.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

namespace {

constexpr int enoughCoinPets = 5;

/// Whether there is something to point at, by hint type. The others are only ever closed.
constexpr bool (*isWorthwhile[])() = {
    [] { return client().player.getCharacter().skillPoints > 0; },
    [] { return client().getCarnivalManager()->isEnterHaveAward(0); },
    [] { return !npc_util::no_evolve_pet(); },
    [] { return !npc_util::no_foster_pet(); },
    nullptr,
    [] { return client().messageManager.hasNewMsg(); },
    [] { return client().getVipManager()->hasFreeLottery(); },
    [] { return npc_util::enough_exp_to_upgrade(); },
    [] { return npc_util::coin_pets_num() >= enoughCoinPets; },
    nullptr,
    [] { return !client().nearbyPlayerManager.isSearchAll(); },
    [] { return client().designationManager.isNeedToHintTip(); },
};

/// Pulses whenever it is on stage: a window that closes takes the actions from all its nodes.
class HintMark : public engine::Sprite {
public:
    void onEnter() override {
        Sprite::onEnter();
        pulse(this, 0.8f, 1, 0.8f);
    }
};

} // namespace

bool HintManager::init() {
    registerEventListener();
    return loadAllHints();
}

void HintManager::registerEventListener() {
    subscriptions.listen(client().uiSystem.wndCreatedEvent, [this](engine::Node* node) {
        if (auto* window = dynamic_cast<UIWndBase*>(node))
            refreshHintState(window);
    });
}

bool HintManager::loadAllHints() {
    TabFile table;
    if (!table.open("client/settings/hint/hint.txt")) {
        LOG_LINE(ERROR, LogPlace("HintManager", 79, "loadAllHints"), "load hint file failed");
        return false;
    }
    const auto fields = RowFields<HintInfo>()
                            .col("hint_type", &HintInfo::type)
                            .col("window_name", &HintInfo::window)
                            .col("child_tag", &HintInfo::childTags)
                            .col("lock_function_id", &HintInfo::lockFunction)
                            .col("vertical_alignment", &HintInfo::vertical)
                            .col("horizontal_alignment", &HintInfo::horizontal)
                            .col("hint_tag", &HintInfo::markTag)
                            .col("offset", &HintInfo::offset);
    read_rows(table, fields, [this](HintInfo& button) { buttons[button.type].push_back(std::move(button)); });
    return true;
}

void HintManager::onRefreshHint(int type) {
    const auto found = buttons.find(type);
    if (found == buttons.end() || type < 0 || type >= std::ssize(isWorthwhile) || !isWorthwhile[type])
        return;
    // The first button stands for all of its type.
    if (!client().functionManager.isFunctionLocked(found->second.front().lockFunction))
        setPending(type, isWorthwhile[type]());
}

void HintManager::refreshHintState(UIWndBase* window) {
    // Hints may share a mark, which stays while one of them is pending.
    for (const bool isPending : {false, true})
        for (const auto& [type, marked] : buttons)
            for (const HintInfo& button : marked)
                if (button.window == window->getWndName() && pending.contains(type) == isPending)
                    showHintOnWnd(*window, button);
}

void HintManager::setPending(int type, bool isPending) {
    if (isPending)
        pending.insert(type);
    else
        pending.erase(type);

    const auto found = buttons.find(type);
    if (found == buttons.end())
        return;
    UISystem& windows = client().uiSystem;
    for (const HintInfo& button : found->second) {
        if (windows.isWndCreated(button.window))
            refreshHintState(windows.getWnd(button.window));
    }
}

void HintManager::showHintOnWnd(UIWndBase& window, const HintInfo& button) const {
    engine::Node* target = recursiveChildByTags(&window, button.childTags);
    engine::Node* holder = target ? target->getChildByTag(0) : nullptr;
    if (!holder)
        return;
    if (!pending.contains(button.type))
        return holder->removeChildByTag(button.markTag);

    auto* control = dynamic_cast<UIControlButton*>(target);
    engine::SpriteFrame* picture = client().imagePathConfig.getSprFrame("SPR_HINT");
    if (!control || !picture || holder->getChildByTag(button.markTag))
        return;
    auto* sign = engine::create<HintMark>(picture);
    sign->setTag(button.markTag);
    control->attachNode(sign, button.vertical, button.horizontal, button.offset);
}

} // namespace qelvo
