// Lists of 100 and of 10,000 rows. A frame that scrolls must cost the same in both, keep only the visible
// cells alive and allocate nothing. Reloading and inserting may grow with the list, within a small part of a
// frame.

#include "BuildPaths.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Files/Files.h"
#include "Engine/Layout/LoaderLibrary.h"
#include "Engine/Nodes/SceneNode.h"
#include "Engine/Rendering/Renderer.h"
#include "Logic/Client.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UICellBase.h"
#include "Logic/UI/UISystem.h"
#include "Support/CountAllocations.h"
#include "Support/Files/TempDir.h"

#include <benchmark/benchmark.h>
#include <charconv>
#include <nlohmann/json.hpp>

using namespace qelvo;

namespace {

struct PetRow : UICellBase {
    // The names must match those in the layout that `Stage` writes. Each instance is counted, the
    // prototype too.
    PetRow() {
        bind("lblName", lblName);
        bind("barStars", barStars);
        ++made;
    }
    const char* getName() const override { return "pet_row"; }
    void show(unsigned number) {
        char text[16];
        // `to_chars` writes no terminating zero, so the text is given by its start and the end
        // that the call returns. An unsigned of 32 bits has at most 10 digits, which fit in 16
        // characters.
        lblName->setString({text, std::to_chars(text, text + sizeof text, number).ptr});
        barStars->setStarCount(static_cast<int>(number % 6));
    }

    engine::LabelTTF* lblName = nullptr;
    UIStarBar* barStars = nullptr;
    static inline int made = 0;
};

/// A list 480 points high with rows of 60, on a stage where nothing is drawn.
struct Stage : UITabViewCtrl {
    // The order matters: the layout file is written before the prototype is made from it, and the
    // list has its prototype and its source of rows before it loads.
    explicit Stage(unsigned rows) : rows(rows) {
        auto& director = engine::Director::instance();
        director.renderer().setGLEnabled(false);
        director.setFrameSize({1136, 640});
        director.setDesignResolution({1136, 640}, engine::Director::Fit::showAll);
        // The row's layout comes from the temporary folder, the pictures and the star bar from the
        // built content.
        engine::Files::instance().setSearchPaths({files.path(), BUILD_DIR "/content"});
        const auto row = R"({"class": "PetRow", "contentSize": [400, 60], "children": [
            {"class": "Sprite", "frame": "client/images/pet.png"},
            {"class": "LabelTTF", "name": "lblName", "string": "0"},
            {"file": "client/ui/ctrl/star_bar.ccbi", "name": "barStars"}]})"_json;
        const auto bytes = nlohmann::ordered_json::to_cbor(row);
        files.write(
            "client/ui/ctrl/pet_row.ccbi", {reinterpret_cast<const char*>(bytes.data()), bytes.size()});

        Client::getSingleton().imagePathConfig.init();
        auto& ui = Client::getSingleton().uiSystem;
        ui.init();
        // The layout names the class PetRow, which can only be made once it is registered.
        ui.getLoaderLibrary().add<PetRow>("PetRow");
        // The count is static and would carry over from the stage before. Reset here, it stands at
        // 1 once the prototype is made.
        PetRow::made = 0;
        list->init({400, 480});
        list->setCellInstance(ui.createFromLayoutCache("pet_row"));
        attachTo(*list);
        list->reloadData();
        scene->init();
        scene->addChild(list.get());
        director.replaceScene(scene.get());
        director.step(0);
    }
    ~Stage() override {
        engine::Director::instance().shutDown();
        Client::getSingleton().uiSystem.removeAll();
    }

    unsigned numberOfCellsInTableView(engine::TableView*) override { return rows; }
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override {
        // The cast holds because the list's cells come from the pet_row prototype.
        static_cast<PetRow*>(cell)->show(index);
    }

    /// Down the list, and from its end back to its top.
    void scroll() {
        // The offset rises towards 0, the end of the list. With 100 rows the content is 6,000 high
        // and the view 480, so the way is 5,520, or 240 steps of 23. As 23 doesn't divide 60, rows
        // cross the edge at varying places.
        const float y = list->getContentOffset().y + 23;
        list->setContentOffset({0, y > 0 ? list->minContainerOffset().y : y});
        engine::Director::instance().step(1 / 60.f);
    }

    unsigned rows;
    TempDir files;
    engine::Ref<UITableView> list = engine::Ref<UITableView>::adopt(new UITableView);
    engine::Ref<engine::SceneNode> scene = engine::Ref<engine::SceneNode>::adopt(new engine::SceneNode);
};

void scroll(benchmark::State& state) {
    Stage stage(static_cast<unsigned>(state.range(0)));
    stage.list->setContentOffset({0, -2000}); // through the longest texts
    // From -2000 the end is passed at step 87, so the jump back to the top is also behind before
    // counting starts.
    for (int i = 0; i < 300; ++i)
        stage.scroll();
    const size_t before = allocation_count;
    for (auto _ : state)
        stage.scroll();
    // The sum over all passes, not an average, so even a single allocation in thousands of frames
    // shows.
    state.counters["allocations"] = static_cast<double>(allocation_count - before);
    state.counters["cells"] = PetRow::made - 1; // without the prototype
}

void reload(benchmark::State& state) {
    Stage stage(static_cast<unsigned>(state.range(0)));
    for (auto _ : state)
        stage.list->reloadData();
}

void insert(benchmark::State& state) {
    Stage stage(static_cast<unsigned>(state.range(0)));
    for (auto _ : state) {
        // The list asks for the number of rows, so the new row must be in it before the insertion
        // is announced.
        ++stage.rows;
        stage.list->insertCellAtIndex(2, 0);
    }
}

BENCHMARK(scroll)->Arg(100)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(reload)->Arg(100)->Arg(10000)->Unit(benchmark::kMicrosecond);
// The list grows by one row a pass, so the number of passes is fixed: the sizes run from 100 to
// 600 and from 10,000 to 10,500.
BENCHMARK(insert)->Arg(100)->Arg(10000)->Iterations(500)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
