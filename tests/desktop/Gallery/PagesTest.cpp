#include "desktop/Gallery/Pages.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Support/WindowTest.h"

using namespace qelvo;
using engine::Node;
using engine::Point;

class PagesTest : public WindowTest {
protected:
    Node* open(Node* page) {
        scene->removeAllChildren();
        scene->addChild(page);
        play(0.5f);
        return page;
    }
    /// Whether a text on the page says so.
    static bool shows(const Node* node, std::string_view text) {
        if (const auto* label = dynamic_cast<const engine::LabelTTF*>(node);
            label && label->getString() == text)
            return true;
        for (const Node* child : node->getChildren())
            if (child->isVisible() && shows(child, text))
                return true;
        return false;
    }
};

TEST_F(PagesTest, every_page_bears_taps_all_over) {
    for (const gallery::Page& page : gallery::all_pages()) {
        SCOPED_TRACE(page.title);
        open(page.make());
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
    const auto choose = [&](float y) {
        tap({180, 107});
        play(0.5f);
        tap({180, y});
        play(0.5f);
    };
    choose(172);
    EXPECT_TRUE(shows(page, "By Level"));
    tap({668, 80}); // covers all
    choose(237);    // the first tap takes the cover away
    EXPECT_TRUE(shows(page, "By Level"));
    choose(237);
    EXPECT_TRUE(shows(page, "By Stars"));
}
