/*
 * Signs the player in once a day and pays a prize from the month's table, or sells back a missed
 * day for diamonds. claim_sign_in picks the prize by how many days are signed, and leaves the
 * checks for its two ways to sign_today and buy_back. They share a SignIns record, which has to be
 * fetched through sign_ins, as that starts it afresh in a new month.
 */
#include "Logic/Carnival/CarnivalSignIn.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Carnival/Carnival.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/World.h"

#include <chrono>

namespace qelvo::desktop {

namespace {

/// Of one month.
struct SignIns {
    static constexpr char key[] = "sign_ins";

    int month = 0, year = 0;
    int days = 0; // signed, those that were bought back included
    int boughtBack = 0;
    int lastSigned = 0; // the account's day

    void keep(Archive& archive) {
        archive("month", month)("year", year)("days", days);
        archive("bought_back", boughtBack)("last_signed", lastSigned);
    }
};

/// The day of the account, which never comes twice.
std::chrono::year_month_day date(const Account& account) {
    // Day 0 is the first of January 1970, so an account at day 31 is on the first of February.
    return std::chrono::sys_days(std::chrono::days(account.day));
}

int day_of_month(const Account& account) {
    return static_cast<int>(static_cast<unsigned>(date(account).day()));
}

/// For its tables.
const CarnivalSignIn& rules() {
    return client().getCarnivalManager()->get<CarnivalSignIn>();
}

// Empties the record at the first look in another month, so the days bought back and their prices
// start over too. It takes a const account, yet may change its record.
SignIns& sign_ins(const Account& account) {
    SignIns& record = account.record<SignIns>();
    const int month = static_cast<int>(static_cast<unsigned>(date(account).month()));
    const int year = static_cast<int>(date(account).year());
    if (record.month != month || record.year != year)
        record = {.month = month, .year = year};
    return record;
}

CarnivalCommonReward prize_of_day(const SignAwardInfo& day) {
    if (day.isBox())
        return prize_of_box(day.boxAwardId);

    CarnivalCommonReward prize;
    // The order in the table is type, count, level.
    if (day.kind == AwardKind::pet)
        return prize.add_pets(
            CarnivalCommonRewardPet().set_type_id(day.pet[0]).set_count(day.pet[1]).set_level(day.pet[2]));

    // A day has a single kind, so at most one of these amounts isn't 0.
    const auto amountOf = [&day](AwardKind kind) { return day.kind == kind ? day.amount : 0; };
    return prize.set_coin(amountOf(AwardKind::coin))
        .set_diamond(amountOf(AwardKind::diamond))
        .set_sp(amountOf(AwardKind::sp))
        .set_vp(amountOf(AwardKind::vp))
        .set_cp(amountOf(AwardKind::cp))
        .set_credit(amountOf(AwardKind::credit));
}

// Leaves the number of days alone, as buy_back does: claim_sign_in raises it for both.
ResponseCarnivalAward::Ret sign_today(Account& account, SignIns& record) {
    if (record.lastSigned == account.day)
        return ResponseCarnivalAward::signedBefore;

    record.lastSigned = account.day;
    did(account, {Deed::signedIn});
    return ResponseCarnivalAward::granted;
}

ResponseCarnivalAward::Ret buy_back(Account& account, SignIns& record) {
    // The price goes by how many were bought this month: after 2, the third is looked up. A number
    // that the table doesn't have ends the buying.
    const auto price = rules().getResignInDiamond().find(record.boughtBack + 1);
    if (price == rules().getResignInDiamond().end())
        return ResponseCarnivalAward::noResignLeft;

    // Today counts as gone only once it is signed. On the 10th, still unsigned, 9 days are gone:
    // with 8 signed one can be bought, with 9 none.
    const int daysGone = day_of_month(account) - (record.lastSigned == account.day ? 0 : 1);
    if (record.days >= daysGone)
        return ResponseCarnivalAward::noDayLeft;
    if (account.diamond < price->second)
        return ResponseCarnivalAward::tooFewDiamonds;

    account.diamond -= price->second;
    ++record.boughtBack;
    return ResponseCarnivalAward::granted;
}

SignInNotification news(const Account& account) {
    const SignIns& record = sign_ins(account);
    return SignInNotification()
        .set_month(record.month)
        .set_day(record.days)
        .set_extra_sign_count(record.boughtBack)
        .set_today_sign(record.lastSigned == account.day);
}

} // namespace

Claim claim_sign_in(Account& account, int signInType) {
    if (signInType != CarnivalSignIn::signToday && signInType != CarnivalSignIn::signMissedDay)
        return {ResponseCarnivalAward::unknownAward};

    SignIns& record = sign_ins(account);
    const auto days = rules().getSignAwardInfoByMonth(record.month);
    // Checked before either way is taken, so that a finished table neither uses up today nor costs
    // diamonds.
    if (record.days >= std::ssize(days))
        return {ResponseCarnivalAward::noDayLeft};

    const ResponseCarnivalAward::Ret ret =
        signInType == CarnivalSignIn::signToday ? sign_today(account, record) : buy_back(account, record);
    if (ret != ResponseCarnivalAward::granted)
        return {ret};
    // The number before the increase is the index: the first sign-in of a month takes entry 0, on
    // whatever date it falls.
    return {ret, prize_of_day(*days[static_cast<size_t>(record.days++)])};
}

void add_sign_in(World& world) {
    // A veteran has missed one day of this month.
    world.accountCreated += [](Account& account) {
        // On the 10th this gives 8, which leaves today to sign and one day to buy back. On the
        // 1st, -1 becomes 0.
        if (account.isVeteran())
            sign_ins(account).days = std::max(day_of_month(account) - 2, 0);
    };
    world.tell("sign_carnival", news);
}

} // namespace qelvo::desktop
