/*
 * Counts the requests under way and drives one window with two timers: the first brings the
 * picture after a delay, the second closes the window. Each showLoading needs its hideLoading.
 * When the count reaches zero, closing waits until the picture has had its time and then, if
 * waitForRest was called, until the hand rests.
 */
#include "Logic/Managers/BusyManager.h"

#include "Engine/Base/Clock.h"
#include "Engine/Director/Director.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/UINetwork.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr char window[] = "network";
// Seconds until the picture comes, and how long it stays at least.
constexpr double pictureDelay = 1, pictureTime = 1;
// A hand that hasn't tapped for so long rests. Whoever never rests may go on after a while.
constexpr double restTime = 0.3, longestRest = 1;

// Timers count frames, taken as 60 a second: 0.5 seconds are 30. Fractions are cut, so a timer can
// end slightly early.
FPS frames(double seconds) {
    return FPS(static_cast<unsigned>(seconds * 60));
}
double now() {
    return engine::Clock::instance().seconds();
}
UISystem& ui() {
    return client().uiSystem;
}

} // namespace

bool BusyManager::init() {
    static const auto fields =
        RowFields<LoadingContent>().col("path", &LoadingContent::path).col("desc", &LoadingContent::desc);

    contents.clear();
    TabFile table;
    if (!table.open("client/settings/ui/loading.txt")) {
        LOG_LINE(ERROR, LogPlace("BusyManager", 51, "parseTabFile"), "load loading content file failed");
        return false;
    }
    read_rows(table, fields, [this](LoadingContent& content) { contents.push_back(std::move(content)); });
    return true;
}

void BusyManager::showLoading(bool atOnce) {
    if (!ui().openWnd(window))
        return;
    const bool first = waiting++ == 0;
    if (atOnce)
        showContent();
    else if (first) {
        // A close still pending from the previous wait would shut the window on this request. Only
        // the first request starts the delay, so later ones don't put the picture off.
        closeTimer.clear();
        pictureTimer.after(frames(pictureDelay), [this] {
            if (ui().openWnd(window))
                showContent();
        });
    }
}

void BusyManager::showContent() {
    if (auto* network = ui().getWnd<UINetwork>(window)) {
        network->showContent();
        shownAt = now();
    }
}

void BusyManager::hideLoading() {
    if (--waiting > 0)
        return;
    // A request whose window failed to open was not counted, so its reply can take the count below
    // zero.
    waiting = 0;
    repliedAt = now();
    pictureTimer.clear();
    closeTimer.clear();
    // A picture shown at 10.0 with the last reply at 10.4 stays for another 0.6 seconds. If none
    // was ever shown, shownAt lies far in the past and nothing is left.
    const double left = shownAt + pictureTime - now();
    if (left > 0)
        closeTimer.after(frames(left), [this] { closeOnceRested(); });
    else
        closeOnceRested();
}

void BusyManager::closeOnceRested() {
    // After a reply at 10.0, a tap at 10.5 moves the close to 10.8, but a tap at 10.9 only to
    // 11.0, the longest wait. The timer comes back here because further taps may have moved the
    // moment meanwhile.
    const double restedAt = std::min(std::max(repliedAt, tappedAt) + restTime, repliedAt + longestRest);
    if (const double left = restedAt - now(); needsRest && left > 0) {
        closeTimer.after(frames(left), [this] { closeOnceRested(); });
        return;
    }
    needsRest = false;
    ui().closeWnd(window);
}

void BusyManager::waitForRest() {
    needsRest = true;
    engine::Director::instance().touches().cancelAll();
}

void BusyManager::noteTap() {
    tappedAt = now();
}

const BusyManager::LoadingContent* BusyManager::getContent() {
    if (contents.empty())
        return nullptr;
    return &contents[static_cast<size_t>(random.between(0, static_cast<int>(contents.size()) - 1))];
}

} // namespace qelvo
