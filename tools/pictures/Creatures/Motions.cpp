/*
 * Draws an actor once in each pose of a fixed table, cuts the pictures out and passes them on with
 * a list of clips. Clips name poses by their index, so the two tables have to change together. An
 * index given twice in a row holds that pose longer.
 */
#include "pictures/Creatures/Motions.h"

#include "pictures/Paint/Clips.h"

namespace pictures {

namespace {

constexpr Mood fierce = Mood::fierce, hurt = Mood::hurt;

// A new pose belongs at the end, since one put in between would shift the numbers used by the
// clips.
constexpr Pose poses[] = {
    // 0 breathing; what hangs or stands off comes a little later
    {.sway = -0.5f},
    {.stretch = 0.985f, .sway = -0.1f},
    {.stretch = 0.962f, .sway = 0.4f},
    {.stretch = 0.955f, .sway = 0.6f},
    {.stretch = 0.97f, .sway = 0.3f},
    {.stretch = 0.99f, .sway = -0.2f},
    // 6 the same as 3, with closed eyes
    {.stretch = 0.955f, .sway = 0.6f, .blink = true},
    // 7 running: down on one leg, up, down on the other, up
    {.stretch = 0.93f, .lean = 0.06f, .sway = 1, .step = 1},
    {.stretch = 1.05f, .lean = 0.09f, .shift = {0, 11}, .sway = -0.6f, .step = 0.2f},
    {.stretch = 0.93f, .lean = 0.06f, .sway = 1, .step = -1},
    {.stretch = 1.05f, .lean = 0.09f, .shift = {0, 11}, .sway = -0.6f, .step = -0.2f},
    // 11 drawing back, striking, swinging out
    {.stretch = 0.9f, .lean = -0.1f, .shift = {-7, 0}, .sway = 0.5f, .step = 0.4f, .mood = fierce},
    {.stretch = 0.82f, .lean = -0.17f, .shift = {-13, 0}, .sway = 1, .step = 0.6f, .mood = fierce},
    {.stretch = 1.1f, .lean = 0.24f, .shift = {17, 7}, .sway = -1.6f, .step = -1, .mood = fierce},
    {.stretch = 0.95f, .lean = 0.12f, .shift = {12, 0}, .sway = 1.2f, .step = -0.5f, .mood = fierce},
    // 15 crouching, leaping, floating at the top
    {.stretch = 0.78f, .sway = 1.4f, .mood = fierce},
    {.stretch = 1.15f, .lean = -0.05f, .shift = {0, 22}, .sway = -1.6f, .step = 0.5f, .mood = fierce},
    {.stretch = 1.03f, .lean = 0.04f, .shift = {0, 36}, .sway = 0.8f, .step = 0.8f, .mood = fierce},
    // 18 reeling, and finding one's feet
    {.stretch = 0.9f, .lean = -0.26f, .shift = {-4, 5}, .sway = 1.8f, .step = 0.7f, .mood = hurt},
    {.stretch = 0.93f, .lean = -0.1f, .sway = -1, .mood = hurt},
};

/// Three breaths to one blink.
const Clip motions[] = {
    {"stand", {0, 1, 2, 3, 4, 5, 0, 1, 2, 6, 4, 5, 0, 1, 2, 3, 4, 5}},
    {"move", {7, 8, 9, 10}},
    {"cast", {11, 12, 12, 13, 13, 14, 14, 0}},
    {"cast2", {15, 15, 16, 17, 17, 13, 15, 0}},
    {"hit", {18, 18, 19}},
};

} // namespace

bool write_motions(
    const Actor& actor, float scale, const std::filesystem::path& folder, const std::string& name) {
    constexpr Point feet{170, 270};

    std::vector<Cutout> cutouts;
    for (const Pose& pose : poses) {
        Canvas canvas(340, 300);
        // The negative x scale mirrors the figures, which are drawn looking left. Dividing by
        // stretch keeps the area: 0.82 in height goes with 1.22 in width. The shift is added last,
        // so scale does not change it, and its y counts upwards: 36 lifts the feet from 270 to
        // 234.
        canvas.place(Affine()
                         .scaled(-scale / pose.stretch, scale * pose.stretch)
                         .rotated(pose.lean)
                         .translated(feet.x + pose.shift.x, feet.y - pose.shift.y));
        actor(canvas, pose);
        // The anchor uses the unshifted feet, the same for each pose; otherwise leaps and lunges
        // would cancel out.
        mark_tinted(cutouts.emplace_back(canvas, feet - Point{0, 3}).image);
    }

    std::vector<Clip> clips(std::begin(motions), std::end(motions));
    for (Clip& clip : clips)
        clip.name = name + "_" + clip.name;
    return write_clips(cutouts, clips, folder, name);
}

} // namespace pictures
