/*
 * Drives a table of 100 by 100 with the bytes of the input: one operation, one check and one
 * director step per turn, until the bytes end or the table is dropped. The owner is both data
 * source and delegate, so the table's requests for rows, sizes and cells come to it, and the
 * callbacks for touches and scrolling lead back into the operations. The scene is made once and
 * shared by all inputs, so each owner has to leave it as it was found.
 */
#include "Input.h"

#include "Engine/Base/Clock.h"
#include "Engine/Controls/TableView.h"
#include "Engine/Director/Director.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Nodes/SceneNode.h"
#include "Engine/Rendering/Renderer.h"

#include <cstdlib>

using namespace qelvo::engine;

// A table under a restless finger, whose owner reloads, scrolls, resizes, moves and drops it inside its own
// calls. The cells in use stay sorted, one for each index, and all hang in the container.
namespace {

class Owner : public TableDataSource, public TableDelegate {
public:
    explicit Owner(Input input) : input(input) {
        table = create<TableView>(Size{100, 100});
        table->setDataSource(this);
        table->setDelegate(this);
        Director::instance().getRunningScene()->addChild(table.get());
    }
    ~Owner() override {
        // The scene stays for the next input, while the table has been given a pointer to this
        // owner, which is about to go.
        if (table)
            table->removeFromParent();
    }

    unsigned numberOfCellsInTableView(TableView*) override { return rows; }
    Size tableCellSizeForIndex(TableView*, unsigned index) override {
        // Sizes run from 10 to 59 and vary between neighbours: index 7 gives 59, index 8 gives 16.
        const auto size = static_cast<float>(10 + index * 7 % 50);
        return {size, size};
    }
    TableCell* tableCellAtIndex(TableView* table, unsigned index) override {
        // Indices 15, 31, 47 and so on have no cell, so the table meets gaps.
        if (index % 16 == 15)
            return nullptr;
        TableCell* cell = table->dequeueCell();
        return cell ? cell : create<TableCell>();
    }
    void tableCellTouched(TableView*, TableCell*) override { act(); }
    void scrollViewDidScroll(ScrollView*) override {
        // An operation may scroll the table again, so without this limit the nesting would have no
        // bound here.
        if (depth < 2)
            act();
    }

    void act() {
        if (!table)
            return;
        ++depth;
        // The outermost act has depth 1 and holds a reference, so a table dropped in a nested act
        // still outlives the calls around it.
        const Ref<TableView> held = depth % 2 ? table : nullptr;
        const uint8_t what = next();
        // From -128 to 127.
        const float amount = static_cast<float>(next()) - 128;
        auto& touches = Director::instance().touches();
        switch (what % 16) {
        case 0:
            rows = next();
            table->reloadData();
            break;
        case 1:
            table->setContentOffset({amount, -amount}, next() % 2);
            break;
        case 2:
            table->setScrollDistance({amount, amount});
            break;
        case 3:
            table->setContentSize({std::abs(amount), 100});
            break;
        case 4:
            table->setVerticalFillOrder(static_cast<TableView::FillOrder>(next() % 2));
            break;
        case 5:
            table->setDirection(static_cast<ScrollView::Direction>(next() % 3));
            break;
        case 6:
            rows += 1;
            table->updateCellPositions();
            // The index is a raw byte and may lie beyond the last row.
            table->updateCellAtIndex(next());
            break;
        case 7:
            table->setBounces(next() % 2);
            break;
        case 8:
            if (!table->getUsedCells().empty())
                table->moveCellOutOfSight(table->getUsedCells().front().get());
            break;
        case 9:
            table->removeFromParent(next() % 2);
            Director::instance().getRunningScene()->addChild(table.get());
            break;
        case 10:
            // One byte value in 256 drops the table, since the main loop ends with it and the rest
            // of the input goes unread.
            if (next() == 7) {
                table->removeFromParent();
                table = nullptr;
            }
            break;
        case 11:
            touches.began(next() % 2, {50, 50});
            break;
        case 12:
        // Two remainders lead here, so moves come up twice as often as other touch operations.
        case 13:
            touches.moved(next() % 2, {50 + amount, 50 - amount});
            break;
        case 14:
            touches.ended(next() % 2, {50, 50});
            break;
        case 15:
            table->setContainer(nullptr);
            break;
        }
        --depth;
    }
    void check() const {
        unsigned least = 0;
        for (const auto& cell : table->getUsedCells()) {
            // least is the lowest index the next cell may have: after a cell at 4 it is 5, so a
            // duplicate or a step back aborts, while a gap passes.
            if (cell->getIdx() < least || cell->getParent() != table->getContainer())
                std::abort();
            least = cell->getIdx() + 1;
        }
    }
    uint8_t next() { return input.next(); }

    Input input;
    Ref<TableView> table;
    unsigned rows = 20;
    int depth = 0;
};

} // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    Clock::instance().setSpeed(0);
    Director::instance().renderer().setGLEnabled(false);
    // Owner adds its table to the running scene, so there must be one before the first input.
    Director::instance().replaceScene(create<SceneNode>());
    Director::instance().step(0);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Owner owner({data, size});
    while (!owner.input.empty() && owner.table) {
        owner.act();
        if (owner.table)
            owner.check();
        Director::instance().step(1 / 60.f);
    }
    // The director is shared by all inputs, so a finger still down would carry over. The owner is
    // still alive here to receive callbacks.
    Director::instance().touches().cancelAll();
    return 0;
}
