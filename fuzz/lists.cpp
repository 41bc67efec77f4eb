/*
 * Drives a table view with changes, touches and scrolling taken from the input, and checks it
 * against a plain list of rows. The first bytes choose direction, fill order and number of rows.
 * Each act() then reads what to do, does it, runs one frame and compares the cells in use with the
 * rows. calmDown() lets everything settle and checks the places as well. The scene outlives the
 * runs, so each Owner takes its list out again.
 */
#include "Engine/Base/Clock.h"
#include "Engine/Director/Director.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Nodes/SceneNode.h"
#include "Engine/Rendering/Renderer.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Lists/UITableView.h"

#include <cstdlib>
#include <span>
#include <vector>

using namespace qelvo;

// Rows that come, go and slide about under a finger. Each cell shows the row of its index, and once all is
// calm, the visible rows stand at their places without a gap.
namespace {

struct Cell : engine::TableCell {
    Cell* clone() const override {
        auto* cell = engine::create<Cell>();
        cell->setContentSize(getContentSize());
        return cell;
    }
    int shown = 0;
};

struct Owner : UITabViewCtrl {
    explicit Owner(std::span<const uint8_t> input) : input(input) {
        auto* prototype = engine::create<Cell>();
        prototype->setContentSize({20, 20});
        list->init({90, 90});
        list->setCellInstance(prototype);
        using Scroll = engine::ScrollView::Direction;
        const uint8_t kind = next();
        list->setDirection(kind % 3 == 0 ? Scroll::horizontal : Scroll::vertical);
        attachTo(*list, static_cast<engine::TableView::FillOrder>(kind % 2));
        add(0, next() % 30);
        // The list asks its owner for the number of rows and the content of cells, so prototype,
        // owner and rows must be there first.
        list->reloadData();
        engine::Director::instance().getRunningScene()->addChild(list.get());
    }
    ~Owner() override { list->removeFromParent(); }

    unsigned numberOfCellsInTableView(engine::TableView*) override {
        return static_cast<unsigned>(rows.size());
    }
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override {
        static_cast<Cell*>(cell)->shown = rows.at(index);
    }

    void add(size_t index, size_t count) {
        // Each row gets a new number, so that a cell with the wrong row is noticed. All go in at
        // the same index: add(0, 3) on an empty list gives 3, 2, 1.
        while (count-- > 0)
            rows.insert(rows.begin() + static_cast<ptrdiff_t>(index), ++newest);
    }
    void remove(size_t index) { rows.erase(rows.begin() + static_cast<ptrdiff_t>(index)); }

    void act() {
        const uint8_t what = next();
        const unsigned index = rows.empty() ? 0 : next() % static_cast<unsigned>(rows.size());
        // Both 10 and 20 insert a row, but only 20 has the bit 16 set and takes 0.1 seconds.
        const float seconds = what & 16 ? 0.1f : 0;
        auto& touches = engine::Director::instance().touches();
        switch (what % 10) {
        case 0:
        case 1:
            add(index, 1);
            list->insertCellAtIndex(index, seconds);
            break;
        case 2:
            if (rows.empty())
                break;
            // The row goes first here, and the list is told after. Case 3 does it the other way
            // round.
            remove(index);
            list->removeCellAction(index, seconds);
            break;
        case 3: {
            if (rows.empty())
                break;
            // The list only closes a gap that can be seen. The rest is its owner's to mend, by a reload.
            const bool seen = list->cellAtIndex(index) != nullptr;
            list->removeCellAtIndex(index, seconds);
            remove(index);
            if (!seen)
                list->reloadData();
            // A gap that was seen is left to close by itself, and calmDown() reloads later.
            reloadIsDue = seen;
            break;
        }
        case 4:
            list->playEffect(static_cast<Towards>(next() % 2), static_cast<Direction>(next() % 4), seconds);
            break;
        case 5:
            list->setOffsetByIndex(static_cast<int>(index), seconds);
            break;
        case 6:
            touches.began(0, {50, 50});
            break;
        case 7:
            touches.moved(0, {static_cast<float>(next()), static_cast<float>(next())});
            break;
        case 8:
            touches.ended(0, {50, 50});
            break;
        case 9:
            list->reloadData();
            break;
        }
        step();
        // at() throws for an index without a row, so a cell left over from a removed row fails the
        // run too.
        for (const auto& cell : list->getUsedCells())
            require(static_cast<Cell*>(cell.get())->shown == rows.at(cell->getIdx()));
    }
    void calmDown() {
        // A finger that is still down could keep the list from coming to rest.
        engine::Director::instance().touches().cancelAll();
        if (reloadIsDue)
            list->reloadData();
        list->playEffect(EFFECT_IN, TOP_TO_BOTTOM, 0.1f);
        // These are more than three seconds, while the changes and effects asked for here take 0.1
        // at most.
        for (int i = 0; i < 200; ++i)
            step();
        unsigned expected = list->getUsedCells().empty() ? 0 : list->getUsedCells().front()->getIdx();
        float length = 0;
        for (const auto& cell : list->getUsedCells()) {
            require(cell->getIdx() == expected++);
            require(distance(cell->getPosition(), list->offsetFromIndex(cell->getIdx())) < 0.1f);
            length += 20;
        }
        // Cells are 20 long and the list is 90. With 10 rows at least five cells must be in use,
        // with 3 rows all three.
        require(length >= std::min(90.f, 20.f * static_cast<float>(rows.size())));
    }
    static void step() {
        engine::Clock::instance().advance(1 / 60.);
        engine::Director::instance().step(1 / 60.f);
    }
    static void require(bool holds) {
        if (!holds)
            std::abort();
    }
    uint8_t next() {
        if (input.empty())
            return 0;
        const uint8_t value = input.front();
        input = input.subspan(1);
        return value;
    }

    std::span<const uint8_t> input;
    std::vector<int> rows;
    int newest = 0;
    bool reloadIsDue = false;
    engine::Ref<UITableView> list = engine::Ref<UITableView>::adopt(new UITableView);
};

} // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    engine::Clock::instance().setSpeed(0);
    engine::Director::instance().renderer().setGLEnabled(false);
    engine::Director::instance().replaceScene(engine::create<engine::SceneNode>());
    // Owner adds its list to the running scene, so there must be one before the first run.
    engine::Director::instance().step(0);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Owner owner({data, size});
    // This ends because each act() uses up at least one byte.
    while (!owner.input.empty())
        owner.act();
    owner.calmDown();
    return 0;
}
