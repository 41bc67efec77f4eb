/*
 * Keeps a set of pending hint types and makes the marks in the windows agree with it.
 * onRefreshHint asks the condition of a type and closeHint just drops the type; both end in
 * setPending, which redraws the windows that exist. A window created later gets its marks through
 * the event that init listens to. The pending set is thus the only lasting state, and marks can be
 * built again from it at any time.
 */
#include "Logic/Managers/HintManager.h"

#include "Engine/Drawing/Sprite.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Log.h"
#include "Foundation/Values.h"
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

// Four such pets give no hint, the fifth does.
constexpr int enoughCoinPets = 5;

// The test is a plain function pointer, so the lambdas in the table can't capture anything and
// reach the game through client().
struct Condition {
    int type;
    bool (*isWorthwhile)();
};
/// Whether there is something to point at. Hints of other types are only ever closed.
constexpr Condition conditions[] = {
    {HintManager::skillPoints, [] { return client().player.getCharacter().skillPoints > 0; }},
    {HintManager::carnivalAward, [] { return client().getCarnivalManager()->isEnterHaveAward(0); }},
    {HintManager::petEvolve, [] { return !npc_util::no_evolve_pet(); }},
    {HintManager::petFoster, [] { return !npc_util::no_foster_pet(); }},
    {HintManager::newMessage, [] { return client().messageManager.hasNewMsg(); }},
    {HintManager::freeLottery, [] { return client().getVipManager()->hasFreeLottery(); }},
    {HintManager::petUpgrade, [] { return npc_util::enough_exp_to_upgrade(); }},
    {HintManager::coinPets, [] { return npc_util::coin_pets_num() >= enoughCoinPets; }},
    {HintManager::nearbySearch, [] { return !client().nearbyPlayerManager.isSearchAll(); }},
    {HintManager::designation, [] { return client().designationManager.isNeedToHintTip(); }},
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
    // Stays in place even when the table then fails to load: refreshHintState finds no buttons and
    // leaves the windows alone.
    registerEventListener();
    return loadAllHints();
}

void HintManager::registerEventListener() {
    subscriptions.listen(client().uiSystem.wndCreatedEvent, [this](engine::Node* node) {
        // The event hands over a plain node, and one that isn't a UIWndBase has no window name to
        // compare.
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
    // A type can have buttons in several windows, so rows add up instead of replacing each other.
    // Their order counts: the first row's lock decides for the whole type in onRefreshHint.
    read_rows(table, fields, [this](HintInfo& button) { buttons[button.type].push_back(std::move(button)); });
    return true;
}

void HintManager::onRefreshHint(int type) {
    // A type needs both a row in the table and a condition. A list exists only once a row was put
    // into it, so front() is there to read. While the function is locked, the type stays pending
    // or not, as it was.
    const auto* marked = find_in(buttons, type);
    const Condition* condition = find_by(conditions, type, &Condition::type);
    // The first button stands for all of its type.
    if (marked && condition && !client().functionManager.isFunctionLocked(marked->front().lockFunction))
        setPending(type, condition->isWorthwhile());
}

// Goes through the buttons twice: first the types that aren't pending, which take marks away, then
// the pending ones, which put them on. Say types 2 and 3 share a mark and only 2 is pending: a
// single pass would add it for 2 and remove it again for 3.
void HintManager::refreshHintState(UIWndBase* window) {
    // Hints may share a mark, which stays while one of them is pending.
    for (const bool isPending : {false, true})
        for (const auto& [type, marked] : buttons)
            for (const HintInfo& button : marked)
                if (button.window == window->getWndName() && pending.contains(type) == isPending)
                    showHintOnWnd(*window, button);
}

// The set changes before any window is redrawn, since showHintOnWnd reads it to choose between
// adding and removing.
void HintManager::setPending(int type, bool isPending) {
    if (isPending)
        pending.insert(type);
    else
        pending.erase(type);

    const auto* found = find_in(buttons, type);
    if (!found)
        return;
    UISystem& windows = client().uiSystem;
    // Each window is redrawn for all its hints and not just this type, so that a mark shared with
    // another pending hint survives.
    for (const HintInfo& button : *found) {
        if (windows.isWndCreated(button.window))
            refreshHintState(windows.getWnd(button.window));
    }
}

void HintManager::showHintOnWnd(UIWndBase& window, const HintInfo& button) const {
    engine::Node* target = recursiveChildByTags(&window, button.childTags);
    // Marks are looked for under the button's child with tag 0. If the path of tags leads nowhere
    // or that child is absent, the row is passed over.
    engine::Node* holder = target ? target->getChildByTag(0) : nullptr;
    if (!holder)
        return;
    if (!pending.contains(button.type))
        return holder->removeChildByTag(button.markTag);

    // Taking a mark away works on any node, but putting one on needs a button control. The last
    // test keeps repeated redraws from stacking a second mark on the first.
    auto* control = dynamic_cast<UIControlButton*>(target);
    engine::SpriteFrame* picture = client().imagePathConfig.getSprFrame("SPR_HINT");
    if (!control || !picture || holder->getChildByTag(button.markTag))
        return;
    auto* sign = engine::create<HintMark>(picture);
    // The tag is how later calls find this mark again, to remove it or to see that it is there.
    sign->setTag(button.markTag);
    control->attachNode(sign, button.vertical, button.horizontal, button.offset);
}

} // namespace qelvo
