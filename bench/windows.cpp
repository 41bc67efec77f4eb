// Opening a window of 200 nodes: limits are 5 ms for the first time, 1 ms for every other. And a frame that
// shows a new toast or a new tip, which may take a small part of its 16 ms.

#include "BuildPaths.h"
#include "Engine/Base/Counted.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Host/Desktop/JavaMachine.h"
#include "Engine/Nodes/SceneNode.h"
#include "Engine/Rendering/Renderer.h"
#include "Engine/Textures/Textures.h"
#include "Logic/Client.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/UISystem.h"
#include "Support/Files/TempDir.h"

#include <benchmark/benchmark.h>
#include <cstdio>
#include <iostream>
#include <nlohmann/json.hpp>

using namespace qelvo;
using nlohmann::ordered_json;

namespace {

/// The window system on a stage, nothing drawn, and a window of 200 nodes that is kept and one that is not.
struct Stage {
    Stage() {
        auto& director = engine::Director::instance();
        director.renderer().setGLEnabled(false);
        director.setFrameSize({1136, 640});
        director.setDesignResolution({1136, 640}, engine::Director::Fit::showAll);
        engine::Files::instance().setSearchPaths({files.path(), BUILD_DIR "/content"});

        files.write("client/settings/ui/windows.txt", "wndname\tz_order\tpath\tneed_retain\tfull_window\n"
                                                      "kept\t3\tlarge.ccbi\t1\t1\n"
                                                      "fresh\t3\tlarge.ccbi\t0\t1\n"
                                                      "tips\t4\tclient/ui/tips.ccbi\t1\t0\n");
        const auto bytes = ordered_json::to_cbor(largeWindow());
        files.write("large.ccbi", {reinterpret_cast<const char*>(bytes.data()), bytes.size()});

        Client::getSingleton().imagePathConfig.init();
        ui.init();
        scene->init();
        scene->addChild(ui.getUIRootNode());
        director.replaceScene(scene.get());
        director.step(0);
    }
    ~Stage() {
        engine::Director::instance().shutDown();
        ui.removeAll();
    }

    /// Rows of a star bar with six stars, a picture, a frame and a label.
    static ordered_json largeWindow() {
        ordered_json rows = ordered_json::array();
        for (int i = 0; i < 22; ++i) {
            const int y = i * 28;
            rows.push_back({{"file", "client/ui/ctrl/star_bar.ccbi"}, {"position", {400, y}}});
            rows.push_back({{"class", "Sprite"}, {"frame", "client/images/pet.png"}, {"position", {40, y}}});
            rows.push_back(
                {{"class", "LabelTTF"}, {"string", "宠物 Pet " + std::to_string(i)}, {"position", {200, y}}});
        }
        return {{"class", "UIStarBar"}, {"contentSize", {1136, 640}}, {"children", rows}};
    }

    TempDir files;
    UISystem& ui = Client::getSingleton().uiSystem;
    engine::Ref<engine::SceneNode> scene = engine::Ref<engine::SceneNode>::adopt(new engine::SceneNode);
};

void open_and_close(benchmark::State& state, const char* name, bool picturesLoaded) {
    Stage stage;
    for (auto _ : state) {
        benchmark::DoNotOptimize(stage.ui.openWnd(name));
        state.PauseTiming();
        stage.ui.closeWnd(name);
        engine::empty_autorelease_pool();
        if (!picturesLoaded)
            engine::Textures::instance().removeAll();
        state.ResumeTiming();
    }
}

void toast_in_every_frame(benchmark::State& state) {
    Stage stage;
    int number = 0;
    for (auto _ : state) {
        stage.ui.showToast("宠物 Pet " + std::to_string(++number));
        engine::Director::instance().step(1 / 60.f);
    }
}

/// Its three texts are drawn by the Java side.
void tip_in_every_frame(benchmark::State& state) {
    Stage stage;
    int number = 0;
    for (auto _ : state) {
        const std::string text = "宠物 <color=255,220,80>Pet " + std::to_string(++number);
        stage.ui.showTips(
            text.c_str(), text.c_str(), (text + "<> hops over the first enemy 跳过敌人").c_str());
        engine::Director::instance().step(1 / 60.f);
    }
}

/// As a list does that measures its rows again and again.
void measure_a_text_known_already(benchmark::State& state) {
    auto* label = engine::create<UIStyleLabelTTF>();
    const engine::KeepAlive keep(label);
    label->setDimensions({300, 0});
    const std::string rows[] = {"宠物 <color=255,220,80>Pet 1", "宠物 <color=255,220,80>Pet 2"};
    int i = 0;
    for (auto _ : state) {
        label->setStringForCalSize(rows[++i % 2]);
        benchmark::DoNotOptimize(label->getStringSize());
    }
}

BENCHMARK(tip_in_every_frame)->Unit(benchmark::kMicrosecond);
BENCHMARK(measure_a_text_known_already)->Unit(benchmark::kMicrosecond);
BENCHMARK(toast_in_every_frame)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(open_and_close, first_time, "fresh", false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(open_and_close, built_again, "fresh", true)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(open_and_close, kept, "kept", true)->Unit(benchmark::kMicrosecond);

} // namespace

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    engine::start_java_machine(
        JVM_LIBRARY, {"-Djava.class.path=" JAVA_CLASS_PATH, "-Djava.awt.headless=true"});
    // Each opening and closing logs a line.
    if (!std::freopen("/dev/null", "w", stdout))
        return 1;
    benchmark::ConsoleReporter reporter;
    reporter.SetOutputStream(&std::cerr);
    benchmark::RunSpecifiedBenchmarks(&reporter);
}
