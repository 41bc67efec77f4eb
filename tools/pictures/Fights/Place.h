#pragma once

#include "pictures/Islands/Scenery.h"

#include <vector>

/// Where fights are played: what each place is made of.
namespace pictures {

enum class Horizon { sea, hills, peaks, volcano, wood };
enum class Floor { field, deck, hall, iceHall, cave };
enum class Prop { palm, tree, pine, deadTree, rock, crystal, pillar, bush, barrel };

struct Place {
    unsigned sky, haze; // at the top and at the horizon
    Horizon horizon;
    unsigned distance;
    unsigned ground, path; // the path is where the fighters stand
    unsigned foliage, flowers;
    Prop large, small;

    /// Something to know the place by, far away.
    struct Landmark {
        Scenery* paint;
        Point foot;
        float size;
        unsigned color;
    };
    std::vector<Landmark> landmarks = {};
    Floor floor = Floor::field;
    bool night = false;
};

/// The ground holds three stages, 700 points apart, on the wide screen.
constexpr int groundWidth = 2560, screenHeight = 640;
constexpr float groundLine = 246; // from the top of the screen

/// 0 at the horizon, 1 at the lower edge of the screen.
inline float depth_at(float y) {
    return (y - groundLine) / (screenHeight - groundLine);
}

/// Everything below a line.
template<class Line> Shape below(Line line, float top) {
    return {[line](Point p) { return line(p.x) - p.y; }, {-1e4f, top, 2e4f, 2e4f}};
}

/// The ground with all that stands on it; clear where one sees far. `seed` gives each place its own stones.
Canvas paint_ground(const Place& place, int seed);

// The grounds under a roof that nothing else is like.
void paint_ice_hall(Canvas& canvas, const Place& place, int seed);
void paint_cave(Canvas& canvas, const Place& place, int seed);

} // namespace pictures
