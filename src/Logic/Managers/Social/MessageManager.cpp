/*
 * Keeps the player's messages in one list and fetches later ones by time stamp. A refresh posts
 * the time of the last message held; addMessages turns the reply into MessageBody objects, appends
 * the ones not yet held, trims the front and raises newMessagesEvent. A chat line isn't put in the
 * list when it is sent. The "msg" notification doesn't touch the list either: it sets the mark for
 * new messages and refreshes the hint.
 */
#include "Logic/Managers/Social/MessageManager.h"

#include "Core/Protocols/Messages/Social/Social.h"
#include "Core/Protocols/Post.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Values.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Managers/Notifications/NotificationManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"

#include <algorithm>
#include <unordered_set>

namespace qelvo {

namespace {

std::shared_ptr<MessageBody> make_message(const ResponseMessageBody& body) {
    auto message = std::make_shared<MessageBody>();
    message->messageId = body.get_message_id();
    message->occurTime = MilliSeconds(body.get_occur_time());
    message->messageType = body.get_message_type();
    message->subType = body.get_sub_type();
    // Only a chat line that carries "content" goes through as_typed; the others take getText().
    message->content =
        message->isChat() && body.___exist("content") ? as_typed(body.getTypedContent()) : body.getText();
    message->relatedPlayerId = body.get_related_player_id();
    message->relatedPlayerName = body.get_related_player_name();
    // Without the field relatedVideoId stays at noVideo, -1.
    if (body.___exist("related_video_id"))
        message->relatedVideoId = body.get_related_video_id();

    // A portrait takes all three.
    if (body.___exist("related_player_gender") && body.___exist("related_player_title_id") &&
        body.___exist("related_player_avatar_id")) {
        message->relatedPlayerTitleId = body.get_related_player_title_id();
        message->relatedPlayerGender = body.get_related_player_gender();
        message->relatedPlayerAvatarId = body.get_related_player_avatar_id();
    }
    return message;
}

} // namespace

// Holds the manager by reference while the notification manager shares ownership of the processor,
// so the MessageManager has to outlive that registration.
class MessageManager::NewMessageProcessor : public NotificationProcessor {
public:
    explicit NewMessageProcessor(MessageManager& manager) : manager(manager) {}

    const char* getNotificationKey() override { return "msg"; }
    void processNotificationValue(const std::string&) override {
        // The mark comes first, so that whoever reacts to the hint already finds hasNewMsg() true.
        manager.newMark = true;
        client().getHintManager()->onRefreshHint(HintManager::newMessage);
    }

private:
    MessageManager& manager;
};

void MessageManager::init() {
    client().notificationManager.addNotificationProcessor(std::make_shared<NewMessageProcessor>(*this));
}

void MessageManager::requestRefreshMessageList() {
    // Relies on the last element being the newest: addMessages appends in the order of the reply
    // and doesn't sort. An empty list asks from 0.
    const long long newest = messages.empty() ? 0 : messages.back()->occurTime.value();
    post<ResponseMessageList>("/message/message_list", RequestMessageList().set_time_stamp(newest),
        LogPlace("MessageManager"), [this](ResponseMessageList& reply) { addMessages(reply); }, {},
        {.onEnd = after_loss([this] { requestRefreshMessageList(); })});
}

void MessageManager::addMessages(const ResponseMessageList& reply) {
    // Two refreshes under way at once bring the same messages.
    std::unordered_set<long long> held;
    for (const auto& message : messages)
        held.insert(message->messageId);

    MessageList added;
    // Ids below 1 don't identify a message, so they skip the check for duplicates and are added
    // each time.
    for (const ResponseMessageBody& body : reply.get_messages())
        if (body.get_message_id() < 1 || !held.contains(body.get_message_id()))
            added.push_back(make_message(body));

    messages.insert(messages.end(), added.begin(), added.end());
    // With 460 held and 20 added, 480 exceeds 470 and the 10 oldest go. Without the size check,
    // end() - capacity would point before the start of a shorter list.
    if (messages.size() > capacity)
        messages.erase(messages.begin(), messages.end() - capacity);
    // Raised after the trimming, so listeners see the final list. They get the whole batch, even
    // what the trimming has just dropped from it.
    newMessagesEvent(added);
}

void MessageManager::sendMessageToPlayer(long long playerId, const std::string& content) {
    if (content.empty())
        return;
    post<ResPonseSendChat>("/message/chat", RequestSendChat().set_player_id(playerId).set_content(content),
        LogPlace("MessageManager"),
        [this](ResPonseSendChat& reply) { chatSendResultEvent(reply.get_ret() == ResPonseSendChat::sent); },
        {"ret"}, {.onEnd = after_loss([this] { requestRefreshMessageList(); })});
}

// The result shares its MessageBody objects with the manager's list, so a later
// refreshMessageRealityStatus shows in it too.
MessageList MessageManager::getPlayerChatMsg(long long playerId) const {
    MessageList lines;
    for (const auto& message : messages)
        if (message->isChat() && message->relatedPlayerId == playerId)
            lines.push_back(message);
    return lines;
}

// Works each status out anew, so one that no longer holds falls back to `unrelated`. Messages that
// arrive later stay `unrelated` until the next call, because make_message doesn't set a status.
void MessageManager::refreshMessageRealityStatus() {
    NearbyPlayerManager& players = client().nearbyPlayerManager;
    for (const auto& message : messages) {
        if (message->isFollowNotice() && players.isFollowedPlayer(message->relatedPlayerId))
            message->realityStatus = MessageBody::followedBack;
        else if (message->isConquestNotice() && players.isMyConqueror(message->relatedPlayerId))
            message->realityStatus = MessageBody::myConqueror;
        else
            message->realityStatus = MessageBody::unrelated;
    }
}

engine::Size MessageManager::getCellSizeMapByIdx(long long messageId) const {
    return value_of(cellSizes, messageId);
}

} // namespace qelvo
