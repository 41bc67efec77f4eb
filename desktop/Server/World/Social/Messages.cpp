/*
 * Keeps each account's mailbox of chat lines, notices and announcements, and answers the game's
 * requests to read it and to chat. Every message enters through one function that numbers it,
 * gives it a time later than the one before and drops the oldest when the box is full. Notices
 * from other parts of the server also set an unread mark and send a hint; the mark stays in the
 * archive, so a login repeats the hint until the list has been read. A new account gets a welcome,
 * a veteran a whole history.
 */
#include "desktop/Server/World/Social/Messages.h"

#include "Core/Protocols/Messages/Social/Social.h"
#include "Logic/Managers/Social/MessageManager.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Time.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

// In milliseconds, like the times of the messages.
constexpr long long minute = 60'000, hour = 60 * minute, day = 24 * hour;

/// The one who takes no messages, by their place in the roster.
constexpr size_t refusingPartner = 33;

constexpr const char* answers[] = {"Hello! Good to hear from you.", "Ha, you're right!",
    "Shall we fight later?", "My otter says hi.", "Sure, see you tomorrow!"};

struct Mailbox {
    static constexpr char key[] = "messages";

    std::vector<ResponseMessageBody> messages; // oldest first
    // Rises with every delivery and isn't lowered when old messages are dropped, so ids don't
    // repeat. Chat also picks its answers by it.
    long long lastId = 0;
    bool unread = false;

    void keep(Archive& archive) { archive("messages", messages)("last_id", lastId)("unread", unread); }
};

// The title is the one that the other player's rank gives now. It is stored with the message and
// doesn't follow later changes of rank.
ResponseMessageBody message_about(int type, const MadeUpPlayer& other, const Account& account) {
    return ResponseMessageBody()
        .set_message_type(type)
        .set_sub_type(0)
        .set_related_player_id(other.id)
        .set_related_player_name(other.name)
        .set_related_player_title_id(title_of(rank_of(other, account)))
        .set_related_player_gender(other.gender)
        .set_related_player_avatar_id(other.avatar);
}

/// The game asks by time, so no two messages may have the same.
void deliver(Account& account, ResponseMessageBody message, long long age = 0) {
    Mailbox& box = account.record<Mailbox>();
    const long long earliest = box.messages.empty() ? 0 : box.messages.back().get_occur_time() + 1;
    box.messages.push_back(
        message.set_message_id(++box.lastId).set_occur_time(std::max(now_millis() - age, earliest)));
    // One message came in, so dropping one is enough to get back to the capacity.
    if (box.messages.size() > MessageManager::capacity)
        box.messages.erase(box.messages.begin());
}

ResponseMessageBody chat_line(const Account& account, const MadeUpPlayer& partner, const std::string& words) {
    ResponseMessageBody line = message_about(MSG_CHAT, partner, account);
    line.set_content(words);
    return line;
}

ResponseMessageBody announcement(int type, const std::string& words) {
    ResponseMessageBody message;
    message.set_message_type(type).set_content(words);
    return message;
}

// Each text has exactly one "#s", which notice_of fills with the other player's name. A new text
// with more places would need more values there.
const char* format_of(Notice notice) {
    switch (notice) {
    case Notice::followedYou:
        return "<color=36,104,196>#s<> now follows you.";
    case Notice::lostToYou:
        return "<color=36,104,196>#s<> attacked you and <color=52,140,40>lost<>.";
    case Notice::conqueredYou:
        return "<color=36,104,196>#s<> has <color=208,48,40>conquered<> you.";
    case Notice::brokeFree:
        return "<color=36,104,196>#s<> has revolted and is free again.";
    case Notice::tookYourSubordinate:
        return "<color=36,104,196>#s<> has taken one of your subordinates.";
    case Notice::wasConquered:
        return "You have <color=52,140,40>conquered<> <color=36,104,196>#s<>.";
    case Notice::wasShakenOff:
        return "You have shaken off <color=36,104,196>#s<>.";
    }
    return "";
}

ResponseMessageBody notice_of(
    const Account& account, Notice notice, const MadeUpPlayer& other, long long videoId) {
    ResponseMessageBody message = message_about(static_cast<int>(notice), other, account);
    message.set_format_string(
        ResponseFormatString().set_src_string(format_of(notice)).add_string_list(other.name));
    // Left unset without a replay, because tells_of_conquest looks only at messages in which this
    // field exists.
    if (videoId != MessageBody::noVideo)
        message.set_related_video_id(videoId);
    return message;
}

ResponseMessageList list_messages(Account& account, const RequestMessageList& request) {
    Mailbox& box = account.record<Mailbox>();
    // Reading clears the mark even if the time stamp leaves nothing to send.
    box.unread = false;
    auto reply = ResponseMessageList().set_messages({});
    for (const ResponseMessageBody& message : box.messages)
        if (message.get_occur_time() > request.get_time_stamp())
            reply.add_messages(message);
    return reply;
}

/// The partner answers at once: an open chat only asks again after the player has written.
ResPonseSendChat chat(Account& account, const RequestSendChat& request) {
    const MadeUpPlayer* partner = made_up_player(request.get_player_id());
    // Compares addresses, which works because made_up_player points into the roster itself.
    if (!partner || partner == &roster()[refusingPartner] || request.get_content().empty())
        return ResPonseSendChat().set_ret(ResPonseSendChat::refused);

    // Both lines of a chat name the partner as the related player; only the sub type shows that
    // this one is the player's own.
    ResponseMessageBody own = message_about(MSG_CHAT, *partner, account).set_sub_type(MSG_OWN_LINE);
    own.set_content(request.get_content());
    deliver(account, own);
    // The player's line has just raised the last id, and that picks the answer. With 2 as its id
    // the partner says answers[2]; the next exchange has 4 and gets answers[4], then 6 gives
    // answers[1].
    deliver(account,
        chat_line(account, *partner, answers[account.record<Mailbox>().lastId % std::size(answers)]));
    return ResPonseSendChat().set_ret(ResPonseSendChat::sent);
}

/// A veteran has a week's messages of every type.
void fill_mailbox(Account& account) {
    // The deliveries below run from the oldest to the newest, 9 days down to 4 minutes, as deliver
    // demands. The fixed places in the roster go up to 85, so it needs at least 86 entries.
    deliver(account, announcement(MSG_ANNOUNCE, "Welcome to the islands, trainer!"),
        account.isVeteran() ? 9 * day : 0);
    // A new player's welcome doesn't set the unread mark, so it brings no hint at login.
    if (!account.isVeteran())
        return;

    const auto& others = roster();
    const auto notice = [&account](
                            Notice what, const MadeUpPlayer& other, long long age, bool withReplay = false) {
        deliver(account, notice_of(account, what, other, withReplay ? other.id : MessageBody::noVideo), age);
    };
    notice(Notice::conqueredYou, others[15], 6 * day);
    notice(Notice::wasShakenOff, others[15], 5 * day);
    notice(Notice::wasConquered, others[80], 4 * day);
    notice(Notice::tookYourSubordinate, others[21], 3 * day);
    notice(Notice::brokeFree, others[64], 2 * day);
    deliver(account,
        announcement(MSG_ANNOUNCE_LAST,
            "The ferry to Frost Isle is sailing again. Dress your pets warmly, and don't "
            "feed the otters on the way: they have had enough. All trainers who waited at "
            "the pier will find a small gift in their inbox."),
        30 * hour);
    deliver(account, chat_line(account, others[8], "Shall we hunt the boss today?"), 7 * hour);
    notice(Notice::followedYou, others[40], 3 * hour);
    deliver(account, chat_line(account, others[2], "Your team has grown!"), 50 * minute);
    deliver(account, chat_line(account, others[2], "I love your otter!"), 20 * minute);
    notice(Notice::lostToYou, others[85], 4 * minute, true);
    account.record<Mailbox>().unread = true;
}

} // namespace

void notify(Account& account, Notice notice, const MadeUpPlayer& other, long long videoId) {
    deliver(account, notice_of(account, notice, other, videoId));
    account.record<Mailbox>().unread = true;
    account.tellOnce("msg", JsonObject());
}

// Replays are named after the opponent, so several notices can share one id and the newest
// decides. If somebody conquers the player and a later notice with the same id says that they
// lost, the answer is false. It is also false once the notice has dropped out of the full mailbox.
bool tells_of_conquest(const Account& account, long long videoId) {
    const std::vector<ResponseMessageBody>& messages = account.record<Mailbox>().messages;
    const auto last =
        std::find_if(messages.rbegin(), messages.rend(), [videoId](const ResponseMessageBody& message) {
            return message.___exist("related_video_id") && message.get_related_video_id() == videoId;
        });
    return last != messages.rend() && last->get_message_type() == static_cast<int>(Notice::conqueredYou);
}

void add_messages(World& world) {
    world.answer("/message/message_list", list_messages);
    world.answer("/message/chat", chat);

    world.accountCreated += fill_mailbox;
    world.loggingIn += [](Account& account, ResponsePlayer&) {
        if (account.record<Mailbox>().unread)
            account.tellOnce("msg", JsonObject());
    };
}

} // namespace qelvo::desktop
