/*
 * Shows two gifts of credit side by side, a free one that depends on having a conqueror and one
 * paid for with diamonds, and lets the player take them. updateCreditInfo() fills the window from
 * a looked-up state; the buttons then send a request through RankManager, and onGiftAnswered()
 * adjusts the window to the reply. Both replies use the same result codes, though with different
 * meanings. The two gifts are independent, so a refusal of one must not lock the button of the
 * other.
 */
#include "Logic/UI/Wnd/Ranks/UICreditGet.h"

#include "Core/Protocols/Messages/Ranks/Ranks.h"
#include "Core/Protocols/Post.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Touch.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Refusal.h"
#include "Logic/UI/Ctrl/Ranks/RankLooks.h"
#include "Logic/UI/Ctrl/Ranks/UIRankAvatar.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIDiamondHint.h"
#include "Logic/WorldBroadcast.h"

#include <utility>

namespace qelvo {

namespace {

using Gift = ResponseGetCreditGift;

constexpr engine::Color3 affordable{255, 186, 0}, tooDear{223, 0, 18};
constexpr int lastPlaceOfTheGoddess = 10;

// Each state that blocks a gift hands its own text to the button as the reason for the refusal.
void disable(UIControlButton* button, std::string reason) {
    enable_unless(button, refuse_with(std::move(reason)));
}

} // namespace

UICreditGet::UICreditGet() {
    bind("layerMain", layerMain);
    bind("nodeRankInfo", nodeRankInfo);
    bind("nodeCreditInfo", nodeCreditInfo);
    bind("nodeNoConqueror", nodeNoConqueror);
    bindOptional("nodeCreditInfoRight", nodeCreditInfoRight);
    bind("lblName", lblName);
    bind("lblRank", lblRank);
    bind("lblCreditGet", lblCreditGet);
    bind("lblCreditGetRight", lblCreditGetRight);
    bind("sprRankTitle", sprRankTitle);
    bind("sprGender", sprGender);
    bind("sprNoConqueror", sprNoConqueror);
    bind("avatar", avatar);
    bind("btnGet", btnGet);
    bind("btnGetFromGod", btnGetFromGod);
    on("onCreditGetBtnClicked", [this] { request(false); });
    on("onCreditGetFromGodBtnClicked", &UICreditGet::onCreditGetFromGodBtnClicked);
}

void UICreditGet::onLoaded() {
    avatar->setOnClickedListener([this] {
        // 0 stands for no conqueror, as set by showNoConqueror(), and there is nobody to look up
        // then.
        if (conquerorId != 0)
            client().nearbyPlayerManager.requestNearByPlayerDetail(conquerorId);
    });
    // Which of these belong on screen is known only once updateCreditInfo() has run.
    set_visible({nodeRankInfo, nodeCreditInfo, nodeNoConqueror}, false);

    diamondHint = engine::create<UIDiamondHint>();
    if (diamondHint)
        btnGetFromGod->attachNode(diamondHint, 1, 0, {0, 0});

    registerListenEvent(client().getWorldBroadcast()->onWorldMapPlayerFocused, [this] { hide(); });
    registerListenEvent(
        client().rankManager.getCreditGiftEvent, [this](const Gift& reply) { onGiftAnswered(reply); });
    // A reply was lost, and with it perhaps what has become of a gift.
    registerListenEvent(client().getPlayerManager()->onCaughtUp, [this] {
        if (isVisible())
            repeat_quietly([] { client().rankManager.requestLookCreditGift(); });
    });
}

void UICreditGet::onTouchEnded(engine::Touch& touch) {
    if (!layerMain->covers(touch.getLocation()))
        hide();
}

// What there is

void UICreditGet::updateCreditInfo(const ResponseLookCreditGift& reply) {
    // Here the codes describe the state of the free gift, and `available` means that it can still
    // be taken. The three known states go on to the paid gift; an unknown one leaves the window as
    // it was.
    switch (reply.get_ret()) {
    case Gift::available:
        showConqueror(reply);
        // Also lifts a refusal left by an earlier state.
        btnGet->setEnabled(true, nullptr);
        break;
    case Gift::taken:
        showConqueror(reply);
        disable(btnGet, text("CREDIT_HAVE_GETTED"));
        break;
    case Gift::noConqueror:
        showNoConqueror();
        break;
    default:
        return toast("UNKNOWN_ERROR", reply.get_ret());
    }
    showPaidGift(reply);
}

// Serves the reply to a taken gift as well, so it must read only what both replies carry. It
// leaves btnGet alone: whether the gift can still be had is for the caller to say.
void UICreditGet::showConqueror(const ResponseLookCreditGift& reply) {
    conquerorId = reply.get_conqueror().get_player_id();
    nodeRankInfo->setVisible(true);
    nodeCreditInfo->setVisible(true);
    nodeNoConqueror->setVisible(false);
    lblCreditGet->setString(std::to_string(reply.get_credit()));

    const ResponseNearbyCharacter conqueror = reply.get_conqueror().get_character();
    // Title and power rank together give the line to show, the title for the crest and the place
    // within the title for the avatar.
    const Standing standing(conqueror.get_title_id(), conqueror.get_power_rank());
    lblName->setString(as_typed(conqueror.get_player_name()));
    lblRank->setString(standing.line);
    load_title_crest(sprRankTitle, standing.title);
    load_gender_sign(sprGender, conqueror.get_gender());
    avatar->setAvatar(standing.rankInTitle, conqueror.get_avatar(), conqueror.get_gender(), standing.title);
    avatar->setSuperiorSubordinateRelationship(SuperiorSubordinateRelationship::superior);
}

// Resetting the id also makes a click on the avatar do nothing, so a conqueror shown before can't
// be opened any more.
void UICreditGet::showNoConqueror() {
    conquerorId = 0;
    disable(btnGet, text("CREDIT_NO_CONQUER"));
    nodeRankInfo->setVisible(false);
    nodeCreditInfo->setVisible(false);
    nodeNoConqueror->setVisible(true);

    // Place 10 still gets ICON_GOD, place 11 gets UNKNOWN_PEOPLE.
    const bool atTheTop = client().rankManager.getMyRankInfo().rank <= lastPlaceOfTheGoddess;
    load_picture_key(sprNoConqueror, atTheTop ? "ICON_GOD" : "UNKNOWN_PEOPLE");
}

void UICreditGet::showPaidGift(const ResponseLookCreditGift& reply) {
    btnGetFromGod->setEnabled(reply.get_left_bought_times() >= 1, [] { toast("CREDIT_HAVE_GETTED"); });
    lblCreditGetRight->setString(std::to_string(reply.get_god_credit()));
    // Kept even when there is no hint to show it, because the click on the paid button checks
    // against it.
    diamondCost = reply.get_god_diamond_cost();
    if (diamondHint) {
        diamondHint->setCostNumber(diamondCost);
        // Reflects the diamonds held at this moment; it isn't updated until the next look-up.
        diamondHint->setColor(has_diamonds(diamondCost) ? affordable : tooDear);
    }
}

// Taking it

void UICreditGet::request(bool paid) {
    // Has to be stored for onGiftAnswered(), which otherwise couldn't tell whose button a refusal
    // concerns.
    askedForPaid = paid;
    client().rankManager.requestGetCreditGift(paid);
}

void UICreditGet::onCreditGetFromGodBtnClicked() {
    // Spares a request that is bound to fail. The reply can still say tooFewDiamonds, and that is
    // handled there.
    if (has_diamonds(diamondCost))
        request(true);
    else
        toast("NOT_ENOUGH_DIAMOND");
}

void UICreditGet::onGiftAnswered(const ResponseGetCreditGift& reply) {
    // The field is optional, and a reply without it says nothing about the paid gift. With 0 left,
    // the button is locked whatever the result code is.
    if (reply.___exist("left_bought_times") && reply.get_left_bought_times() < 1)
        disable(btnGetFromGod, text("CREDIT_HAVE_GETTED"));

    switch (const int ret = reply.get_ret()) {
    // In this reply `available` means that the gift has been handed over.
    case Gift::available:
        toast("CREDIT_GET_SUCCESS");
        // Only the conqueror's gift names the conqueror.
        if (reply.___exist("conqueror")) {
            // The reply brings the conqueror's data along, so the panel is redrawn from it before
            // the button is locked.
            showConqueror(reply);
            disable(btnGet, text("CREDIT_HAVE_GETTED"));
        }
        break;
    case Gift::noConqueror:
        toast("CREDIT_NO_CONQUER");
        showNoConqueror();
        break;
    case Gift::taken:
        toast("CREDIT_CAN_NOT_GET");
        // Without this test, a refused purchase would lock the free gift too.
        if (!askedForPaid)
            disable(btnGet, text("CREDIT_HAVE_GETTED"));
        break;
    case Gift::tooFewDiamonds:
        toast("NOT_ENOUGH_DIAMOND");
        break;
    default:
        toast("UNKNOWN_ERROR", ret);
        // An unknown failure locks the free gift, with the code in the reason, until
        // updateCreditInfo() finds it available again. The paid button stays usable.
        if (!askedForPaid)
            disable(btnGet, text("UNKNOWN_ERROR", ret));
    }
}

} // namespace qelvo
