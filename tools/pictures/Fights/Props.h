/*
 * Declares a painter that keeps one haze for its whole life, so props at another distance need
 * another painter. Shapes given to `put` are toned and outlined before they reach the canvas.
 */
#pragma once

#include "pictures/Creatures/Figure.h"
#include "pictures/Fights/Place.h"

namespace pictures {

/// Draws what stands on a fight's ground, paler with distance.
class PropPainter {
public:
    /// `hazy` from 0 to 1.
    PropPainter(Canvas& canvas, const Place& place, float hazy)
        : canvas(canvas), figure(canvas, {}), place(place), hazy(hazy) {}

    /// `luck` from 0 to 1 makes one differ from the next.
    void draw(Prop prop, Point foot, float size, float luck);

    void put(const Shape& shape, Color4F color, float line = 2.2f) {
        figure.put(shape, tone(color), {}, hazy > 0 ? 1.2f : line);
    }
    void put(const Shape& shape, unsigned color, float line = 2.2f) { put(shape, rgb(color), line); }

private:
    // Haze 0 keeps the colour, 1 turns it into the haze of the place.
    Color4F tone(Color4F color) const { return mix(color, rgb(place.haze), hazy); }
    void drawPalm(Point foot, float size, float luck);
    void drawTree(Point foot, float size, float luck);
    void drawPine(Point foot, float size);
    void drawDeadTree(Point foot, float size);
    void drawRock(Point foot, float size, float luck);
    void drawCrystal(Point foot, float size);
    void drawPillar(Point foot, float size, float luck);
    void drawBush(Point foot, float size);
    void drawBarrel(Point foot, float size);

    Canvas& canvas;
    Figure figure;
    // Held by reference like the canvas, so both must outlive the painter.
    const Place& place;
    float hazy;
};

} // namespace pictures
