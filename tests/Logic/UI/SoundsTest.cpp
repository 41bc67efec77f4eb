/*
 * Listens to the sounds that windows, buttons, lists, cards and number effects make. The fixture
 * loads a small sound table whose names describe the occasion, and HeardSounds logs what is played
 * under these names. after() clears the log, performs one action, lets two seconds pass and
 * returns what was heard, so late sounds are included and earlier ones are not. The tests then
 * compare the names, or count them where many sounds overlap.
 */
#include "Core/Represent/AnimationManager.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/Managers/SoundManager.h"
#include "Logic/UI/Ctrl/Texts/UIBeatsNumber.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Motion/UIExplosionEffect.h"
#include "Logic/UI/Motion/UIFlipCards.h"
#include "Logic/UI/UICellBase.h"
#include "Support/Stage/HeardSounds.h"
#include "Support/Stage/WindowTest.h"

#include <algorithm>
#include <gmock/gmock.h>

using namespace qelvo;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// What windows and controls sound like, by the names that the sounds have here.
class SoundsTest : public WindowTest {
protected:
    // The sounds 31 to 34 are handed over by the tests, through a window table, a setter or an
    // effect's data. Those from 2001 on are played by the controls without a test naming them, so
    // their ids must match the ones the controls use.
    SoundsTest() {
        TabFile sounds;
        sounds.read("sound_id\tsound_file\n31\topen\n32\tclose\n33\tbeat\n34\tarrival\n2001\tclick\n"
                    "2010\tburst\n2012\tflip\n2017\trefusal\n2036\trow\n2038\ttick\n");
        Client::getSingleton().getSoundManager()->init(sounds);
    }

    template<class F> std::vector<std::string> after(F act) {
        heard.log.clear();
        act();
        play(2);
        return heard.log;
    }

    test::HeardSounds heard;
};

struct Rows : UITabViewCtrl {
    struct Cell : UICellBase {
        const char* getName() const override { return "sounding_row"; }
    };
    // Fifty rows of 20 points are far more than the view of 200 holds, so the list can be dragged.
    unsigned numberOfCellsInTableView(engine::TableView*) override { return 50; }
};

} // namespace

TEST_F(SoundsTest, a_window_sounds_each_time_it_is_shown_and_when_it_closes) {
    useWindows("wndname z_order path open_sound close_sound\n"
               "box 3 client/ui/msg_box.ccbi 31 32\nquiet 3 client/ui/msg_box.ccbi\n");
    EXPECT_THAT(after([&] { ui.openWnd("box"); }), ElementsAre("open"));
    // The window is still open, and opening it again must sound again. The entry "quiet" leaves
    // its sound columns out and makes no noise.
    EXPECT_THAT(after([&] { ui.openWnd("box"); }), ElementsAre("open"));
    EXPECT_THAT(after([&] { ui.closeWnd("box"); }), ElementsAre("close"));
    EXPECT_THAT(after([&] { ui.openWnd("quiet"); }), IsEmpty());
}

TEST_F(SoundsTest, a_button_clicks_or_refuses_at_once) {
    auto* button = UIControlButton::create("OK", "", 20.f);
    button->setPosition(200, 100);
    scene->addChild(button);
    tap({200, 100});
    // Read straight from the log, without the two seconds of after(), because the click has to
    // come with the tap.
    EXPECT_THAT(heard.log, ElementsAre("click"));
    button->setEnabled(false, nullptr);
    EXPECT_THAT(after([&] { tap({200, 100}); }), ElementsAre("refusal"));
    // Switching the sounds off silences the refusal too; the button is still disabled here.
    button->setSoundEffectEnable(false);
    EXPECT_THAT(after([&] { tap({200, 100}); }), IsEmpty());
}

TEST_F(SoundsTest, a_list_ticks_under_the_finger_and_not_when_code_scrolls_it) {
    ui.getLoaderLibrary().add<Rows::Cell>("SoundingRow");
    writeLayout("client/ui/ctrl/sounding_row.ccbi", R"({"class": "SoundingRow", "contentSize": [100, 20]})");
    writeLayout("client/ui/ctrl/list.ccbi", R"({"class": "UITableView", "contentSize": [100, 200],
        "direction": 1, "container": "client/ui/ctrl/sounding_row.ccbi"})");
    auto* list = control<UITableView>("list");
    Rows rows;
    // The controller is attached before the reload, which needs its number of rows.
    rows.attachTo(*list);
    list->reloadData();

    EXPECT_THAT(after([&] { list->setOffsetByIndex(20); }), IsEmpty());
    EXPECT_THAT(after([&] { tap({50, 100}); }), ElementsAre("row"));
    const auto dragged = after([&] {
        press({50, 50});
        drag({50, 100});
        drag({50, 150});
        lift({50, 150});
    });
    EXPECT_THAT(dragged, Contains("tick"));
    // Each() also accepts an empty log, so Contains() is needed beside it. Together they demand at
    // least one tick and exclude the sound of a tapped row.
    EXPECT_THAT(dragged, Each("tick"));
    // `rows` is a local object and ends with this test, so the list leaves the stage while its
    // controller still exists.
    list->removeFromParent();
}

TEST_F(SoundsTest, cards_flip_and_gains_beat_and_burst) {
    auto* front = engine::create<engine::Node>();
    auto* back = engine::create<engine::Node>();
    scene->addChild(front);
    scene->addChild(back);
    const auto cards = engine::Ref<UIFlipCards>::adopt(new UIFlipCards);
    cards->initNode(front, back);
    EXPECT_THAT(after([&] { cards->runAction(0.5f); }), ElementsAre("flip"));

    auto* number = control<UIBeatsNumber>("beats_number");
    number->setSoundId(33);
    EXPECT_THAT(after([&] { number->setNumber(500, true); }), ElementsAre("beat"));
    // A number that falls from 500 to 100 does not beat, even though the change is animated.
    EXPECT_THAT(after([&] { number->setNumber(100, true); }), IsEmpty());

    writeTable("animations.txt", "animation_id plist_path duration\n7 client/images/hop.json 0.8\n");
    TabFile table;
    ASSERT_TRUE(table.open("animations.txt"));
    Client::getSingleton().animationManager.init(table);
    auto* effect = engine::create<UIExplosionEffect>();
    scene->addChild(effect);
    // The second value is the sound of a piece arriving, here 34; the third is where the pieces
    // go.
    effect->addEffectInfo({7, 34, {1000, 600}});
    // The callback is left empty, so showEffect() has to do without one. The two seconds of
    // after() are long enough for the pieces to arrive.
    const auto burst = after([&] { effect->showEffect({100, 100}, 5'000, 7, {}); });
    // Bursts and arrivals mix in the log, so they are counted one by one. The arrivals are thinned
    // out: a hundred pieces give ten sounds.
    EXPECT_EQ(std::count(burst.begin(), burst.end(), "burst"), 3);
    EXPECT_EQ(std::count(burst.begin(), burst.end(), "arrival"), 10) << "of a hundred";
}
