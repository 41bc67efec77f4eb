/*
 * Takes the visible area from the Director and keeps it, with nine points on its edges, corners
 * and centre, in one static record. All getters go through `visible()`, which fills the record
 * when needed, and return references into it.
 */
#include "Foundation/Actions/VisibleRect.h"

#include "Engine/Director/Director.h"

namespace qelvo {

namespace {

// The values are used both as indices and as the number of half widths or heights from the origin,
// so their order matters.
enum Column { left, middle, right };
enum Row { bottom, centre, top };

struct Visible {
    engine::Rect rect;
    engine::Point points[3][3];
};

const Visible& visible() {
    static Visible visible;
    // An empty size means that the record isn't filled yet. As long as the Director gives none,
    // each call asks it again; references handed out before then see the later values, as the
    // record stays in place.
    if (visible.rect.size() != engine::Size{})
        return visible;

    const auto& director = engine::Director::instance();
    const engine::Point origin = director.getVisibleOrigin();
    const engine::Size size = director.getVisibleSize();
    visible.rect = {origin.x, origin.y, size.width, size.height};
    // With origin (0, 20) and size 640 x 360, middle and top give x = 0 + 640 * 1 / 2 = 320 and y
    // = 20 + 360 * 2 / 2 = 380.
    for (int column = left; column <= right; ++column)
        for (int row = bottom; row <= top; ++row)
            visible.points[column][row] = {origin.x + size.width * static_cast<float>(column) / 2,
                origin.y + size.height * static_cast<float>(row) / 2};
    return visible;
}

} // namespace

const engine::Rect& VisibleRect::getVisibleRect() {
    return visible().rect;
}

const engine::Point& VisibleRect::leftTop() {
    return visible().points[left][top];
}
const engine::Point& VisibleRect::leftCenter() {
    return visible().points[left][centre];
}
const engine::Point& VisibleRect::leftBottom() {
    return visible().points[left][bottom];
}
const engine::Point& VisibleRect::centerTop() {
    return visible().points[middle][top];
}
const engine::Point& VisibleRect::center() {
    return visible().points[middle][centre];
}
const engine::Point& VisibleRect::centerBottom() {
    return visible().points[middle][bottom];
}
const engine::Point& VisibleRect::rightTop() {
    return visible().points[right][top];
}
const engine::Point& VisibleRect::rightCenter() {
    return visible().points[right][centre];
}
const engine::Point& VisibleRect::rightBottom() {
    return visible().points[right][bottom];
}

} // namespace qelvo
