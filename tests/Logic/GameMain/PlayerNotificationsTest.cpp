/*
 * Checks how news from the server reach the objects that handle them and what these change. The
 * first test sends news through the event of the HttpClient to a NotificationManager with
 * recording processors, and the others give JSON straight to a processor and read the player or
 * the settings. Player and settings belong to the one client, so what a test sets there stays.
 */
#include "Logic/GameMain/PlayerNotifications.h"

#include "Core/Profile/Settings.h"
#include "Core/Protocols/HttpClient.h"
#include "Logic/Client.h"
#include "Logic/Managers/Notifications/NotificationManager.h"
#include "Logic/Player/Player.h"
#include "Logic/WorldBroadcast.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;

namespace {

struct Recorder : NotificationProcessor {
    Recorder(const char* key, std::vector<std::string>& heard) : key(key), heard(heard) {}
    const char* getNotificationKey() override { return key; }
    // All recorders write into one list, so it keeps the order across them. A recorder without a
    // key must never get here, since a null pointer can't be joined to a string.
    void processNotificationValue(const std::string& value) override { heard.push_back(key + value); }

    const char* key;
    std::vector<std::string>& heard;
};

template<class Processor> void tell(const char* value) {
    Processor processor;
    // Called through the base so that it also works for a processor that doesn't make its override
    // public. Each call has a new processor, so anything that lasts between two calls lies in the
    // player.
    static_cast<NotificationProcessor&>(processor).processNotificationValue(value);
}

Player& player() {
    return Client::getSingleton().player;
}

} // namespace

TEST(NotificationManager, news_reach_every_processor_of_their_key) {
    NotificationManager manager;
    manager.init();
    std::vector<std::string> heard;
    const char* const keys[] = {"a", nullptr, "b", "a"}; // one without a key hears nothing
    for (const char* key : keys)
        manager.addNotificationProcessor(std::make_shared<Recorder>(key, heard));

    // init has tied the manager to this event, so the news take the same way as those that come
    // with a reply.
    auto& news = HttpClient::getSingleton().notificationEvent;
    for (const auto& [key, value] : {std::pair{"a", "1"}, {"a", ""}, {"A", "2"}, {"b", "3"}})
        news(key, value);
    // Two processors have the key "a", hence a1 twice. "A" finds nobody, because keys are compared
    // with their case.
    EXPECT_THAT(heard, ElementsAre("a1", "a1", "b3"));
}

TEST(PlayerNotifications, amounts_become_what_the_server_says) {
    int charges = 0;
    // The number is kept to remove the listener below. The player lives longer than this test, and
    // the lambda refers to a local counter.
    const int listener = player().onChargeChanged + [&] { ++charges; };

    // Amounts replace each other: after 70 and 50 the player has 50, not 120. What can't be read
    // changes nothing.
    tell<NotificationCoin>(R"({"coin":70})");
    tell<NotificationCoin>(R"({"coin":50})");
    tell<NotificationCoin>("rubbish");
    EXPECT_EQ(player().getCoin().getValue(), 50u);

    tell<NotificationDiamond>(R"({"diamond":5,"total_diamond":60})");
    EXPECT_EQ(charges, 1);
    // This one brings charge_times as well and raises the event twice, so the count goes from 1 to
    // 3.
    tell<NotificationDiamond>(R"({"diamond":6,"total_diamond":61,"charge_times":2})");
    EXPECT_EQ(charges, 3);
    EXPECT_EQ(player().getDiamond().getValue(), 6u);
    EXPECT_EQ(player().getChargeTimes(), 2);
    player().onChargeChanged.removeEventListener(listener);

    // The current value may lie above the maximum and isn't cut down to it.
    tell<NotificationVP>(R"({"max_vp":100,"current_vp":120})");
    EXPECT_EQ(player().getVP().getMaxValue(), 100u);
    EXPECT_EQ(player().getVP().getValue(), 120u);

    tell<NotificationSP>(R"({"sp":4})");
    EXPECT_EQ(player().getCharacter().skillPoints, 4);

    tell<NotificationSweepTimes>(R"({"total_slaughter_time":8,"cur_buy_time":1})");
    EXPECT_EQ(player().getLeftSweepTimes(), 8);
    EXPECT_EQ(player().getCurBuySweepTimes(), 1);
}

TEST(PlayerNotifications, a_switch_that_is_not_mentioned_stays) {
    const Settings& settings = *Client::getSingleton().getSettings();
    tell<NotificationSwitches>(R"({"charge_switch":false})");
    EXPECT_FALSE(settings.isChargOpening());
    // Sent after the switch was turned off, so a missing key that was read as true would show
    // here.
    tell<NotificationSwitches>("{}");
    EXPECT_FALSE(settings.isChargOpening());
}
