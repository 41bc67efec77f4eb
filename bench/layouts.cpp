// A window of 200 nodes from its layout file, pictures and glyphs cached. Goal: under 2 ms.

#include "Engine/Files/Files.h"
#include "Engine/Layout/LayoutReader.h"
#include "Engine/Layout/LoaderLibrary.h"
#include "Engine/Nodes/Node.h"
#include "Engine/Textures/Image.h"
#include "Support/Files/TempDir.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

using namespace qelvo::engine;
using nlohmann::ordered_json;

namespace {

/// Ten rows of a list: background, icon, three texts, a button and a nested row of stars.
ordered_json window() {
    ordered_json rows = ordered_json::array();
    for (int i = 0; i < 10; ++i) {
        const std::string number = std::to_string(i);
        // The JSON library turns a braced list into an object only if every element is a pair that
        // starts with a string. So the list of named settings becomes an object, while {"50%",
        // "50%"} stays an array of two strings. The rows lie 60 apart and are 58 high.
        rows.push_back({{"class", "Node"}, {"name", "row" + number}, {"position", {20, i * 60}},
            {"contentSize", {600, 58}},
            {"children",
                {{{"class", "NineSlice"}, {"frame", "picture.png"}, {"contentSize", {"100%", "100%"}},
                     {"position", {"50%", "50%"}}, {"insets", {4, 4, 4, 4}}},
                    {{"class", "Sprite"}, {"name", "icon" + number}, {"position", {30, "50%"}},
                        {"frame", "picture.png"}, {"scale", 0.5}},
                    {{"class", "LabelTTF"}, {"name", "title" + number}, {"position", {150, 40}},
                        {"string", "等级 " + number}, {"fontSize", 24}},
                    {{"class", "LabelTTF"}, {"position", {150, 15}}, {"string", "A longer line of text"},
                        {"fontName", "Helvetica"}, {"fontSize", 18}, {"color", {255, 234, 59}}},
                    {{"class", "LabelTTF"}, {"name", "value" + number}, {"position", {400, "50%"}},
                        {"string", "1234"}, {"dimensions", {90, 0}}, {"horizontalAlignment", 2}},
                    {{"class", "Layer"}, {"position", {500, 4}}, {"contentSize", {90, 50}}, {"touch", true},
                        {"children",
                            {{{"class", "Sprite"}, {"position", {"50%", "50%"}}, {"frame", "picture.png"}},
                                {{"class", "LabelTTF"}, {"position", {"50%", "50%"}}, {"string", "OK"}}}}},
                    {{"file", "stars.ccbi"}, {"name", "stars" + number}, {"position", {220, 10}}}}}});
    }
    return {{"class", "Layer"}, {"children", rows}};
}

ordered_json stars() {
    ordered_json all = ordered_json::array();
    // The stars stand 16 apart, which is the width of the picture.
    for (int i = 0; i < 10; ++i)
        all.push_back({{"class", "Sprite"}, {"name", "star" + std::to_string(i)}, {"position", {i * 16, 8}},
            {"frame", "picture.png"}});
    return {{"class", "Node"}, {"children", all}};
}

// Counts the node itself and everything below it. A row describes 20 nodes: itself, five pictures
// and texts, the button with its two children, and the stars' parent with ten stars. Ten rows and
// the root make 201.
size_t count(const Node* node) {
    size_t sum = 1;
    for (const Node* child : node->getChildren())
        sum += count(child);
    return sum;
}

void window_from_layout(benchmark::State& state) {
    const TempDir folder;
    Files::instance().setSearchPaths({folder.path()});
    const auto write = [&](const char* name, const ordered_json& layout) {
        const auto bytes = ordered_json::to_cbor(layout);
        // CBOR is binary and may contain zero bytes, so the length is passed along with the
        // pointer.
        folder.write(name, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    };
    write("window.ccbi", window());
    // The window names this file in each row, so it must be there before the first read.
    write("stars.ccbi", stars());
    // 16 * 16 pixels of 4 bytes, all 255: an opaque white square.
    write_png({.width = 16, .height = 16, .rgba = std::vector<uint8_t>(16 * 16 * 4, 255)},
        folder.path("picture.png"));

    const auto library = Ref<LoaderLibrary>::adopt(new LoaderLibrary);
    // The reader finds the classes that a layout names through this library, so it has to be
    // filled before reading.
    library->addEngineClasses();
    size_t nodes = 0;
    for (auto _ : state) {
        const Node* root = LayoutReader(*library).read("window.ccbi", {1136, 640});
        // Counted before the pool is emptied, as nothing here holds on to the tree. A layout that
        // can't be read shows as 0 nodes.
        nodes = root ? count(root) : 0;
        // Inside the timed loop, so the cost of taking the window down is included and the trees
        // don't pile up from pass to pass.
        empty_autorelease_pool();
    }
    state.counters["nodes"] = static_cast<double>(nodes);
}

BENCHMARK(window_from_layout)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
