/*
 * Turns a shake of the phone into a search for a partner. A strong enough reading reports the
 * player's position; if the server accepts it, a text runs for three seconds and then the match is
 * requested. A drawn prize goes to the lottery window, and the partner's picture and the draws
 * left are shown here. The visible match label and the result timer together hold off further
 * shakes, so whatever ends a step has to reset them. Hiding the window cancels both timers and
 * with them a match not yet requested.
 */
#include "Logic/UI/Wnd/Streets/UIPapaMain.h"

#include "Core/Protocols/HttpClient.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Accelerometer.h"
#include "Foundation/Device/Device.h"
#include "Logic/Managers/Streets/Shaking.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Streets/UIPapaLottery.h"
#include "platform/Map/Gps.h"

namespace qelvo {

namespace {

constexpr double shakeForce = 2; // g
// That makes 40 readings a second, so one shake can give several readings above the limit.
constexpr double readingSeconds = 0.025;
constexpr int shakeSound = 2004;
constexpr Seconds shakingTime{1}, matchingTime{3};
constexpr const char* matchingTexts[] = {"匹配中.", "匹配中..", "匹配中..."};

// For the life of the process.
bool drawsAreKnown = false;
size_t matchingText = 0;

Gps* gps() {
    return Device::getCurrentDevice()->getGps();
}

void inform_titled(const char* title, const char* message) {
    client().uiSystem.MsgBox(title, message, nullptr, {text("BUTTON_OK")});
}

// Shakes don't count while one of these windows is open.
bool is_covered() {
    const UISystem& windows = client().uiSystem;
    return windows.isWndOpening("papa_lottery") || windows.isWndOpening("msg_box") ||
           windows.isWndOpening("award");
}

} // namespace

UIPapaMain::UIPapaMain() {
    bind("sprIcon", sprIcon);
    bind("lblAwardCount", lblAwardCount);
    bind("lblMate", lblMate);
    bind("lblHintInfo", lblHintInfo);
    on("onClickBtnAward", [] { client().uiSystem.openWnd("award"); });
    on("onClickBtnClose", [this] { hide(); });
    on("onClickBtnBcg", [this] {
        // Until a first match has named a partner, the id is 0 and there are no details to ask
        // for.
        if (partnerId != 0)
            client().nearbyPlayerManager.requestNearByPlayerDetail(partnerId);
    });
}

// Both timers call back into this object, so they must not outlive it.
UIPapaMain::~UIPapaMain() {
    cancelTimeInterval();
    cancelTimeout();
}

void UIPapaMain::onLoaded() {
    if (gps()) {
        registerListenEvent(gps()->onLocationUpdated, [this](Gps&, const LocationCoordinate& location) {
            // The exchange lets one update through for each request; later ones are ignored until
            // the flag is set again.
            if (std::exchange(waitForLocation, false))
                client().player.setLocation(location);
        });
    }

    lblMate->setVisible(false);
    lblAwardCount->setString("");
    lblHintInfo->setVisible(HttpClient::getSingleton().getMarketType() == "apple");
}

void UIPapaMain::onShow() {
    waitForLocation = true;
    // Remembers whether the GPS was opened from here, as onHide closes it only then.
    usesGps = gps() && gps()->openGps();
    setAccelerometerEnabled(true);
    setAccelerometerInterval(readingSeconds);

    // Asked on each opening until a first answer has come. From then on each match brings the new
    // number along.
    if (!drawsAreKnown)
        request_draws_left(alive.only([this](int draws) {
            drawsAreKnown = true;
            showDrawsLeft(draws);
        }));
}

void UIPapaMain::onHide() {
    waitForLocation = false;
    // On the streets the GPS is the map's, too.
    if (std::exchange(usesGps, false) && client().sceneManager.getRunningSceneName() != "world")
        gps()->closeGps();
    setAccelerometerEnabled(false);

    cancelTimeInterval();
    cancelTimeout();
    // This also stops a late reply to a shake: onShakeReported starts no match while the label is
    // hidden.
    lblMate->setVisible(false);
}

void UIPapaMain::showDrawsLeft(int draws) {
    lblAwardCount->setString(std::to_string(draws));
}

// A match

void UIPapaMain::didAccelerate(const engine::Acceleration& acceleration) {
    // Only one way of each axis counts: a shake goes both.
    const bool isShake = std::max({acceleration.x, acceleration.y, acceleration.z}) > shakeForce;
    // The label covers the time from the report to the request for the match, and the timer also
    // covers the short pause after a failed report.
    if (!isShake || !isVisible() || lblMate->isVisible() || resultTimeout != 0 || is_covered())
        return;

    // A latitude of 0 counts as no position yet. Such a shake reports nothing and only asks for
    // the next location, so that a later one can succeed.
    if (const LocationCoordinate& location = client().player.getLocation(); location.latitude != 0) {
        // Shown before the report goes out, because the next reading comes 25 ms later and would
        // otherwise send another.
        lblMate->setVisible(true);
        report_shake(location,
            alive.only([this](const ResponsePapaUploadPosition* reply) { onShakeReported(reply); }));
        client().playSound(shakeSound, false);
    }
    waitForLocation = true;
}

// A null reply is a failed report: it ends the attempt without a message and blocks shakes for one
// second. Of the replies, the two that refuse end it with a message, and any other starts the
// matching if the label still shows.
void UIPapaMain::onShakeReported(const ResponsePapaUploadPosition* reply) {
    const bool notOpen = reply && reply->get_ret() == ResponsePapaUploadPosition::notOpen;
    const bool over = reply && reply->get_ret() == ResponsePapaUploadPosition::over;
    if (notOpen || over)
        inform_titled("啪啪", notOpen ? "啪啪活动未开启！" : "啪啪活动已经结束！");

    if (!reply || notOpen || over)
        lblMate->setVisible(false);
    else if (lblMate->isVisible())
        beginMatching();

    // The phone is still shaking, and would report that again and again.
    if (!reply && isVisible() && resultTimeout == 0)
        resultTimeout = Application::getSingleton().setTimeout(shakingTime, [this] { resultTimeout = 0; });
}

void UIPapaMain::beginMatching() {
    Application& timers = Application::getSingleton();

    cancelTimeInterval();
    textInterval = timers.setInterval(Seconds(1), [this] {
        // After the third text the index goes from 2 to 3 % 3 = 0, the first again.
        matchingText = (matchingText + 1) % std::size(matchingTexts);
        lblMate->setString(matchingTexts[matchingText]);
        // A hidden label means that the match is over. The handle is cleared here, so that nobody
        // cancels a timer that has ended by itself.
        if (!lblMate->isVisible())
            textInterval = 0;
        return textInterval == 0;
    });

    cancelTimeout();
    resultTimeout = timers.setTimeout(matchingTime, [this] {
        // The timer has run out, so its handle must not be cancelled later, nor go on blocking
        // shakes.
        resultTimeout = 0;
        request_match(alive.only([this](const ResponsePapaResult& result) { showMatch(result); }));
        lblMate->setVisible(false);
    });
}

void UIPapaMain::showMatch(const ResponsePapaResult& result) {
    cancelTimeInterval();
    cancelTimeout();
    // A shake since the request has lost its timers, and must not block the next one.
    lblMate->setVisible(false);

    switch (result.get_ret()) {
    case ResponsePapaResult::drawn:
        // The prize has to be set before the window opens, since the draw reads it from there.
        if (auto* lottery = client().uiSystem.getWnd<UIPapaLottery>("papa_lottery"))
            lottery->setAwardID(result.get_reward_id());
        client().uiSystem.openWnd("papa_lottery");
        return showPartner(result);
    case ResponsePapaResult::nobody:
        // The partner of an earlier match stays on display.
        return inform_titled("失败", "很遗憾，失败了哦，可能附近没有人在啪啪，找个好友一起啪一下吧。");
    case ResponsePapaResult::noDrawsLeft:
        inform_titled("啪啪", "匹配成功，但是您的剩余奖励次数为零，不能进行抽奖！");
        return showPartner(result);
    }
}

void UIPapaMain::showPartner(const ResponsePapaResult& result) {
    // Other types leave the picture as it is.
    if (const int type = result.get_character_type_id(); type == 1 || type == 2)
        load_picture_key(sprIcon, type == 1 ? "TXPAPA_A" : "TXPAPA_B");
    partnerId = result.get_player_id();
    showDrawsLeft(result.get_left_times());
}

// Zero stands for no timer, and the exchange puts it back, so a second call does nothing.
void UIPapaMain::cancelTimeout() {
    if (resultTimeout != 0)
        Application::getSingleton().cancelByHandle(std::exchange(resultTimeout, 0));
}

void UIPapaMain::cancelTimeInterval() {
    if (textInterval != 0)
        Application::getSingleton().cancelByHandle(std::exchange(textInterval, 0));
}

} // namespace qelvo
