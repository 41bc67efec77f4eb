/*
 * Builds two pages: one places tables, a scroll view, a button and edit boxes by hand, the other
 * loads a window from a layout. PetTable is its own data source and delegate, so the engine asks
 * it for the count, sizes and cells and tells it about taps. Taps and button events end up as text
 * in labels on the same page, which is why those labels are made before the controls that write to
 * them.
 */
#include "Pages.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Controls/EditBox.h"
#include "Engine/Controls/TableView.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "LayoutPage.h"

#include <string>

using namespace qelvo::engine;

namespace gallery {

namespace {

/// A list of forty pets that tells which one was tapped.
class PetTable : public TableView, TableDataSource, TableDelegate {
public:
    using TableView::init;
    // The label is only borrowed and must live as long as the table, since taps write to it.
    bool init(Size viewSize, Direction direction, LabelTTF* report) {
        if (!TableView::init(viewSize))
            return false;
        report_ = report;
        setDirection(direction);
        setVerticalFillOrder(FillOrder::topDown);
        setDataSource(this);
        setDelegate(this);
        setTouchEnabled(true);
        // Comes last, because a reload needs the data source and asks for sizes, which depend on
        // the direction.
        reloadData();
        return true;
    }

private:
    unsigned numberOfCellsInTableView(TableView*) override { return 40; }
    Size tableCellSizeForIndex(TableView*, unsigned index) override {
        if (getDirection() == Direction::horizontal)
            return {90, getContentSize().height};
        // Rows 0, 4, 8 and so on are taller: ten of 84 points and thirty of 56 make 2520 in all.
        return {getContentSize().width, index % 4 == 0 ? 84.f : 56.f};
    }
    TableCell* tableCellAtIndex(TableView*, unsigned index) override {
        TableCell* cell = dequeueCell();
        if (!cell)
            cell = create<TableCell>();
        // A recycled cell still holds the panel, picture and number of its former row.
        cell->removeAllChildren();
        const Size size = tableCellSizeForIndex(this, index);
        cell->setContentSize(size);
        auto* panel = create<NineSlice>("client/images/panel.png");
        panel->setInsets({16, 16, 16, 16});
        panel->setContentSize({size.width - 4, size.height - 4});
        panel->setPosition(size.width / 2, size.height / 2);
        cell->addChild(panel);
        add_sprite(cell, "pet.png", {36, size.height / 2})->setScale(0.45f);
        add_text(cell, std::to_string(index), {72, size.height / 2});
        return cell;
    }
    void tableCellTouched(TableView*, TableCell* cell) override {
        report_->setString("Row " + std::to_string(cell->getIdx()));
    }

    LabelTTF* report_ = nullptr;
};

/// Binds one member and one handler of its layout.
class SampleWindow : public qelvo::UIWndBase {
public:
    SampleWindow() {
        bind("lblCount", lblCount);
        on("onClickBtnOK", &SampleWindow::onClickBtnOK);
    }

private:
    // Counts before it prints, so the first click shows 1.
    void onClickBtnOK() { lblCount->setString("Clicks: " + std::to_string(++clicks)); }

    LabelTTF* lblCount = nullptr;
    int clicks = 0;
};

} // namespace

Node* controls_page() {
    auto* page = create<Node>();
    LabelTTF* report = add_text(page, "Tap a row", {206, 40});
    auto* rows = create<PetTable>(Size{220, 440}, ScrollView::Direction::vertical, report);
    rows->setPosition(96, 70);
    page->addChild(rows);
    auto* columns = create<PetTable>(Size{400, 90}, ScrollView::Direction::horizontal, report);
    columns->setPosition(338, 420);
    page->addChild(columns);

    auto* view = create<ScrollView>(Size{400, 260});
    view->setPosition(338, 130);
    view->getContainer()->setContentSize({1136, 640});
    add_sprite(view->getContainer(), "meadow.png", {568, 320});
    // The view now shows x 400 to 800 and y 100 to 360 of its container. The offset can go from
    // -736 to 0 across and from -380 to 0 upwards before the container stops filling the view.
    view->setContentOffset({-400, -100});
    view->setTouchEnabled(true);
    page->addChild(view);
    add_text(page, "A picture to drag", {538, 100});

    LabelTTF* events = add_text(page, "No event yet", {898, 380});
    add_button(page, "A button", {898, 460},
        [events](unsigned event) { events->setString("Event " + std::to_string(event)); });

    auto* frame = create<NineSlice>("client/images/panel.png");
    frame->setInsets({16, 16, 16, 16});
    auto* box = create<EditBox>(Size{280, 50}, frame);
    box->setPosition(898, 280);
    box->setMaxLength(14);
    box->setPlaceHolder("Type a name 名字");
    page->addChild(box);
    // Made without a frame, and with a text of its own in place of a placeholder.
    auto* filled = create<EditBox>(Size{280, 50}, nullptr);
    filled->setPosition(898, 210);
    filled->setText("Filled before");
    page->addChild(filled);
    return page;
}

Node* layout_page() {
    return page_from_layout<SampleWindow>("sample_window");
}

} // namespace gallery
