#pragma once

#include <string>
#include <vector>

namespace qelvo::desktop {

class World;
struct Account;
struct MadeUpPlayer;

/// What another player has done. The numbers are message types.
enum class Notice {
    followedYou = 2,
    lostToYou = 5, // they attacked the player in vain
    conqueredYou = 6,
    brokeFree = 7, // a subordinate has revolted
    tookYourSubordinate = 8,
    wasConquered = 9,  // by the player
    wasShakenOff = 10, // the player has revolted
};

/// Puts a notice among the player's messages and lights the hint. `videoId` names a replay.
void notify(Account& account, Notice notice, const MadeUpPlayer& other, long long videoId = -1);
/// Whether the last notice with this replay says that the player was conquered.
bool tells_of_conquest(const Account& account, long long videoId);

/// Sends a line through the ticker; "#s" stands for each of the values.
void post_bulletin(Account& account, const std::string& format, const std::vector<std::string>& values = {});

// For `add_social`.
void add_messages(World& world); // /message/message_list, /message/chat
void add_news(World& world);     // proclamations, the ticker, /message/bulletin_board

} // namespace qelvo::desktop
