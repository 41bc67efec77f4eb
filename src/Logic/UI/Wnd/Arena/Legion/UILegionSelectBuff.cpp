/*
 * Offers the buffs for another fight against the enemy's leader, each at its price in diamonds.
 * The panel is filled on loading and again whenever the war's details or the player's diamonds
 * change, so that prices and colours follow what the player can pay. It hides itself once the
 * fight type is no longer "leader again".
 */
#include "Logic/UI/Wnd/Arena/Legion/UILegionSelectBuff.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Touch.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Managers/Missions/BuffTexts.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/UIDiamondButton.h"

namespace qelvo {

namespace {

constexpr engine::Color3 affordable = colors::cream, tooDear = colors::warningRed;

} // namespace

UILegionSelectBuff::UILegionSelectBuff() {
    bind("lblBuff%d", lblBuff);
    bind("btnFight%d", btnFight);
    bind("nodeContent", nodeContent);
}

void UILegionSelectBuff::onLoaded() {
    initBuffsAndButtons();

    LegionWarManager& war = client().legionWarManager;
    registerListenEvent(war.detailEvent, [this, &war] {
        if (war.getLegionFightType() == LEGION_FIGHT_LEADER_AGAIN)
            initBuffsAndButtons();
        else
            hide();
    });
    registerListenEvent(
        client().player.getDiamond().onValueChanged, [this](unsigned, unsigned) { initBuffsAndButtons(); });
}

void UILegionSelectBuff::initBuffsAndButtons() {
    const std::vector<BossCost> offers = client().legionWarManager.getLegionWarSelfInfo().get_boss_cost();
    // Labels and buttons are fixed in number, so a list of another length leaves the panel
    // untouched.
    if (offers.size() != offerCount)
        return;

    for (size_t i = 0; i < offerCount; ++i) {
        const LegionWarBuff buff = offers[i].get_buff();
        lblBuff[i]->setString(buff_text(buff.get_buff_type(), buff.get_value()));
        setOffer(*btnFight[i], offers[i]);
    }
}

void UILegionSelectBuff::setOffer(UIDiamondButton& button, const BossCost& offer) {
    const bool canPay = has_diamonds(offer.get_cost_diamond());

    button.setTitle(text("BTN_FIGHT"));
    button.setCost(offer.get_cost_diamond());
    button.setCostColor(canPay ? affordable : tooDear);
    // Takes the id by value: `offer` refers into a local list of initBuffsAndButtons, which is
    // gone by the time of a tap.
    button.setOnClicked([this, buffId = offer.get_buff_id()] {
        client().legionWarManager.requestLegionFight(buffId);
        hide(); // when the reply is lost, the fight may have been paid for
    });
    // When the diamonds don't suffice, the callback offers to buy some instead of fighting.
    button.setEnabled(canPay, [] { client().getVipManager()->askBuyGoods(GoodsType::diamond); });
}

bool UILegionSelectBuff::onTouchBegan(engine::Touch& touch) {
    // A touch on the panel isn't claimed, so its end doesn't reach onTouchEnded, which would close
    // the window.
    return UIWndBase::onTouchBegan(touch) && !nodeContent->covers(touch.getLocation());
}

} // namespace qelvo
