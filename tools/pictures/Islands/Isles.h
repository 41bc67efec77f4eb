#pragma once

#include "pictures/Islands/Scenery.h"

#include <vector>

namespace pictures {

/// One island. It is painted once: at full size it is its chapter's map, and shrunk it lies on the island
/// map. Its places are pixels of the chapter's map, from the upper left corner.
struct Isle {
    static constexpr int width = 1536, height = 896;

    struct Colors {
        unsigned sand, cliff;
        unsigned ground, darkGround;
        unsigned road;
        unsigned lakeEdge, lakeMiddle;
    };
    struct Lake {
        Point middle;
        float radiusX, radiusY;
    };
    struct Thing {
        Scenery* paint;
        Point foot;
        float size;
        unsigned color;
        float alpha = 1;
    };
    /// Something that grows wild: `share` of the places that suit it get one, in a colour between the two.
    struct Plant {
        enum Where { wood, meadow, beach };
        Scenery* paint;
        Where where;
        float share, size;
        unsigned color, otherColor;
    };

    Point onStrip; // its middle on the island map, as in island_area_position.txt
    float scaleOnStrip;
    Colors colors;
    /// Each leads through places that are kept clear for icons, as in section_pos.txt and task_chapter.txt.
    std::vector<std::vector<Point>> roads;
    std::vector<Lake> lakes;
    std::vector<Thing> things;
    std::vector<Plant> plants;
    std::vector<Thing> weather = {}; // over all else
};

/// By area, from 1 on.
const std::vector<Isle>& isles();

/// An island with its shallows; the open sea is left clear.
struct IslePicture {
    /// Shallows and peaks reach so far beyond the chapter's map.
    static constexpr Point margin{192, 192};

    Canvas picture;
    Canvas shape; // opaque where the land is
};
IslePicture paint_isle(const Isle& isle);

} // namespace pictures
