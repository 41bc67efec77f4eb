/*
 * Draws two animations of eight frames, a coin turning on its upright axis and two rings closing
 * in on a point. A frame gets a fresh canvas and shapes computed from its number, and write_sheet
 * packs the frames into one picture with a description. If the coin's sheet fails, the rings are
 * not tried.
 */
#include "pictures/MainScreen.h"

#include "pictures/Paint/Canvas.h"
#include "pictures/Paint/Sheet.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

namespace pictures {

namespace {

constexpr unsigned ink = 0x4A2412, gold = 0xFFC94A;

Shape ring(Point middle, float radius, float thick) {
    return {[=](Point p) { return std::abs(distance(p, middle) - radius) - thick; },
        grown(circle(middle, radius), thick).box};
}

constexpr int animationFrames = 8;

std::string numbered(const char* name, int frame) {
    return std::string(name) + "_" + std::to_string(frame + 1) + ".png";
}

std::vector<Frame> spinning_coin() {
    std::vector<Frame> frames;
    for (int i = 0; i < animationFrames; ++i) {
        // Eight frames make half a turn, after which the coin looks the same again. At i = 4 the
        // cosine is 0; the floor of 0.14 leaves a thin edge and a radius that ellipse can divide
        // by.
        const float width =
            std::max(0.14f, std::abs(std::cos(std::numbers::pi_v<float> * static_cast<float>(i) / 8)));
        Canvas canvas(36, 36);
        canvas.fill(rgb(ink), ellipse({18, 18}, 16 * width + 1.5f, 17.5f));
        canvas.fillDown(rgb(0xFFF3A0), rgb(0xF0A020), 2, 34, ellipse({18, 18}, 16 * width, 16));
        canvas.fillDown(rgb(0xE89418), rgb(0xFFD65A), 8, 28, ellipse({18, 18}, 10.5f * width, 10.5f));
        frames.push_back({numbered("coin_spin", i), canvas});
    }
    return frames;
}

/// Rings that close in on what the player should touch.
std::vector<Frame> pointing_rings() {
    std::vector<Frame> frames;
    for (int i = 0; i < animationFrames; ++i) {
        const float done = static_cast<float>(i) / (animationFrames - 1);
        Canvas canvas(128, 128);
        canvas.fill(rgb(0xFFF6C0, 0.4f + 0.6f * done), ring({64, 64}, 60 - 34 * done, 3));
        canvas.fill(rgb(gold, 0.8f * done), ring({64, 64}, 58 - 16 * done, 2));
        frames.push_back({numbered("pointing", i), canvas});
    }
    return frames;
}

} // namespace

bool draw_main_screen(const std::filesystem::path& images) {
    return write_sheet(spinning_coin(), images, "coin_spin") &&
           write_sheet(pointing_rings(), images, "pointing");
}

} // namespace pictures
