#pragma once

#include "pictures/Islands/Scenery.h"

#include <vector>

/// Where fights are played: what each place is made of.
namespace pictures {

enum class Horizon { sea, hills, peaks, volcano };
enum class Floor { field, deck, hall };
enum class Prop { palm, tree, pine, deadTree, rock, crystal, pillar, bush };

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

/// The ground with all that stands on it; clear where one sees far. `seed` gives each place its own stones.
Canvas paint_ground(const Place& place, int seed);

} // namespace pictures
