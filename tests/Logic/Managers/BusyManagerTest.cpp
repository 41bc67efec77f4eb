/*
 * Checks when the "network" window opens, shows its picture and closes, as requests begin with
 * showLoading and end with hideLoading. Requests are counted, so each begin needs its own end, and
 * the times given to play lie just before and just after each limit. The manager belongs to the
 * client singleton and outlives a test.
 */
#include "Logic/Managers/BusyManager.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;

namespace {

class BusyManagerTest : public WindowTest {
protected:
    BusyManagerTest() { EXPECT_TRUE(busy.init()); }
    // Ends a request that a failed test may have left open, which would otherwise keep the count
    // up for the next test.
    ~BusyManagerTest() override { busy.hideLoading(); }

    bool isOpen() const { return ui.isWndOpening("network"); }
    bool showsPicture() const { return isOpen() && ui.getWnd("network")->getChildren()[0]->isVisible(); }

    BusyManager& busy = Client::getSingleton().busyManager;
};

} // namespace

TEST_F(BusyManagerTest, a_quick_reply_comes_before_the_picture) {
    busy.showLoading(false);
    EXPECT_TRUE(isOpen());
    play(0.8f);
    EXPECT_FALSE(showsPicture());
    busy.hideLoading();
    EXPECT_FALSE(isOpen());
    play(2);
    EXPECT_FALSE(isOpen());
}

TEST_F(BusyManagerTest, the_window_waits_for_the_last_reply) {
    busy.showLoading(false);
    play(0.5f);
    busy.showLoading(false);
    // 0.5 + 0.6 = 1.1 seconds since the first request but 0.6 since the second, so the later one
    // must not restart the delay.
    play(0.6f);
    EXPECT_TRUE(showsPicture()) << "a second after the first request";
    play(2);
    busy.hideLoading();
    EXPECT_TRUE(isOpen());
    busy.hideLoading();
    EXPECT_FALSE(isOpen());

    // A reply that nobody waited for doesn't count for the next request.
    busy.hideLoading();
    busy.showLoading(false);
    EXPECT_TRUE(isOpen());
}

TEST_F(BusyManagerTest, a_picture_stays_for_a_second) {
    busy.showLoading(true);
    EXPECT_TRUE(showsPicture());
    play(0.3f);
    busy.hideLoading();
    // The reply came at 0.3; at 0.9 seconds the picture still stands, and at 1.1 the window is
    // gone.
    play(0.6f);
    EXPECT_TRUE(showsPicture());
    play(0.2f);
    EXPECT_FALSE(isOpen());
}

TEST_F(BusyManagerTest, without_a_table_the_layouts_text_stays) {
    writeTable("client/settings/ui/loading.txt", "path desc\n");
    writeLayout("client/ui/network.ccbi", R"({"class": "UINetwork", "children": [
        {"class": "Layer", "name": "layerContent", "children": [
            {"class": "Sprite", "name": "sprPicture"},
            {"class": "UIStyleLabelTTF", "name": "lblDesc", "string": "One moment"}]}]})");
    // The constructor's init ran before this table was written, so it takes another one to read
    // the table without rows.
    busy.init();
    busy.showLoading(true);
    ASSERT_TRUE(showsPicture());
    const auto& parts = ui.getWnd("network")->getChildren()[0]->getChildren();
    EXPECT_FALSE(parts[0]->isVisible());
    EXPECT_EQ(dynamic_cast<UIStyleLabelTTF&>(*parts[1]).getString(), "One moment");
}

TEST_F(BusyManagerTest, the_next_request_keeps_the_window_open) {
    busy.showLoading(true);
    play(0.3f);
    busy.hideLoading();
    busy.showLoading(false);
    // The first reply left a closing due at the end of the picture's second; the new request has
    // to call it off.
    play(2);
    EXPECT_TRUE(isOpen());
}

TEST_F(BusyManagerTest, after_a_payment_the_window_stays_until_the_hand_rests) {
    const auto pay = [this] {
        busy.waitForRest();
        busy.showLoading(false);
        busy.hideLoading();
    };
    pay();
    play(0.2f);
    busy.noteTap();
    // 0.45 seconds after the reply but 0.25 after the tap, so the tap has started the wait anew.
    // At 0.35 after the tap the hand counts as resting.
    play(0.25f);
    EXPECT_TRUE(isOpen());
    play(0.1f);
    EXPECT_FALSE(isOpen());

    pay();
    for (int tap = 0; tap < 9; ++tap) {
        busy.noteTap();
        play(0.1f);
    }
    EXPECT_TRUE(isOpen());
    busy.noteTap();
    // The tenth tap falls at 0.9 seconds and the check at 1.05: a mere 0.15 after a tap, yet past
    // the limit of one second for the whole wait.
    play(0.15f);
    EXPECT_FALSE(isOpen()) << "after a second it doesn't wait any longer";

    busy.showLoading(false);
    busy.hideLoading();
    EXPECT_FALSE(isOpen()) << "the next request cost nothing";
}
