#pragma once

#include "Core/Protocols/Messages/Carnival/Carnival.h"

#include <vector>

/// What the files of this folder share.
namespace qelvo::desktop {

class World;
struct Account;
struct Granted;

void add_sign_in(World& world);
void add_daily_tasks(World& world);
void add_targets(World& world);
void add_inbox(World& world);
void add_souls(World& world);
void add_gift_codes(World& world);

/// The answer to a claim.
struct Claim {
    ResponseCarnivalAward::Ret ret = ResponseCarnivalAward::granted;
    CarnivalCommonReward prize = {}; // to be paid, if it is granted
};

// Each checks the claim and marks it as made; the caller pays.
Claim claim_sign_in(Account& account, int signInType);
Claim claim_daily_box(Account& account, int boxType);
Claim claim_target(Account& account, int typeId, long long id, int target);

/// Those with targets, for the list.
std::vector<CarnivalList> target_carnivals();
/// The list goes with the next reply, and all that it clears: the badges are then as they should be.
void tell_list_again(Account& account);

/// A row of carnival_award.txt.
CarnivalCommonReward prize_of_box(int awardId);

} // namespace qelvo::desktop
