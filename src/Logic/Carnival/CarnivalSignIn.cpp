/*
 * Keeps the table of daily awards and the player's place in it, and decides when the sign-in
 * window opens. NotificationSignIn sets the month, the day and today's sign. Several events lead
 * to openSignInWnd: the loaded camp, a request, and a scene change while the window is put off. A
 * return to the foreground only sets a flag, which the next news turns into a request.
 */
#include "Logic/Carnival/CarnivalSignIn.h"

#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/Device/Device.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr const char* window = "signin";

bool open_table(TabFile& table, const char* path, const LogPlace& place) {
    const bool opened = table.open(path);
    if (!opened)
        LOG_LINE(ERROR, place, "load signin file failed");
    return opened;
}

/// "kind,amount", or "1,type,count,level" for pets. False for anything else but nothing.
bool read_award(const std::vector<int>& cell, SignAwardInfo& info) {
    // An empty cell is valid and leaves the kind at none, as for a day that gives only a box.
    if (cell.empty())
        return true;

    // The first number is taken as the kind, and it fixes the length: "1,101,2,5" is a pet with
    // 101, 2 and 5, while any other kind with three numbers is refused.
    info.kind = static_cast<AwardKind>(cell.front());
    if (cell.size() != (info.kind == AwardKind::pet ? 4 : 2))
        return false;

    if (info.kind == AwardKind::pet)
        info.pet.assign(cell.begin() + 1, cell.end());
    else
        info.amount = cell.back();
    return true;
}

} // namespace

bool CarnivalSignIn::init() {
    // Both tables are read before the results are combined, so a failure of the first neither
    // skips the second nor the events.
    const bool hasDays = loadSignInInfo();
    const bool hasPrices = loadResignInInfo();
    registerEvent();
    return hasDays && hasPrices;
}

bool CarnivalSignIn::loadSignInInfo() {
    static const auto fields = RowFields<SignAwardInfo>()
                                   .col("month", &SignAwardInfo::month)
                                   .col("day", &SignAwardInfo::day)
                                   .col("box_carnival_award_id", &SignAwardInfo::boxAwardId)
                                   .col("click_sound_id", &SignAwardInfo::clickSoundId);

    awards.clear();
    daysInMonth.clear();
    TabFile table;
    if (!open_table(table, "common/settings/carnival/sign/sign.txt", {"CarnivalSignIn", 106}))
        return false;

    table.forEach([this](const TabRow& row) {
        SignAwardInfo info = read_row(row, fields);
        // The server counts a day that can't be shown, so it counts here too.
        ++daysInMonth[info.month];
        if (read_award(row.getInts("award"), info))
            awards.push_back(std::make_shared<SignAwardInfo>(std::move(info)));
    });
    return true;
}

bool CarnivalSignIn::loadResignInInfo() {
    resignPrices.clear();
    resignTotal = 0;
    TabFile table;
    if (!open_table(table, "common/settings/carnival/sign/extra_sign_cost.txt", {"CarnivalSignIn", 122}))
        return false;

    table.forEach([this](const TabRow& row) {
        // The number of rows is the limit on days bought back: with 5 rows and 2 bought,
        // getResignInTime gives 3.
        ++resignTotal;
        resignPrices.emplace(row.getInt("times", -1), row.getInt("diamond", -1));
    });
    return true;
}

void CarnivalSignIn::registerEvent() {
    // Old subscriptions go first, so that a second init doesn't make each event open the window
    // twice.
    subscriptions.clear();
    subscriptions.listen(client().getWorldBroadcast()->onBasecampLoaded, [this] { openSignInWnd(); });
    subscriptions.listen(Device::getCurrentDevice()->onEnterForeground, [this] { appResumed = true; });
    subscriptions.listen(openRequested, [this] { openSignInWnd(); });
    subscriptions.listen(client().getWorldBroadcast()->onSceneEnter, [this](Scene&) {
        if (isPutOff)
            openSignInWnd();
    });
}

std::vector<std::shared_ptr<SignAwardInfo>> CarnivalSignIn::getSignAwardInfoByMonth(int ofMonth) const {
    std::vector<std::shared_ptr<SignAwardInfo>> days;
    for (const auto& info : awards) {
        if (info->month != ofMonth)
            continue;
        // The size before the push is the number of days already listed: with 3 signed, the rows
        // at 0, 1 and 2 are received and the next one waits. The objects are shared with awards,
        // so earlier results change too.
        info->setAwardState(
            std::ssize(days) < day ? CarnivalAwardState::received : CarnivalAwardState::waiting);
        days.push_back(info);
    }
    return days;
}

int CarnivalSignIn::findSignInDayInMonth(int ofMonth) const {
    return value_of(daysInMonth, ofMonth);
}

void CarnivalSignIn::openSignInWnd() {
    // The background starts loading a frame ahead of the window that shows it.
    if (canSignToday() && is_camp_idle())
        engine::Textures::instance().loadInBackground(image_path("SIGNIN_BACKGROUND"));
    subscriptions.after(FPS(1), [this] {
        // Several events may ask within one frame. While the window is opening, the later calls
        // leave both flags alone.
        if (client().uiSystem.isWndOpening(window))
            return;

        appResumed = false;
        // Outside the camp the window is put off, and each scene entered tries again until the
        // camp clears the flag.
        isPutOff = client().sceneManager.getRunningSceneName() != "basecamp";
        // Checked again, since the sign or the scene may have changed during the frame.
        if (canSignToday() && is_camp_idle())
            client().uiSystem.openWnd(window);
    });
}

void CarnivalSignIn::onAwardResponse(const ResponseCarnivalAward& reply) {
    if (reply.get_ret() == ResponseCarnivalAward::granted)
        awardReceived();
}

} // namespace qelvo
