#pragma once

#include "pictures/Paint/Canvas.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

/// Rough ground and clouds, the same in every run.
namespace pictures {

/// From 0 to 1 as x goes from one end to the other, without a bend.
inline float smooth(float from, float to, float x) {
    const float share = std::clamp((x - from) / (to - from), 0.f, 1.f);
    return share * share * (3 - 2 * share);
}

/// 0 to 1, the same for the same whole numbers.
inline float dice(int x, int y) {
    uint32_t n = static_cast<uint32_t>(x) * 374761393u + static_cast<uint32_t>(y) * 668265263u;
    n = (n ^ (n >> 13)) * 1274126177u;
    return static_cast<float>((n ^ (n >> 16)) & 0xFFFF) / 0xFFFF;
}

/// 0 to 1, with hills about one unit wide.
inline float noise(Point p) {
    const float left = std::floor(p.x), top = std::floor(p.y);
    const int x = static_cast<int>(left), y = static_cast<int>(top);
    const float right = smooth(0, 1, p.x - left), down = smooth(0, 1, p.y - top);
    return std::lerp(std::lerp(dice(x, y), dice(x + 1, y), right),
        std::lerp(dice(x, y + 1), dice(x + 1, y + 1), right), down);
}

/// Hills on hills on hills.
inline float rough(Point p, int layers) {
    float sum = 0, weight = 0.5f;
    for (int i = 0; i < layers; ++i, weight /= 2) {
        sum += weight * noise(p);
        p = Point{p.x * 2.03f + 17, p.y * 2.03f + 31};
    }
    return sum;
}

} // namespace pictures
