#pragma once

#include "Core/Npc/GameObject.h"
#include "Engine/Base/Geometry.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Time/Durations.h"
#include "Logic/Managers/Ranks/RankTitle.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace qelvo {

struct ResponseMessageList;

enum MessageType : int {
    MSG_CHAT = 1,
    MSG_FOLLOW = 2, // somebody has begun to follow the player
    MSG_ANNOUNCE = 3,
    MSG_ANNOUNCE_LAST = 4,
    MSG_CONQUEST = 5, // notices of fights with another player
    MSG_CONQUEST_LAST = 10,
};

enum MsgSubType : int { MSG_OWN_LINE = 1 };

struct MessageBody : GameObject {
    static constexpr long long noVideo = -1;
    enum RealityStatus { unrelated, myConqueror, followedBack };

    long long messageId = 0;
    MilliSeconds occurTime{0};
    int messageType = 0; // a MessageType, or one that only newer games know
    int subType = 0;
    std::string content; // ready for a label: what players typed in it shows as typed
    long long relatedPlayerId = 0;
    std::string relatedPlayerName;
    RankTitle relatedPlayerTitleId = 0;
    int relatedPlayerGender = 0;
    long long relatedVideoId = noVideo;
    std::string relatedPlayerAvatarId;
    RealityStatus realityStatus = unrelated; // how the related player stands to the player now

    bool isChat() const { return messageType == MSG_CHAT; }
    bool isOwnLine() const { return isChat() && subType == MSG_OWN_LINE; }
    bool isFollowNotice() const { return messageType == MSG_FOLLOW; }
    bool isAnnouncement() const { return messageType == MSG_ANNOUNCE || messageType == MSG_ANNOUNCE_LAST; }
    bool isConquestNotice() const { return messageType >= MSG_CONQUEST && messageType <= MSG_CONQUEST_LAST; }
};

/// Oldest first.
using MessageList = std::vector<std::shared_ptr<MessageBody>>;

/// The player's latest messages: chat lines, announcements, and notices of what other players did.
class MessageManager : private virtual FinalClass<MessageManager, true> {
public:
    static constexpr size_t capacity = 470;

    void init();

    /// After each refresh, with the messages that it brought, if any.
    Event<const MessageList&> newMessagesEvent;
    /// For who knows that more messages wait: an open chat then fetches them.
    Event<> noticeEvent;
    /// Whether the server has taken a chat line.
    Event<bool> chatSendResultEvent;

    /// Asks for what is newer than the newest message held.
    void requestRefreshMessageList();
    /// The line comes back with the next refresh. An empty one isn't sent.
    void sendMessageToPlayer(long long playerId, const std::string& content);

    const MessageList& getAllMessages() const { return messages; }
    int getMessageCount() const { return static_cast<int>(messages.size()); }
    /// Both sides of the chat with this player.
    MessageList getPlayerChatMsg(long long playerId) const;
    void refreshMessageRealityStatus();

    /// The server has said that there are new ones, and the player hasn't looked since.
    bool hasNewMsg() const { return newMark; }
    void clearNewMsgMark() { newMark = false; }

    // The sizes of the messages' rows by message id, so that each is measured once.
    std::map<long long, engine::Size>& getCellSizeMap() { return cellSizes; }
    void setCellSizeMap(long long messageId, engine::Size size) { cellSizes[messageId] = size; }
    /// Nothing for one that wasn't measured.
    engine::Size getCellSizeMapByIdx(long long messageId) const;

private:
    class NewMessageProcessor;

    void addMessages(const ResponseMessageList& reply);

    MessageList messages;
    bool newMark = false;
    std::map<long long, engine::Size> cellSizes;
};

} // namespace qelvo
