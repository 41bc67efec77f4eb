/*
 * Holds the islands as plain data, which the painter turns into pictures: where each lies on the
 * strip, its colours, roads and lakes, what stands on it and what grows wild. The order in isles()
 * carries meaning, since an island's position gives the number in its file names, and the first
 * three also get chapter maps. Roads and things are placed by hand and taken as they are, while
 * plants are only candidates with a share, scattered where the ground suits them and nothing is in
 * the way.
 */
#include "pictures/Islands/Isles.h"

namespace pictures {

namespace {

using Plant = Isle::Plant;

// The two short roads begin with the exact coordinates of a stop on the long one, since only
// neighbouring stops within a list are joined. The order of the things matters only at equal feet:
// the mountain of size 330, with its foot at 305, is painted after its two neighbours at 280 and
// 235. Among the plants it matters more. The trees with share 0.07 are asked first, so in a wood
// with room the next ones get 0.93 * 0.8, about 0.74 of the cells.
Isle sunny_isle() {
    return {
        .onStrip = {2810, 985},
        .scaleOnStrip = 0.48f,
        .colors = {0xFFEDB8, 0xB97F48, 0xA8E262, 0x62BA4E, 0xF3D79C, 0xA9F2F2, 0x2FA6DA},
        .roads = {{{305, 632}, {500, 582}, {720, 412}, {840, 552}, {1050, 567}, {1320, 562}},
            {{720, 412}, {830, 182}}, {{1050, 567}, {1290, 222}}},
        .lakes = {{{925, 400}, 78, 40}},
        .things =
            {
                {add_mountain, {350, 280}, 190, 0xC4D0E0},
                {add_mountain, {640, 235}, 200, 0xC4D0E0},
                {add_mountain, {495, 305}, 330, 0xC4D0E0},
                {add_castle, {1075, 205}, 190, 0x4F7BE8},
                {add_hut, {975, 290}, 52, 0xE8574A},
                {add_hut, {1240, 400}, 54, 0xF2A52C},
                {add_windmill, {1335, 455}, 135, 0xE8574A},
                {add_hut, {505, 430}, 56, 0x3E8FE0},
                {add_hut, {655, 665}, 58, 0xE8574A},
                {add_hut, {1190, 655}, 50, 0x8B6BE0},
                {add_hut, {765, 715}, 56, 0xF2A52C},
                {add_lighthouse, {165, 455}, 120, 0xE8524A},
                {add_pier, {400, 760}, 110, 0xC08A55},
                {add_boat, {345, 870}, 62, 0xFFFFFF},
                {add_boat, {1420, 840}, 52, 0xFFD36B},
            },
        .plants =
            {
                {add_tree, Plant::wood, 0.07f, 52, 0xFF9EC4, 0xFFB86B},
                {add_tree, Plant::wood, 0.8f, 52, 0x3FA54E, 0x7CC844},
                {add_bush, Plant::meadow, 0.05f, 46, 0x4FB04E, 0x7CC844},
                {add_flowers, Plant::meadow, 0.16f, 34, 0xFFFFFF, 0xFF9EC4},
                {add_rock, Plant::meadow, 0.02f, 34, 0xC4CCD8, 0xB0B4C4},
                {add_tuft, Plant::meadow, 0.4f, 40, 0x4A9E44, 0x58AC48},
                {add_palm, Plant::beach, 0.1f, 60, 0x3FA54E, 0x5CBC4A},
                {add_rock, Plant::beach, 0.03f, 34, 0xD8C8B0, 0xC4CCD8},
            },
    };
}

// The large volcano is a landmark, so woods may stand in front of it; they are kept only from an
// ellipse of 228 by 106.4 around (1140, 209). The crystals, at 60 to 70, are below the limit of
// 150 and keep the whole body of a plant away. A cell in the woods that gets neither tree nor rock
// is still offered to the meadow's plants.
Isle ember_isle() {
    return {
        .onStrip = {2107, 1010},
        .scaleOnStrip = 0.42f,
        .colors = {0xF2C890, 0x7A4038, 0xE8A860, 0xC06E48, 0xFBE0B0, 0xE0401E, 0xFFD24A},
        .roads = {{{284, 632}, {504, 352}, {694, 572}, {864, 392}, {1114, 602}, {1314, 412}},
            {{694, 572}, {464, 692}}},
        .lakes = {{{905, 680}, 84, 38}, {{735, 250}, 80, 38}},
        .things =
            {
                {add_volcano, {1140, 285}, 380, 0xC98A6A},
                {add_volcano, {400, 235}, 190, 0xB87A60},
                {add_hut, {215, 410}, 52, 0x249C98},
                {add_hut, {495, 540}, 52, 0xC8342A},
                {add_crystal, {1115, 440}, 70, 0xFF5A4A},
                {add_crystal, {620, 205}, 60, 0xFFB020},
                {add_crystal, {1290, 640}, 62, 0xFF5A4A},
                {add_pier, {700, 790}, 90, 0x9A6B3C},
                {add_boat, {150, 790}, 56, 0xFF9A8A},
            },
        .plants =
            {
                {add_tree, Plant::wood, 0.42f, 50, 0xE0482E, 0xF8A828},
                {add_rock, Plant::wood, 0.12f, 64, 0x7A5A5A, 0x9A6E60},
                {add_crystal, Plant::meadow, 0.015f, 30, 0xFF5A4A, 0xFFB020},
                {add_rock, Plant::meadow, 0.09f, 30, 0x8A6660, 0xA87C68},
                {add_tuft, Plant::meadow, 0.3f, 40, 0x9A5230, 0xA8682C},
                {add_palm, Plant::beach, 0.07f, 60, 0x6CA83E, 0x9CB43A},
                {add_rock, Plant::beach, 0.08f, 44, 0x6A5058, 0x7A5A5A},
            },
    };
}

// The mountains form two groups, each with its largest behind a smaller one: by their feet they
// are painted at 205, 255, 290, 300 and 350, whatever their order here. Lying to the right of the
// pivot, the island is turned by 0.14 + 0.12 = 0.26 radians on the strip, the most of the four.
Isle frost_isle() {
    return {
        .onStrip = {3660, 900},
        .scaleOnStrip = 0.46f,
        .colors = {0xD4F0FA, 0x6FA8DC, 0xFFFFFF, 0xCFE2F8, 0xD8C8B0, 0xD8FAFF, 0x6CCBF0},
        .roads = {{{288, 632}, {498, 592}, {688, 372}, {848, 562}, {1108, 382}, {1318, 582}},
            {{688, 372}, {908, 182}}},
        .lakes = {{{1110, 660}, 96, 44}, {{900, 385}, 62, 30}},
        .things =
            {
                {add_mountain, {340, 300}, 210, 0xA8BCE0},
                {add_mountain, {680, 205}, 230, 0xA8BCE0},
                {add_mountain, {505, 290}, 350, 0xA8BCE0},
                {add_mountain, {1330, 350}, 190, 0xB0B4E4},
                {add_mountain, {1180, 255}, 310, 0xB0B4E4},
                {add_igloo, {490, 440}, 66, 0xFFC94A},
                {add_igloo, {690, 640}, 72, 0xFFC94A},
                {add_hut, {775, 715}, 54, 0xE8574A},
                {add_crystal, {1120, 545}, 72, 0x6CCBF0},
                {add_lighthouse, {1440, 520}, 110, 0x3E8FE0},
                {add_boat, {260, 840}, 54, 0xFFFFFF},
            },
        .plants =
            {
                {add_snowy_fir, Plant::wood, 0.75f, 58, 0x2E8E7C, 0x2F7A94},
                {add_crystal, Plant::meadow, 0.02f, 32, 0x6CCBF0, 0xB98AFF},
                {add_rock, Plant::meadow, 0.05f, 32, 0xC4D0E8, 0xA8BCE0},
                {add_tuft, Plant::meadow, 0.15f, 36, 0xA8C4E8, 0xB8D0F0},
                {add_rock, Plant::beach, 0.1f, 46, 0xE4F8FF, 0xB8E4F8},
            },
    };
}

/// Nobody has been there yet.
Isle mist_isle() {
    // As the fourth island it gets a shape, a miniature and its place on the strip, but no chapter
    // map. Without roads there are no clearings, so nothing lifts the ground and the noise alone
    // shapes the coast. The crystal of size 150 just counts as a landmark, the one of 120 doesn't.
    // The clouds are painted over everything else in the order given here, not by their feet, and
    // they don't add to the shape.
    return {
        .onStrip = {1400, 870},
        .scaleOnStrip = 0.34f,
        .colors = {0xE4D8F0, 0x5A4A8A, 0x9C8CE0, 0x6E62B8, 0xD8CCF4, 0xC8FFF4, 0x4FD8D0},
        .roads = {},
        .lakes = {{{560, 600}, 130, 56}},
        .things =
            {
                {add_mountain, {430, 330}, 300, 0x9A94C8},
                {add_mountain, {1160, 340}, 340, 0x9A94C8},
                {add_castle, {800, 470}, 380, 0x7446D0},
                {add_crystal, {1080, 620}, 150, 0xFF9EE4},
                {add_crystal, {260, 520}, 120, 0x7FE0D4},
            },
        .plants =
            {
                {add_fir, Plant::wood, 0.5f, 76, 0x4A48A0, 0x3A7CA8},
                {add_crystal, Plant::meadow, 0.02f, 46, 0xFF9EE4, 0x7FE0D4},
                {add_rock, Plant::beach, 0.08f, 60, 0x8A84B8, 0x6E62A0},
            },
        .weather =
            {
                {add_cloud, {330, 700}, 250, 0xFFFFFF, 0.85f},
                {add_cloud, {1180, 720}, 270, 0xFFFFFF, 0.85f},
                {add_cloud, {780, 540}, 230, 0xFFFFFF, 0.7f},
                {add_cloud, {1250, 330}, 200, 0xFFFFFF, 0.7f},
                {add_cloud, {270, 350}, 190, 0xFFFFFF, 0.7f},
            },
    };
}

} // namespace

// The list is built at the first call and stays until the program ends, so references to an island
// remain good. The language makes that first call safe from several threads. A new island belongs
// at the end: put in earlier, it would renumber the files of those after it and could push one out
// of the chapters.
const std::vector<Isle>& isles() {
    static const std::vector<Isle> all{sunny_isle(), ember_isle(), frost_isle(), mist_isle()};
    return all;
}

} // namespace pictures
