#include "pictures/Creatures/Actor.h"

#include "pictures/Paint/Clips.h"

#include <algorithm>

namespace pictures {

Actor actor_of(void (*form)(Figure&)) {
    return [form](Canvas& canvas, const Pose& pose) {
        Figure figure(canvas, pose);
        form(figure);
    };
}

Rect drawn_part(const Actor& actor) {
    constexpr int half = 160, high = 280;
    Canvas canvas(2 * half, high + 20);
    canvas.zoom(1, {half, high});
    actor(canvas, {});
    const Cutout drawn(canvas, {half, high});
    const auto [width, height] = drawn.image.size();
    return {drawn.offset.x - width / 2, -drawn.offset.y - height / 2, width, height};
}

Canvas close_up(const Actor& actor, const Rect& whole) {
    constexpr float edge = 5;
    const float scale = (closeUpSide - 2 * edge) / std::max(whole.width, whole.height);
    Canvas canvas(closeUpSide, closeUpSide);
    canvas.place(Affine()
                     .translated(-whole.center().x, -whole.maxY())
                     .scaled(scale, scale)
                     .translated(closeUpSide / 2.f, closeUpSide - edge));
    actor(canvas, {});
    return canvas;
}

} // namespace pictures
