// The street map. Limits: a frame of a fling over fresh tiles takes 0.5 ms beside the decoding of tiles, and
// none takes more than 16 ms with it; 200 players merge in 1 ms; an hour's wandering leaves no more than
// three windows of 63 tiles in the cache.

#include "Engine/Director/Director.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Textures/Texture.h"
#include "Foundation/Random.h"
#include "Foundation/SharedObject.h"
#include "Logic/Map/AMapUtil.h"
#include "Logic/Map/WorldMapManager.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/World/NearbyPlayerGroup.h"
#include "Logic/World/NearbyPlayerMergeManager.h"
#include "Support/Game.h"
#include "platform/Map/AMapAPI.h"

#include <benchmark/benchmark.h>

#include <ctime>

using namespace qelvo;

namespace {

Game& streets() {
    static Game game;
    if (client().sceneManager.getRunningSceneName() != "world") {
        client().worldMapManager.switchToWorldSceneWithLocation(qelvo::desktop::home, 9);
        game.play("scene world; wait 2");
    }
    return game;
}

/// Of the game's thread alone: waiting for the map service and the server doesn't count.
double own_seconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

void frame_of_a_fling(benchmark::State& state) {
    Game& game = streets();
    auto& receiver = AMapAPI::getSingleton().tileReceiver;
    const auto decode = receiver;
    double decoding = 0, longest = 0;
    receiver = [&](const void* bytes, int size, const TileGID& tile, int tag) {
        const double start = own_seconds();
        decode(bytes, size, tile, tag);
        decoding += own_seconds() - start;
    };

    // A throw of ten frames every 80, back and forth around the players.
    engine::TouchDispatcher& fingers = engine::Director::instance().touches();
    int frame = 0;
    for (auto _ : state) {
        const int moment = frame % 80;
        const float side = frame++ / 80 % 4 < 2 ? 1 : -1;
        const engine::Point finger{568 + side * static_cast<float>(moment - 5) * 40, 480};

        decoding = 0;
        const double start = own_seconds();
        if (moment == 0)
            fingers.began(0, finger);
        else if (moment < 10)
            fingers.moved(0, finger);
        else if (moment == 10)
            fingers.ended(0, finger);
        game.frame();

        const double whole = own_seconds() - start;
        longest = std::max(longest, whole);
        state.SetIterationTime(whole - decoding);
    }

    receiver = decode;
    state.counters["longest_ms"] = longest * 1000;
}

/// The map's scale changes each time, so that groups really form and part.
void merging_200_players(benchmark::State& state) {
    streets();
    RandomNumberGenerator random(1);
    NearbyPlayerMergeManager merger;
    std::vector<std::pair<std::shared_ptr<NearbyPlayerGroup>, MapPoint>> players;
    for (int rank = 1; rank <= 200; ++rank) {
        const auto group = make_shared_ccobject_with_init<NearbyPlayerGroup>();
        CharacterAvatarInfo info;
        info.playerId = info.powerRank = rank;
        info.typeId = 1;
        group->setGroupInfo(info);
        merger.addPlayer(group);
        players.emplace_back(group, MapPoint(random.between(0, 1136), random.between(0, 640)));
    }
    merger.addPlayerCompleted();

    double scale = 1;
    for (auto _ : state) {
        scale = scale == 1 ? 0.5 : 1;
        for (const auto& [group, place] : players)
            group->setAbsolutePosition(place * scale);
        merger.mergePlayer();
    }
}

/// Thirty tiles a second arrive, while the middle moves on every second and the zoom changes now and then.
void tile_cache_after_an_hour(benchmark::State& state) {
    streets();
    WorldMapManager& manager = client().worldMapManager;
    const auto texture = engine::Ref<engine::Texture>::adopt(new engine::Texture(256, 256));
    RandomNumberGenerator random(1);
    size_t most = 0;
    for (auto _ : state) {
        TileGID center{5000, 5000, 14};
        for (int second = 0; second < 3600; ++second) {
            center = {center.x + random.between(-2, 2), center.y + random.between(-2, 2),
                second % 20 == 0 ? std::clamp(center.z + random.between(-1, 1), 13, 17) : center.z};
            manager.setCenterGID(center);
            for (int tile = 0; tile < 30; ++tile) {
                const TileGID gid{
                    center.x + random.between(-4, 4), center.y + random.between(-3, 3), center.z};
                AMapUtil::getSingleton().tileTextureListener(gid, texture.get());
                most = std::max(most, manager.getCachedTileCount());
            }
        }
    }

    state.counters["most_tiles"] = static_cast<double>(most);
    if (most > 3 * 63)
        state.SkipWithError("the cache has outgrown its bound");
}

BENCHMARK(frame_of_a_fling)->Unit(benchmark::kMicrosecond)->UseManualTime()->Iterations(960);
BENCHMARK(merging_200_players)->Unit(benchmark::kMicrosecond);
BENCHMARK(tile_cache_after_an_hour)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace

BENCHMARK_MAIN();
