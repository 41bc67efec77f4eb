#include "Logic/World/IconMerging.h"

#include <cfloat>
#include <utility>

namespace qelvo {

namespace {

constexpr int lastUnmergedRank = 10;
constexpr double margin = 15; // icons may overlap by twice as much
constexpr float pushStep = 3;

struct Box {
    double left, right, bottom, top;

    bool intersects(const Box& other) const {
        return rect_intersect(left, right, bottom, top, other.left, other.right, other.bottom, other.top);
    }
};

/// The icon's own place and so many more of its size on every side.
Box box_of(const MergeIcon& icon, int around = 0) {
    const MapPoint size(icon.size.width, icon.size.height);
    const MapPoint low = icon.position - size * around, high = icon.position + size * (around + 1);
    return {low.x + margin, high.x - margin, low.y + margin, high.y - margin};
}

void absorb_overlapping(std::span<MergeIcon> icons, std::span<const Box> boxes, size_t front) {
    for (size_t other = icons.size() - 1; other > front; --other) {
        MergeIcon& icon = icons[other];
        if (!icon.merged && icon.powerRank > lastUnmergedRank && boxes[front].intersects(boxes[other])) {
            icons[front].members.push_back(other);
            icon.merged = true;
        }
    }
}

bool has_room(std::span<const MergeIcon> icons, std::span<const Box> boxes, size_t group) {
    const Box room = box_of(icons[group], 1);
    for (size_t other = 0; other < icons.size(); ++other)
        if (other != group && !icons[other].merged && room.intersects(boxes[other]))
            return false;
    return true;
}

/// The first member comes out and takes every second of the others along.
void expand(std::span<MergeIcon> icons, MergeIcon& group) {
    const std::vector<size_t> members = std::exchange(group.members, {});
    MergeIcon& first = icons[members.front()];
    first.merged = false;
    for (size_t i = 1; i < members.size(); ++i)
        (i % 2 == 0 ? first : group).members.push_back(members[i]);
}

} // namespace

void merge_icons(std::span<MergeIcon> icons) {
    std::vector<Box> boxes;
    boxes.reserve(icons.size());
    for (MergeIcon& icon : icons) {
        icon.merged = false;
        icon.members.clear();
        boxes.push_back(box_of(icon));
    }

    for (size_t i = 0; i < icons.size(); ++i)
        if (!icons[i].merged && icons[i].powerRank > lastUnmergedRank)
            absorb_overlapping(icons, boxes, i);

    // One pass is enough: a split only takes room, and its two halves take each other's.
    for (size_t i = 0; i < icons.size(); ++i)
        if (!icons[i].members.empty() && has_room(icons, boxes, i))
            expand(icons, icons[i]);
}

engine::Point way_off_obstacle(
    engine::Point obstacle, engine::Size obstacleSize, engine::Point place, const engine::Rect& box) {
    const float left = std::trunc(obstacle.x - obstacleSize.width / 2);
    const float right = std::trunc(obstacle.x + obstacleSize.width / 2);
    const float bottom = std::trunc(obstacle.y - obstacleSize.height / 2);
    const float top = std::trunc(obstacle.y + obstacleSize.height / 2);

    engine::Point way;
    while (rect_intersect(
        left, right, bottom, top, box.x + way.x, box.maxX() + way.x, box.y + way.y, box.maxY() + way.y)) {
        // Sine for x and cosine for y: an icon beside the obstacle leaves it sideways, not straight away.
        const engine::Point apart = place + way - obstacle;
        const float angle = std::abs(apart.x) < FLT_EPSILON ? 0 : std::atan(std::abs(apart.y / apart.x));
        way += {(apart.x > 0 ? pushStep : -pushStep) * std::sin(angle),
            (apart.y > 0 ? pushStep : -pushStep) * std::cos(angle)};
    }
    return way;
}

} // namespace qelvo
