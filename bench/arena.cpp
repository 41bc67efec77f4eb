// A frame of the star diagram with as many stars as its settings allow. Limits: 0.5 ms and 20 draw calls.

#include "Core/Protocols/Messages/Arena/StarDiagram.h"
#include "Engine/Director/Director.h"
#include "Engine/Rendering/Renderer.h"
#include "Logic/UI/Ctrl/Arena/Stars/StarDiagramView.h"
#include "Support/Game.h"
#include "desktop/Driver/Target.h"

#include <benchmark/benchmark.h>

using namespace qelvo;

namespace {

/// Crowds all over the land.
qelvo::desktop::GameReply crowded_land() {
    // 16 times 32 makes 512 pieces, and the list below has to hold a value for each.
    constexpr int rows = 16, columns = 32;
    ResponseGetPlayerStarDist grid;
    grid.set_ld_latitude(26'000'000).set_ld_longitude(112'000'000);
    grid.set_rt_latitude(37'000'000).set_rt_longitude(131'000'000);
    grid.set_horizontal_piece(rows).set_vertical_piece(columns).set_dist(std::vector(rows * columns, 100));
    // The players stand in a row from longitude 112 to 131 million, which are the two edges of the
    // grid, at a latitude between its bounds.
    for (int i = 0; i < 20; ++i)
        grid.add_player_pos(
            RequestReportLocation().set_latitude(30'000'000).set_longitude((112 + i) * 1'000'000));
    return {.body = grid.write()};
}

void frame_of_the_star_diagram(benchmark::State& state) {
    // The library may call this function several times to find the number of iterations. Being
    // static, the game is built once, and later calls find it as the last one left it.
    static Game game;
    game.world.getServer().on("/world/player_star_dist", crowded_land());
    // Leaving here also keeps the lookup of the view below from running when there is no diagram.
    if (!game.play("if onClickBtnWorld: tap onClickBtnWorld; until star_diagram; wait 2"))
        return state.SkipWithError("the star diagram didn't open");

    auto& director = engine::Director::instance();
    for (auto _ : state)
        director.step(1 / 60.f);

    state.counters["stars"] =
        dynamic_cast<StarDiagramView&>(*::desktop::find_first("StarDiagramView")).getStarCount();
    state.counters["draw_calls"] = director.renderer().getDrawCalls();
}

BENCHMARK(frame_of_the_star_diagram)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
