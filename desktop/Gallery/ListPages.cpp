/*
 * Shows three kinds of list: a long table whose rows come and go, places that open to show their
 * tasks, and a photo album. On the first two pages, onLoaded connects the page to the list before
 * the reload, and the list then calls back for counts and cells, which the page fills from its own
 * data. The album page instead hands over its photos at once and follows changes through a
 * callback. Pages and cells bind their members in their constructors, so the pointers can be used
 * once the layout is loaded.
 */
#include "Pages.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "LayoutPage.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/Lists/UIAlbum.h"
#include "Logic/UI/Lists/UIExpandableView.h"
#include "Logic/UI/UICellBase.h"

#include <algorithm>
#include <numeric>

using namespace qelvo;

namespace gallery {

namespace {

class ListRow : public UICellBase {
public:
    ListRow() {
        bind("panel", panel);
        bind("lblName", lblName);
        bind("barStars", barStars);
        on("onClickBtnLetGo", &ListRow::onClickBtnLetGo);
    }
    const char* getName() const override { return "../gallery/list_row"; } // beside the pages

    void setPet(int number) {
        lblName->setString("Pet " + std::to_string(number));
        barStars->setStarCount(number % 5 + 1);
        // Inserted pets have negative numbers and stand out in green. White has to be set as well,
        // since a recycled row may still be green.
        panel->setColor(number < 0 ? engine::Color3{120, 255, 160} : engine::Color3{255, 255, 255});
    }
    // The page sets this each time it fills the row; calling it while empty would throw.
    std::function<void(unsigned row)> onLetGo;

private:
    // Asks for the index at the time of the click, as rows move when others are inserted or
    // removed.
    void onClickBtnLetGo() { onLetGo(getIdx()); }

    engine::NineSlice* panel = nullptr;
    engine::LabelTTF* lblName = nullptr;
    UIStarBar* barStars = nullptr;
};

/// Ten thousand pets that come and go.
class ListPage : public UIWndBase, UITabViewCtrl {
public:
    ListPage() : pets(10000) {
        // Pets are numbered from 1, so index 0 holds pet 1 and index 9999 holds pet 10000.
        std::iota(pets.begin(), pets.end(), 1);
        bind("tabView", tabView);
        bind("lblReport", lblReport);
        bind("btnBounce", btnBounce);
        on("onClickBtnInsert", &ListPage::onClickBtnInsert);
        on("onClickBtnFirst", &ListPage::onClickBtnFirst);
        on("onClickBtnMiddle", &ListPage::onClickBtnMiddle);
        on("onClickBtnLast", &ListPage::onClickBtnLast);
        on("onClickBtnEffect", &ListPage::onClickBtnEffect);
        on("onClickBtnBounce", &ListPage::onClickBtnBounce);
    }

    void onLoaded() override {
        attachTo(*tabView);
        tabView->reloadData();
    }

private:
    unsigned numberOfCellsInTableView(engine::TableView*) override {
        return static_cast<unsigned>(pets.size());
    }
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override {
        auto* row = dynamic_cast<ListRow*>(cell);
        row->setPet(pets[index]);
        row->onLetGo = [this](unsigned gone) {
            // The pet is reported before the erase, while its number can still be read. The erase
            // comes before removeCellAction, because the list takes its count from pets.
            report("Good-bye, pet ", pets[gone]);
            pets.erase(pets.begin() + gone);
            tabView->removeCellAction(gone, 0.2f);
        };
    }
    void onTabCellTouched(UICellBase* cell) override { report("Touched pet ", pets[cell->getIdx()]); }

    void onClickBtnInsert() {
        const auto& cells = tabView->getUsedCells();
        // The new pet takes the index of the second cell in use, or 0 with fewer than two cells.
        // If the cells in use start with 40 and 41, it gets index 41 and the pet that was there
        // moves to 42.
        const unsigned second = cells.size() < 2 ? 0 : cells[1]->getIdx();
        // Counts down from 0, so the first new pet is -1 and the next -2, and neither clashes with
        // the numbers from 1 to 10000.
        pets.insert(pets.begin() + second, --newest);
        tabView->insertCellAtIndex(second, 0.2f);
        report("A new one: pet ", newest);
    }
    void onClickBtnFirst() { tabView->adjustPositionByIndex(0, 0.5f); }
    // While the list still has its first 10000 pets, this is index 5000, which holds pet 5001.
    void onClickBtnMiddle() { tabView->adjustPositionByIndex(static_cast<int>(pets.size()) / 2, 0.5f); }
    void onClickBtnLast() { tabView->adjustPositionByIndex(static_cast<int>(pets.size()) - 1, 0.5f); }
    void onClickBtnEffect(engine::Control* sender, unsigned) {
        // The button's tag packs two choices into one number: tag 6 gives Towards 1 and Direction
        // 2. Tags in the layout have to follow this scheme.
        const int effect = sender->getTag();
        tabView->playEffect(Towards{effect / 4}, Direction{effect % 4}, 0.3f, 0.2f, true, bounce);
    }
    void onClickBtnBounce() {
        // Plays nothing by itself; the flag is read when the next effect starts.
        bounce = !bounce;
        btnBounce->setTitleLabelString(bounce ? "Bounce: on" : "Bounce: off");
    }
    void report(const char* what, int pet) { lblReport->setString(what + std::to_string(pet)); }

    std::vector<int> pets;
    int newest = 0;
    bool bounce = false;
    UITableView* tabView = nullptr;
    engine::LabelTTF* lblReport = nullptr;
    UIControlButton* btnBounce = nullptr;
};

// One class serves both places and tasks, so the same cell can be reused for either.
class ExpandableRow : public UICellBase {
public:
    ExpandableRow() {
        bind("panel", panel);
        bind("sprArrow", sprArrow);
        bind("sprBox", sprBox);
        bind("sprTick", sprTick);
        bind("lblText", lblText);
    }
    const char* getName() const override { return "../gallery/expandable_row"; }

    void setPlace(const std::string& name, bool expanded) {
        show(name, true, false);
        // The arrow is turned a quarter while the place is closed. setTask can leave the rotation
        // alone, because show hides the arrow for tasks.
        sprArrow->setRotation(expanded ? 0 : -90);
    }
    void setTask(const std::string& name, bool done) { show(name, false, done); }

private:
    // Sets the text, the colour and the visibility of all three sprites on every call, so that
    // nothing of a reused cell's former role remains.
    void show(const std::string& text, bool place, bool done) {
        lblText->setString(text);
        panel->setColor(place ? engine::Color3{255, 255, 255} : engine::Color3{150, 170, 200});
        sprArrow->setVisible(place);
        sprBox->setVisible(!place);
        sprTick->setVisible(done);
    }

    engine::NineSlice* panel = nullptr;
    engine::Sprite* sprArrow = nullptr;
    engine::Sprite* sprBox = nullptr;
    engine::Sprite* sprTick = nullptr;
    engine::LabelTTF* lblText = nullptr;
};

/// Places with tasks that can be ticked off.
class ExpandablePage : public UIWndBase, UIExpandableViewDataSource, UIExpandableViewDelegate {
public:
    ExpandablePage() {
        bind("tabView", tabView);
        bind("lblReport", lblReport);
    }

    void onLoaded() override {
        tabView->expandDataSource = this;
        tabView->expandDelegate = this;
        tabView->reloadData();
        // Both indices count from 0, so these two lines open "Forest 森林" and tick its first task,
        // "Follow the tracks".
        tabView->setExpanded(1, true);
        tabView->setCellCheck(1, 0, true, false);
    }

private:
    struct Place {
        const char* name;
        std::vector<const char*> tasks;
    };

    unsigned numberOfParentNode(engine::TableView*) override { return static_cast<unsigned>(places.size()); }
    // The last place has no tasks, so the list must cope with an answer of 0.
    unsigned numberOfChildrenNode(engine::TableView*, unsigned place) override {
        return static_cast<unsigned>(places[place].tasks.size());
    }
    void onParentCellAtIndex(engine::TableCell* cell, unsigned place, bool expanded, bool) override {
        dynamic_cast<ExpandableRow*>(cell)->setPlace(places[place].name, expanded);
    }
    void onChildrenCellAtIndex(
        engine::TableCell* cell, unsigned place, unsigned task, bool checked, bool) override {
        dynamic_cast<ExpandableRow*>(cell)->setTask(places[place].tasks[task], checked);
    }
    // The name has to be spelled as in the base class, or override would not compile.
    void onPanrentCellTouched(UICellBase*, unsigned place, bool expanded) override {
        lblReport->setString(std::string(places[place].name) + (expanded ? " opened" : " closed"));
    }
    void onChildrenCellTouched(UICellBase*, unsigned place, unsigned task) override {
        // Flips the tick first, so that the count reported below already includes this task.
        tabView->setCellCheck(place, task, !tabView->isCellChecked(place, task), true);
        lblReport->setString(std::to_string(tabView->getCellChecked().size()) + " done");
    }

    // Cells are filled by their position in this list and in its tasks, so changing the order also
    // changes which task onLoaded ticks.
    const std::vector<Place> places{
        {"Meadow", {"Find the blue hopper", "Feed three pets", "Rest under the old tree"}},
        {"Forest 森林",
            {"Follow the tracks", "Light the lanterns", "Win a fight at night", "Bring back the key"}},
        {"Lake", {"Cross it by boat", "Catch a rare pet"}},
        {"Mountain", {"Reach the hut", "Ring the bell"}},
        {"Harbour",
            {"Meet the captain", "Trade a shell", "Watch the ships", "Hear an old tale", "Sail away"}},
        {"An empty place", {}},
    };
    UIExpandableView* tabView = nullptr;
    engine::LabelTTF* lblReport = nullptr;
};

class AlbumPage : public UIWndBase {
public:
    AlbumPage() {
        bind("album", album);
        bind("lblReport", lblReport);
        on("onClickBtnBack", &AlbumPage::onClickBtnBack);
        on("onClickBtnNext", &AlbumPage::onClickBtnNext);
    }

    void onLoaded() override {
        // The files are numbered from 1 but the album counts from 0, hence the + 1 in the report.
        // The 4 here and the one in that text have to change together.
        for (int i = 1; i <= 4; ++i) {
            auto* photo = engine::create<engine::Sprite>();
            photo->initWithFile("client/images/photo_" + std::to_string(i) + ".png");
            album->addPhoto(photo);
        }
        album->setOnPhotoChangeBegan([this](int index) {
            // This is the only place that changes shown, so Back and Next start from the photo the
            // album last reported.
            shown = index;
            lblReport->setString("Photo " + std::to_string(index + 1) + " of 4");
        });
        album->showPhoto(0, true);
    }

private:
    void onClickBtnBack() { album->showPhoto(shown - 1, false); }
    void onClickBtnNext() { album->showPhoto(shown + 1, false); }

    UIAlbum* album = nullptr;
    engine::LabelTTF* lblReport = nullptr;
    int shown = 0;
};

// Registers a cell class under the name by which layouts refer to it.
template<class Cell> void add_cell(const char* name) {
    client().uiSystem.getLoaderLibrary().add<Cell>(name);
}

} // namespace

engine::Node* list_page() {
    // Has to come before the page is read, since loading it ends in a reload that needs rows.
    add_cell<ListRow>("ListRow");
    return page_from_layout<ListPage>("list");
}
engine::Node* expandable_page() {
    add_cell<ExpandableRow>("ExpandableRow");
    return page_from_layout<ExpandablePage>("expandable");
}
engine::Node* album_page() {
    return page_from_layout<AlbumPage>("album");
}

} // namespace gallery
