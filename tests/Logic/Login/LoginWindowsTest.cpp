/*
 * Drives the two login windows by taps on fixed points and checks what their callbacks report: the
 * index of a zone, or the gender of the hero. The fixture stores the zone in a member that starts
 * with an impossible value, so a tap that reaches nobody can be told from one that chose zone 0.
 * The zone of last time comes from the saved profile, which is therefore written before the list
 * is set.
 */
#include "Core/Profile/UserProfile.h"
#include "Logic/UI/Wnd/Login/UIAppleLogin.h"
#include "Logic/UI/Wnd/Login/UILogin.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;
using engine::Point;

namespace {

constexpr Point startButton{568, 184}, zoneButton{568, 284}, secondZone{568, 294}, outside{100, 320};
constexpr Point boy{388, 340}, girl{748, 340}, beginButton{568, 78};

class LoginWindowsTest : public WindowTest {
protected:
    // Makes one zone per letter, so "ABC" with 'B' gives three zones, the second recommended. The
    // default blank matches no letter and recommends none.
    static std::vector<ZoneInfo> zones(const std::string& codes, char recommended = ' ') {
        std::vector<ZoneInfo> zones;
        for (const char code : codes)
            zones.push_back({{code}, "", 0, {code}, "", code == recommended});
        return zones;
    }

    // Returns the last zone reported, which is an older one if this tap didn't reach the button.
    int login() {
        tap(startButton);
        return chosen;
    }

    int chosen = -100;
};

} // namespace

TEST_F(LoginWindowsTest, the_zone_of_last_time_is_chosen_else_the_recommended_one_of_the_first_four) {
    // C is remembered and wins over the recommended B. E is remembered but fifth, so B at index 1
    // is taken. A recommended E is fifth too, which leaves index 0, as does a remembered X that
    // isn't in the list.
    constexpr struct {
        const char *zones, *lastTime;
        char recommended;
        int chosen;
    } cases[] = {{"ABCDE", "C", 'B', 2}, {"ABCDE", "E", 'B', 1}, {"ABCDE", "", 'E', 0}, {"AB", "X", ' ', 0}};

    auto* window = ui.getWnd<UIAppleLogin>("apple_login");
    window->quickLoginCallback = [this](int zone) { chosen = zone; };
    window->show();
    for (const auto& expected : cases) {
        UserProfile profile;
        profile.setZoneCode(expected.lastTime);
        profile.save();
        window->setZoneList(zones(expected.zones, expected.recommended));
        EXPECT_EQ(login(), expected.chosen) << expected.zones << " " << expected.lastTime;
    }
}

TEST_F(LoginWindowsTest, a_zone_is_chosen_from_the_list) {
    UserProfile().save();
    int retries = 0;
    auto* window = ui.getWnd<UIAppleLogin>("apple_login");
    window->quickLoginCallback = [this](int zone) { chosen = zone; };
    window->retryZoneCallback = [&] { ++retries; };
    window->show();
    tap(zoneButton);
    EXPECT_EQ(retries, 1) << "there is nothing to choose from yet";

    window->setZoneList(zones("ABC"));
    tap(zoneButton);
    step();
    EXPECT_EQ(login(), -100) << "the list lies over the button";
    tap(outside);
    EXPECT_EQ(login(), 0);

    tap(zoneButton);
    step();
    tap(secondZone);
    EXPECT_EQ(login(), 1);
}

TEST_F(LoginWindowsTest, the_chosen_hero_begins_the_game_also_when_the_window_opens_again) {
    const auto begin = [this] {
        tap(beginButton);
        return chosen;
    };
    auto* window = ui.getWnd<UILogin>("login");
    window->show();
    tap(beginButton); // nobody listens
    window->beginGameCallback = [this](int gender) { chosen = gender; };
    EXPECT_EQ(begin(), UILogin::male);
    tap(girl);
    EXPECT_EQ(begin(), UILogin::female);

    // This reference keeps the window alive while it is hidden, so the same object with its choice
    // is shown again. The second hide checks that hiding twice does no harm.
    const engine::Ref<UILogin> kept = window;
    window->hide();
    window->hide();
    window->show();
    step();
    EXPECT_EQ(begin(), UILogin::female);
    tap(boy);
    EXPECT_EQ(begin(), UILogin::male);
}
