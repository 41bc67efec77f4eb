/*
 * Shows the pages of the gallery on a test stage and works them by touch, at fixed points. A test
 * opens a page, taps or drags, lets time play so that animations can end, and then searches the
 * page's labels for the report it expects. The points are tied to the layout of the pages, so a
 * widget that moves there needs a new point here. Within a test the steps build on each other,
 * since the page keeps its state from one tap to the next.
 */
#include "desktop/Gallery/Pages.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;
using engine::Node;
using engine::Point;

class PagesTest : public WindowTest {
protected:
    // The page before is taken off first, so that taps and searches meet only the new one.
    Node* open(Node* page) {
        scene->removeAllChildren();
        scene->addChild(page);
        play(0.5f);
        return page;
    }
    /// Whether a text on the page says so.
    static bool shows(const Node* node, std::string_view text) {
        // The whole text has to match: "Page 1" isn't found in a label "Page 11".
        if (const auto* label = dynamic_cast<const engine::LabelTTF*>(node);
            label && label->getString() == text)
            return true;
        // A hidden child is skipped with everything below it.
        for (const Node* child : node->getChildren())
            if (child->isVisible() && shows(child, text))
                return true;
        return false;
    }
};

TEST_F(PagesTest, every_page_bears_taps_all_over) {
    for (const gallery::Page& page : gallery::framework_pages()) {
        SCOPED_TRACE(page.title);
        open(page.make());
        // Steps of 30 and 45 give 18 rows of 25 points, 450 taps on each page. Nothing is
        // compared: the page only has to survive.
        for (float y = 20; y < 560; y += 30)
            for (float x = 20; x < 1136; x += 45) {
                tap({x, y});
                step(0.05f);
            }
    }
}

TEST_F(PagesTest, buttons_tell_what_was_pressed) {
    const Node* page = open(gallery::buttons_page());
    const struct {
        Point at;
        const char* report;
    } cases[] = {
        {{268, 410}, "Event 32"},
        {{468, 410}, "Refused: it is disabled"},
        {{468, 270}, "Skipped for 5 diamonds"},
        {{668, 270}, "Refused: too dear"},
        {{942, 120}, "Page 11"},
    };
    for (const auto& [at, report] : cases) {
        tap(at);
        EXPECT_TRUE(shows(page, report)) << report;
    }
}

TEST_F(PagesTest, a_menu_opens_and_a_cover_keeps_it_from_being_tapped) {
    const Node* page = open(gallery::menus_page());
    // Opens the menu and picks the entry at that height, with half a second for each to take
    // effect.
    const auto choose = [&](float y) {
        tap({376, 107});
        play(0.5f);
        tap({376, y});
        play(0.5f);
    };
    choose(172);
    EXPECT_TRUE(shows(page, "By Level"));
    tap({768, 106}); // covers all
    // The cover swallows the tap that would open the menu, so the second tap finds no entry to
    // pick.
    choose(237);    // the first tap takes the cover away
    EXPECT_TRUE(shows(page, "By Level"));
    choose(237);
    EXPECT_TRUE(shows(page, "By Stars"));
}

TEST_F(PagesTest, pets_come_and_go_in_a_long_list) {
    const Node* page = open(gallery::list_page());
    // Rows are 68 high and counted downwards while y grows upwards: row 0 is at 496, row 2 at 360.
    const auto row = [](int place) { return Point{176, 496 - 68.f * static_cast<float>(place)}; };
    const struct {
        Point at;
        const char* report;
    } cases[] = {
        {row(1), "Touched pet 2"},
        {row(1) + Point{320, 0}, "Good-bye, pet 2"},
        {row(1), "Touched pet 3"},
        {{612, 420}, "A new one: pet -1"},
        {row(1), "Touched pet -1"},
        {row(2), "Touched pet 3"},
    };
    // The order matters. Once pet 2 is gone, pet 3 moves up into row 1; the new pet -1 then takes
    // row 1 and pushes pet 3 down to row 2.
    for (const auto& [at, report] : cases) {
        tap(at);
        play(0.5f);
        EXPECT_TRUE(shows(page, report)) << report;
    }

    // From row 6 to row 4 is 136 upwards, two rows, which brings pet 3 from row 2 to row 0.
    press(row(6));
    drag(row(4));
    play(0.3f);
    lift(row(4));
    play(0.5f);
    tap(row(0));
    EXPECT_TRUE(shows(page, "Touched pet 3"));

    tap({972, 420}); // to the end
    play(1);
    tap({140, 60});
    EXPECT_TRUE(shows(page, "Touched pet 10000"));

    tap({612, 246}); // the rows slide out, with their buttons
    play(1);
    // The button lies 320 to the right of its row's 176, hence 496.
    tap({496, 60});
    EXPECT_FALSE(shows(page, "Good-bye, pet 10000"));
    tap({972, 310}); // and in again
    play(1);
    tap({496, 60});
    EXPECT_TRUE(shows(page, "Good-bye, pet 10000"));
}

TEST_F(PagesTest, places_open_and_tasks_are_ticked) {
    const Node* page = open(gallery::expandable_page());
    const struct {
        float y;
        const char* report;
    } cases[] = {{512, "Meadow opened"}, {456, "2 done"}, {456, "1 done"}, {512, "Meadow closed"}};
    // The tap at 456 ticks a task and the next one unticks it, so the count goes from 1 to 2 and
    // back.
    for (const auto& [y, report] : cases) {
        tap({560, y});
        play(0.3f);
        EXPECT_TRUE(shows(page, report)) << report;
    }
}

TEST_F(PagesTest, photos_turn_by_finger_and_button) {
    const Node* page = open(gallery::album_page());
    // A pull of 200 to the left turns to the next photo.
    press({700, 300});
    drag({500, 300});
    lift({500, 300});
    play(1.5f);
    EXPECT_TRUE(shows(page, "Photo 2 of 4"));
    tap({956, 310});
    play(1.5f);
    EXPECT_TRUE(shows(page, "Photo 3 of 4"));
}
