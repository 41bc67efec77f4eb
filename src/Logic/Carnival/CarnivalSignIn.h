#pragma once

#include "Foundation/Event.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Award/AwardInfo.h"
#include "Logic/Carnival/CarnivalBase.h"

#include <map>
#include <memory>
#include <vector>

namespace qelvo {

/// What one day of the sign-in gives.
struct SignAwardInfo : CarnivalDataBase {
    int month = -1;
    int day = -1;
    AwardKind kind = AwardKind::none;
    int amount = 0;
    std::vector<int> pet; // for a pet: type id, count, level
    int boxAwardId = -1;  // a carnival award
    int clickSoundId = -1;

    bool isBox() const { return boxAwardId != -1; }
};

/// An award for each day on which the player comes. Missed days can be bought back, a few times a month.
class CarnivalSignIn : public CarnivalBase {
public:
    static constexpr CarnivalType type = CarnivalType::signIn;

    enum SignInType { signToday, signMissedDay };

    bool init() override;
    /// The days of all months, each a `SignAwardInfo`.
    CarnivalData getCarnivalData() const override { return {awards.begin(), awards.end()}; }

    /// In the order of the table. As many as the player has signed for are marked as received.
    std::vector<std::shared_ptr<SignAwardInfo>> getSignAwardInfoByMonth(int ofMonth) const;
    /// How many days the table has for that month.
    int findSignInDayInMonth(int ofMonth) const;
    /// Today isn't signed, and the month has a day left.
    bool canSignToday() const { return !todaySigned && day < findSignInDayInMonth(month); }

    int getMonth() const { return month; }
    void setMonth(int value) { month = value; }
    /// The days signed this month.
    int getDay() const { return day; }
    void setDay(int days) { day = days; }
    bool getTodaySign() const { return todaySigned; }
    void setTodaySign(bool isSigned) { todaySigned = isSigned; }

    /// Missed days that have been bought back.
    int getExtraSignCount() const { return extraSignCount; }
    int getExtraResignIn() const { return extraSignCount; }
    void setExtraSignCount(int count) { extraSignCount = count; }
    /// How many more can be.
    int getResignInTime() const { return resignTotal - extraSignCount; }
    /// The price of the first, the second and so on.
    const std::map<int, int>& getResignInDiamond() const { return resignPrices; }

    /// Opens the window in the next frame, if there is something to sign and the player isn't busy. Whoever
    /// is in a fight or on the streets gets it in the camp.
    void openSignInWnd();
    /// The game has come back to the foreground since the window was last considered.
    bool getAppResume() const { return appResumed; }

    void onAwardResponse(const ResponseCarnivalAward& reply) override;

    Event<> awardReceived;
    Event<> openRequested;
    Event<> signDataChanged;

private:
    bool loadSignInInfo();
    bool loadResignInInfo();
    void registerEvent();

    std::vector<std::shared_ptr<SignAwardInfo>> awards;
    std::map<int, int> daysInMonth;
    std::map<int, int> resignPrices;
    int resignTotal = 0;

    int month = 0;
    int day = 0;
    int extraSignCount = 0;
    bool todaySigned = false;
    bool appResumed = false;
    bool isPutOff = false; // the window, until the player is in the camp

    Subscriptions subscriptions;
};

} // namespace qelvo
