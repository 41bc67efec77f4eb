/*
 * Shows a message in a list row and gives its buttons the actions that fit its type.
 * setMessageBody stores the message and refreshes the buttons, which choose the action that a
 * later tap on the right button runs. The title is put together from a base text by type and the
 * age of the message. The size getters let a list work out the row height, which adjustposition
 * then applies.
 */
#include "Logic/UI/Ctrl/Social/Messages/UICellMsg.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Time/Times.h"
#include "Logic/Fight/StrategyVideoManager.h"
#include "Logic/Managers/Social/MessageManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Wnd/Social/Messages/UIChat.h"

#include <algorithm>

namespace qelvo {

namespace {

// In milliseconds, as are the ages compared with them.
constexpr long long minute = 60'000, hour = 60 * minute, day = 24 * hour;

// The first type that fits decides. Only a chat title carries a player's name, so it is cut before
// the age is added.
std::string base_title(const MessageBody& message) {
    if (message.isChat())
        return cut_utf8(message.relatedPlayerName + text("MSG_TITLE_CHAT_SUFFIX"), 31);
    if (message.isFollowNotice())
        return text("MSG_TITLE_FOLLOW");
    if (message.isAnnouncement())
        return text("MSG_TITLE_ANNOUNCE");
    return text(message.isConquestNotice() ? "MSG_TITLE_SYSTEM" : "MSG_TITLE_NONE");
}

// Each unit is rounded down, but never below one minute: 30 seconds give 1 minute, 90 minutes give
// 1 hour, 47 hours give yesterday and 49 hours give 2 days.
std::string age_text(long long age) {
    if (age < hour)
        return std::to_string(std::max(age / minute, 1LL)) + text("MSG_TIPS_MINUTES_AGO");
    if (age < day)
        return std::to_string(age / hour) + text("MSG_TIPS_HOURS_AGO");
    if (age < 2 * day)
        return text("MSG_TIPS_YESTERDAY");
    return std::to_string(age / day) + text("MSG_TIPS_DAYS_AGO");
}

} // namespace

std::string message_title(const MessageBody& message, MilliSeconds now) {
    const long long age =
        now.value() - std::clamp(message.occurTime.value(), 0LL, std::max(now.value(), 0LL));
    return cut_utf8(text_format("%s(%s)", base_title(message), age_text(age)), 63);
}

UICellMsg::UICellMsg() {
    bind("lblTitle", lblTitle);
    bind("lblMsg", lblMsg);
    bind("btnRight", btnRight);
    bind("btnVideo", btnVideo);
    bind("layerVideo", layerVideo);
    bind("layerBtnRight", layerBtnRight);
    bind("sprBcg", sprBcg);
    bind("sprReply", sprReply);
    bind("sprDetail", sprDetail);
    bind("nodeTop", nodeTop);
    on("onClickBtnRight", [this] { call_copy(rightAction); });
    on("onClickBtnVideo", [this] { playVideo(); });
}

void UICellMsg::setMessageBody(const std::shared_ptr<MessageBody>& newMessage, bool oddRow) {
    sprBcg->setVisible(oddRow);
    message = newMessage;
    // Has to follow the line above, as the buttons are set from the stored message.
    refreshBtnStatus();
    lblMsg->setString(message->content);
    lblTitle->setString(as_typed(message_title(*message, times::get_current_time())));
}

void UICellMsg::refreshBtnStatus() {
    // A refresh may reach a cell that has not been given a message yet.
    if (!message)
        return;
    btnRight->setMoveClickable(false);
    btnVideo->setMoveClickable(false);
    layerBtnRight->setVisible(!message->isAnnouncement());
    layerVideo->setVisible(message->relatedVideoId != MessageBody::noVideo);

    const bool namesPlayer = message->isFollowNotice() || message->isConquestNotice();
    sprReply->setVisible(message->isChat());
    sprDetail->setVisible(namesPlayer);
    // Cleared first, so a cell used again does not keep the action of its former message.
    rightAction = nullptr;
    if (message->isChat())
        rightAction = [this] { reply(); };
    else if (namesPlayer)
        rightAction = [this] { look(); };
}

void UICellMsg::reply() const {
    open_chat(message->relatedPlayerId, message->relatedPlayerName);
}

void UICellMsg::look() const {
    client().nearbyPlayerManager.requestNearByPlayerDetail(message->relatedPlayerId);
}

void UICellMsg::playVideo() const {
    // The video is looked up by the id of the message shown at the tap.
    if (message)
        client().strategyVideoManager.updateFightVideo(
            message->relatedVideoId, StrategyVideoManager::messageVideo);
}

float UICellMsg::getLblMsgFontSize() const {
    return lblMsg->getFontSize();
}

engine::Size UICellMsg::getLblDimensions() const {
    return lblMsg->getDimensions();
}

void UICellMsg::adjustposition(engine::Size row) {
    // The head hangs from the top edge, so it moves up with the row height.
    nodeTop->setPositionY(row.height);
    const engine::Size stripe = sprBcg->getContentSize();
    // Guards the divisions below. A stripe 100 wide in a row of 450 is scaled by 4.5.
    if (stripe.width > 0 && stripe.height > 0) {
        sprBcg->setScaleX(row.width / stripe.width);
        sprBcg->setScaleY(row.height / stripe.height);
    }
}

} // namespace qelvo
