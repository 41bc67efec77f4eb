/*
 * Opens a window or starts an action for each menu button, and folds the two button groups
 * together. changeMenuState, on the round button, asks foldMenu for the opposite state and turns
 * the ornaments only if that was granted. refreshUI applies the remembered state again and
 * restarts the steady turning.
 */
#include "Logic/UI/Wnd/MainScreen/UIMainMenu.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Carnival/CarnivalEnter.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Managers/Pets/Lists/NpcGrowth.h"
#include "Logic/Managers/Pets/StrongMananger.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Menus/UIMenuGroup.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

// The selectors are the layout's and don't always match the window: onClickBtnTeam opens
// "pet_detail_sale", while onClickBtnPets opens "team".
constexpr struct {
    const char *selector, *window;
} windows[] = {
    {"onClickBtnSkill", "character_skill"},
    {"onClickBtnTeam", "pet_detail_sale"},
    {"onClickBtnPets", "team"},
    {"onClickBtnRank", "rank"},
    {"onClickBtnArena", "arena_enter"},
    {"onClickBtnAward", "pet_manual"},
    {"onClickBtnShop", "pet_market"},
    {"onClickBtnDesig", "designation"},
};

void open_pet_growth() {
    client().strongManager.openPetUpgradeEvent();
    npc_util::refreshCheckedExpPet();
}

void open_daily_events() {
    if (CarnivalEnter* events = client().getCarnivalManager()->getCarnivalEnterInstance())
        events->openEnter(0, 0);
}

} // namespace

UIMainMenu::UIMainMenu() {
    bind("menuGroupHorizontal", menuGroupHorizontal);
    bind("menuGroupVertical", menuGroupVertical);
    bind("sprMenu1", sprMenu1);
    bind("sprMenu2", sprMenu2);
    bindOptional("sprMenu0", sprMenu0);
    bindOptional("sprMenu3", sprMenu3);
    bind("dragonContainer", dragonContainer);
    for (const auto& [selector, window] : windows)
        on(selector, [window = window] { client().uiSystem.openWnd(window); });
    on("onClickBtnStrengthen", open_pet_growth);
    on("onClickBtnDaily", open_daily_events);
    on("onClickBtnMenu", &UIMainMenu::changeMenuState);
}

void UIMainMenu::onLoaded() {
    setWndName("main_menu");
    setTouchEnabled(false);
}

void UIMainMenu::refreshUI() {
    // Passes the current state, so the groups are put back into it rather than toggled.
    foldMenu(folded);
    rotateMenu();
}

void UIMainMenu::rotateMenu() {
    // Five degrees every 0.2 seconds, so a full turn takes 14.4 seconds.
    run_endless(sprMenu2, engine::rotate_by(0.2f, -5));
    sprMenu1->setRotation(0);
}

bool UIMainMenu::foldMenu(bool fold) {
    UIMenuGroup* const groups[] = {menuGroupHorizontal, menuGroupVertical};
    // Both groups are asked before either moves; otherwise one could fold while the other refuses,
    // and folded would be true for only one of them.
    for (const UIMenuGroup* group : groups)
        if (group->isRunningAction())
            return false;
    for (UIMenuGroup* group : groups)
        fold ? group->foldMenu() : group->unfoldMenu();
    folded = fold;
    return true;
}

void UIMainMenu::changeMenuState() {
    if (!foldMenu(!folded))
        return;
    dragonContainer->runAction(engine::rotate_by(0.1f, -270));
    // rotate_by adds to the current angle, so starting from 0 makes every turn end at 90.
    sprMenu1->setRotation(0);
    sprMenu1->runAction(engine::rotate_by(0.2f, 90));
}

} // namespace qelvo
