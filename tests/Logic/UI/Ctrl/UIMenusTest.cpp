/*
 * Checks the menu controls: UIMenuGroup, which folds and unfolds its buttons, UIPullDownMenu,
 * which combines a title button with such a group, and the small choosers UISelectBox and
 * UIPageBar. The tests tap at fixed positions, let the animations run and then read titles,
 * visibility and the choices told to the callbacks. Much of it concerns timing: taps, reversals
 * and removals that come while a list is still moving.
 */
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Logic/UI/Ctrl/Menus/UIMenuGroup.h"
#include "Logic/UI/Ctrl/Menus/UIPageBar.h"
#include "Logic/UI/Ctrl/Menus/UIPullDownMenu.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UISelectBox.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using engine::Node;
using engine::Point;
using testing::ElementsAre;
using testing::IsEmpty;

// Menu group

class UIMenuGroupTest : public WindowTest {
protected:
    UIMenuGroupTest() {
        writeLayout("client/ui/ctrl/group.ccbi", R"({"class": "UIMenuGroup", "children": [
            {"class": "Node", "position": [100, 0]}, {"class": "Node", "position": [200, 0]}]})");
        group = control<UIMenuGroup>("group");
        group->onFoldFinished = [this] { ++folds; };
    }
    /// Of the visible buttons.
    std::vector<float> places() {
        // Folded buttons are hidden, not removed, so an empty result means that the group is
        // folded away.
        std::vector<float> places;
        for (const Node* button : group->getChildren())
            if (button->isVisible())
                places.push_back(button->getPosition().x);
        return places;
    }

    // Holds the group while one test takes it out of its parent and adds it again. Without this
    // reference the removal could destroy it.
    engine::Ref<UIMenuGroup> group;
    int folds = 0;
};

TEST_F(UIMenuGroupTest, buttons_unfold_to_their_places_and_fold_away_one_after_the_other) {
    EXPECT_TRUE(group->isMenuFolded());
    EXPECT_THAT(places(), IsEmpty());

    group->unfoldMenu();
    // The state flips as soon as the movement starts, while the buttons still need about a tenth
    // of a second to arrive.
    EXPECT_FALSE(group->isMenuFolded());
    EXPECT_TRUE(group->isRunningAction());
    play(0.11f);
    EXPECT_FALSE(group->isRunningAction());
    EXPECT_THAT(places(), ElementsAre(100, 200));

    group->foldMenu();
    EXPECT_TRUE(group->isMenuFolded());
    play(0.11f);
    EXPECT_THAT(places(), IsEmpty());
    // onFoldFinished runs after unfolding as well as after folding, hence two calls.
    EXPECT_EQ(folds, 2);
}

TEST_F(UIMenuGroupTest, a_change_of_mind_or_a_closing_window_leaves_no_button_halfway) {
    group->unfoldMenu();
    play(0.05f);
    // Both calls come within one frame, with the buttons halfway out. The last one wins, and the
    // buttons must still reach 100 and 200, not places counted from where they were caught.
    group->foldMenu();
    group->unfoldMenu();
    play(0.2f);
    EXPECT_THAT(places(), ElementsAre(100, 200));

    group->foldMenu();
    play(0.04f);
    // The fold is cut off 0.04 seconds in, so its end never comes by itself. The buttons must be
    // hidden all the same when the group returns.
    group->removeFromParent(); // drops all actions
    scene->addChild(group.get());
    EXPECT_THAT(places(), IsEmpty());
}

// Pull-down menu

class UIPullDownMenuTest : public WindowTest {
protected:
    UIPullDownMenuTest() {
        menu = control<UIPullDownMenu>("pull_down_menu");
        menu->setCallBackFunc([this](int choice) { choices.push_back(choice); });
        step(0);
    }

    // The parts of the menu are found by type and exact position, so moving the title or the list
    // in the layout makes find return null.
    std::string title() { return find<UIControlButton>(71, 27)->getTitleLabel()->getString(); }
    Node* list() { return find<UIMenuGroup>(71, 92); }
    void toggle() {
        tap({71, 27});
        play(0.6f);
    }
    // Rows are 65 points apart and the first is at y 92, so choice 2 is tapped at y 222.
    void tapChoice(int choice) { tap({71, 92 + 65 * static_cast<float>(choice)}); }

    UIPullDownMenu* menu;
    std::vector<int> choices;

private:
    template<class C> C* find(float x, float y) {
        for (Node* part : menu->getChildren())
            if (auto* found = dynamic_cast<C*>(part); found && part->getPosition() == (Point{x, y}))
                return found;
        return nullptr;
    }
};

TEST_F(UIPullDownMenuTest, the_choice_is_reported_and_shows_until_the_menu_is_reset) {
    menu->initMenu({"Sort", "Level", "Stars", "Power"});
    EXPECT_EQ(title(), "Sort");
    toggle();
    EXPECT_EQ(menu->getContentSize(), (engine::Size{142, 285}));
    // The first text is the heading and not a choice. Choice 2 is therefore the fourth text,
    // Power.
    tapChoice(2);
    EXPECT_THAT(choices, ElementsAre(2));
    EXPECT_EQ(title(), "Power");
    // The menu shrinks at once and does not wait for the folding, which the next line lets finish.
    EXPECT_EQ(menu->getContentSize(), (engine::Size{142, 55}));
    play(0.6f);

    toggle();
    EXPECT_EQ(title(), "Sort") << "while it is open";
    toggle();
    EXPECT_EQ(title(), "Power");

    toggle();
    // Unlike a second tap on the title, hide also forgets the choice: the heading comes back, and
    // nothing is reported.
    menu->hide();
    EXPECT_EQ(title(), "Sort");
    EXPECT_FALSE(list()->isVisible());
    EXPECT_THAT(choices, ElementsAre(2));
}

TEST_F(UIPullDownMenuTest, taps_wait_until_the_list_stands) {
    menu->initMenu({"Sort", "Level", "Stars"});
    tap({71, 27});
    play(0.05f);
    // Only 0.05 seconds after opening, the rows are still moving. Neither this tap nor the one on
    // the title may count: nothing is chosen, and the list does not fold again.
    tapChoice(0);
    tap({71, 27});
    EXPECT_THAT(choices, IsEmpty());
    EXPECT_TRUE(list()->isVisible());
    play(0.1f);
    tapChoice(0);
    EXPECT_THAT(choices, ElementsAre(0));
}

TEST_F(UIPullDownMenuTest, an_open_list_goes_before_what_it_covers) {
    menu->initMenu({"Sort", "Level"});
    writeLayout("client/ui/ctrl/cover.ccbi", R"({"class": "UILayer", "contentSize": [400, 400]})");
    // The cover is added after the menu and lies over the first row at y 92. Without a higher
    // touch priority for the open list, it would take the tap.
    control<Node>("cover")->setPosition(0, 60); // drawn later
    toggle();
    tapChoice(0);
    EXPECT_THAT(choices, ElementsAre(0));
}

TEST_F(UIPullDownMenuTest, there_are_up_to_ten_choices_and_a_menu_without_any_stays_closed) {
    // One heading and 13 choices, of which the list keeps ten.
    menu->initMenu(std::vector<std::string>(14, "x"));
    EXPECT_EQ(list()->getChildren().size(), 10u);

    writeTable("texts.txt", "key text\nPULL_DOWN_NO_OPTIONS Nothing\n");
    Client::getSingleton().dictionary.open("texts.txt", 0, 1);
    // A heading alone and no text at all both leave nothing to choose. The title then comes from
    // the dictionary, and a tap must not open an empty list.
    for (const auto& texts : {std::vector<std::string>{"Sort"}, {}}) {
        menu->initMenu(texts);
        EXPECT_EQ(title(), "Nothing");
        toggle();
        EXPECT_FALSE(list()->isVisible());
    }
}

TEST_F(UIPullDownMenuTest, a_choice_may_fill_the_menu_anew) {
    // The callback replaces the rows while the tap on one of them is still being handled, so the
    // menu can't rely on the old rows after calling it.
    menu->setCallBackFunc([this](int) { menu->initMenu({"Then", "A", "B"}); });
    menu->initMenu({"First", "A"});
    toggle();
    tapChoice(0);
    step();
    EXPECT_EQ(title(), "Then");
    EXPECT_EQ(list()->getChildren().size(), 2u);
}

// Select box and page bar

struct UIChoiceTest : WindowTest {};

TEST_F(UIChoiceTest, a_select_box_shows_one_of_three_states) {
    auto* box = control<UISelectBox>("select_box");
    // Gives one letter for each child in drawing order, x for a visible one, so a single string
    // shows the whole state.
    const auto shown = [&] {
        std::string shown;
        for (const Node* part : box->getChildren())
            shown += part->isVisible() ? 'x' : '-';
        return shown;
    };
    EXPECT_EQ(shown(), "x---");
    box->setSelectMode(CellSelectState::ticked);
    EXPECT_EQ(shown(), "-xx-");
    box->setSelectMode(CellSelectState::notSelectable);
    EXPECT_EQ(shown(), "---x");
    // A value beyond the three states is shown like notSelectable.
    box->setSelectMode(CellSelectState{3});
    EXPECT_EQ(shown(), "---x");
}

TEST_F(UIChoiceTest, a_page_bar_reports_the_pages_that_count) {
    auto* bar = control<UIPageBar>("page_bar");
    std::vector<int> pages;
    bar->onClickPage = [&](int page) { pages.push_back(page); };
    const auto tapPage = [&](int page) { tap({34 + 68 * static_cast<float>(page), 28}); };
    tapPage(5);
    bar->pageCount = 6;
    tapPage(5);
    tapPage(6);
    // Page 5 is reported as 0 before pageCount is set and as 5 once there are six pages. Pages
    // count from 0, so page 6 is again one too many and gives 0.
    EXPECT_THAT(pages, ElementsAre(0, 5, 0));
}
