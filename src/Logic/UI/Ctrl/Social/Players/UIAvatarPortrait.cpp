/*
 * Keeps the display of the player's own character current by listening for changes. Events for the
 * level, the name and the VIP level each redraw just their own part, and the values are read anew
 * from the player's data, not taken from the event. A click on the portrait goes to the handler
 * that the owner has set.
 */
#include "Logic/UI/Ctrl/Social/Players/UIAvatarPortrait.h"

#include "Core/Npc/Npc.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"
#include "Logic/UI/Ctrl/Social/Players/HeroExp.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"

namespace qelvo {

namespace {

const std::shared_ptr<Npc>& hero() {
    return client().player.getCharacter().npc;
}

} // namespace

UIAvatarPortrait::UIAvatarPortrait() {
    bind("lblName", lblName);
    bind("portrait", portrait);
    bind("expBar", expBar);
    bind("lblLv", lblLv);
    bind("sprVip", sprVip);
    on("onRankClicked", &UIAvatarPortrait::onRankClicked);
}

void UIAvatarPortrait::onLoaded() {
    expBar->setLblValueVisible(false);
    // There may be no character at this point. The name and VIP listeners below don't depend on
    // one.
    if (hero())
        registerListenEvent(hero()->levelChangeEvent, [this](Npc&, int, int) { refreshLevel(); });
    registerListenEvent(client().player.onNameChanged, [this] { refreshName(); });
    registerListenEvent(client().getVipManager()->onVipLevelChanged, [this] { refreshVip(); });
    // Drawn once here, as the event tells only of later changes.
    refreshVip();
}

void UIAvatarPortrait::refreshAvatar() {
    portrait->setDataInfo(hero());
}

void UIAvatarPortrait::refreshName() {
    lblName->setString(as_typed(client().player.getPlayerName()));
}

void UIAvatarPortrait::refreshLevel() {
    // Needs a character, as the pointer is dereferenced without a test. The listener that leads
    // here is added only if there was one at loading.
    const Npc& npc = *hero();
    lblLv->setString(std::to_string(npc.getLevel()));
    show_hero_exp(*expBar, npc.getType().exp_model_id, npc.getType().star_level, npc.getLevel(), npc.getXP());
}

void UIAvatarPortrait::refreshVip() {
    sprVip->setVisible(client().getVipManager()->hasVipPrivilege());
}

void UIAvatarPortrait::onRankClicked() {
    call_copy(onClickPortrait);
}

} // namespace qelvo
