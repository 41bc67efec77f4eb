#include "pictures/Pets.h"

#include "pictures/Heroes.h"
#include "pictures/Paint/Canvas.h"
#include "pictures/Paint/Clips.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <fstream>
#include <future>
#include <nlohmann/json.hpp>
#include <numbers>
#include <string>

namespace pictures {

namespace {

enum class Ears { none, round, pointed, longOnes, antlers, fins };
enum class Tail { none, bushy, thin, fish };
enum class Back { none, leaf, shell, wings, mane, spikes };

/// A species: a round body and what it wears. It grows, and gets more of it, with every stage.
struct Look {
    const char* file;
    unsigned body, accent;
    Ears ears = Ears::none;
    Tail tail = Tail::none;
    Back back = Back::none;
    float width = 1, height = 1;
    int first = 1, last = 3; // stages
    bool snout = false;
    bool tinted = false; // its belly takes the colour of its stage of evolution
};

constexpr Look looks[] = {
    {"sprout", 0x9BD770, 0x3E9B4F, Ears::none, Tail::none, Back::leaf},
    {"bubble", 0x6FD0E8, 0x2A86B8, Ears::round, Tail::none, Back::none, 1.1f, 0.85f},
    {"tinder", 0xF2A65A, 0xC8452C, Ears::round, Tail::thin, Back::none, 0.9f},
    {"moss", 0xB9C77A, 0x5C7F3A, Ears::none, Tail::thin, Back::shell, 1.05f, 0.85f},
    {"otter", 0xB98C66, 0x3C87C9, Ears::round, Tail::fish, Back::none, 0.9f, 1.05f},
    {"fox", 0xF58B45, 0xFFE3B8, Ears::pointed, Tail::bushy, Back::none, 0.9f},
    {"deer", 0xD9A86C, 0x4FA05A, Ears::antlers, Tail::none, Back::leaf, 0.85f, 1.05f},
    {"coral", 0xF28FA2, 0xC6456B, Ears::fins, Tail::fish, Back::spikes},
    {"lion", 0xF3B04A, 0xD2401F, Ears::round, Tail::thin, Back::mane},
    {"starwing", 0x8E7BE0, 0xFFE27A, Ears::longOnes, Tail::bushy, Back::wings, 0.9f, 1, 1, 3, false, true},
    {"jelly", 0xF7C8E8, 0xE86FB4, Ears::none, Tail::none, Back::none, 1.05f, 0.8f},
    {"piggy", 0xD8DEE8, 0x8A96A8, Ears::pointed, Tail::none, Back::none, 1.1f, 0.9f, 1, 1, true},
    {"piggy", 0xFFD75A, 0xC98A14, Ears::pointed, Tail::none, Back::none, 1.1f, 0.9f, 2, 2, true},
};

constexpr int masterSide = 256;
constexpr Point ground{masterSide / 2, 246};

/// The colour that marks what the game tints. In sheets it gets the alpha by which the game knows it.
constexpr uint8_t tintGrey = 250, tintAlpha = 238;

void draw_eye(Canvas& canvas, Point eye, float size, float side, Mood mood) {
    const auto at = [&](float x, float y) { return Point{eye.x + side * x * size, eye.y + y * size}; };
    if (mood == Mood::hurt) {
        for (const float y : {-0.09f, 0.09f})
            canvas.fill(ink, stroke(at(0.1f, y), at(-0.08f, 0), size * 0.035f));
        return;
    }
    canvas.fill(ink, ellipse(eye, size * 0.11f, size * 0.145f));
    canvas.fill(rgb(0xFFFFFF), circle({eye.x - size * 0.035f, eye.y - size * 0.055f}, size * 0.045f));
    if (mood == Mood::fierce)
        canvas.fill(ink, stroke(at(0.15f, -0.25f), at(-0.13f, -0.13f), size * 0.035f));
}

/// Everybody is drawn looking to the left.
void draw_face(Canvas& canvas, Point middle, float size, Mood mood) {
    middle.x -= size * 0.1f;
    for (const float side : {-1.f, 1.f}) {
        draw_eye(canvas, {middle.x + side * size * 0.34f, middle.y}, size, side, mood);
        canvas.fill(rgb(0xFF6F91, 0.55f),
            ellipse({middle.x + side * size * 0.54f, middle.y + size * 0.22f}, size * 0.1f, size * 0.06f));
    }
    const float open = mood == Mood::calm ? 1 : 1.7f;
    const Point mouth{middle.x, middle.y + size * (0.16f + 0.04f * open)};
    canvas.fill(ink, ellipse(mouth, size * (0.07f + 0.03f * open), size * 0.07f * open));
    canvas.fill(rgb(0xFF8FA3),
        ellipse({mouth.x, mouth.y + size * 0.025f * open}, size * 0.06f, size * 0.035f * open));
}

class Creature {
public:
    Creature(Canvas& canvas, const Look& look, int stage)
        : canvas(canvas), look(look), stage(stage), size(47 + 8 * static_cast<float>(stage)),
          radiusX(size * look.width),
          radiusY(size * 0.92f * look.height), middle{ground.x, ground.y - radiusY - 5}, body(rgb(look.body)),
          accent(rgb(look.accent)) {}

    void draw(Mood mood) {
        drawBack();
        drawTail();
        drawEars();
        for (const float side : {-1.f, 1.f})
            paint(canvas, ellipse(at(side * 0.45f, 0.95f), size * 0.26f, size * 0.14f),
                mix(body, accent, 0.35f));
        const Shape round = ellipse(middle, radiusX, radiusY);
        paint(canvas, round, body, 4);
        canvas.fill(look.tinted ? rgb(tintGrey * 0x010101u) : rgb(0xFFFFFF, 0.55f),
            ellipse(at(-0.05f, 0.52f), radiusX * 0.54f, radiusY * 0.36f));
        draw_face(canvas, at(0, -0.12f), size, mood);
        if (look.snout)
            drawSnout();
        drawMarks();
    }

private:
    /// A place on the body, which reaches from -1 to 1.
    Point at(float x, float y) const { return {middle.x + x * radiusX, middle.y + y * radiusY}; }
    /// A long shape that starts at a point of the body and leans to one side.
    Shape leaning(Point root, float length, float width, float angle) const {
        return turned(ellipse({root.x, root.y - length}, width, length), root, angle);
    }

    void drawBack() {
        const auto grows = static_cast<float>(stage);
        switch (look.back) {
        case Back::none:
            break;
        case Back::leaf:
            for (int i = 0; i <= stage; ++i)
                paint(canvas,
                    leaning(at(0, -0.85f), size * (0.26f + 0.04f * grows), size * 0.13f,
                        (static_cast<float>(i) - grows / 2) * 0.75f),
                    accent);
            break;
        case Back::shell:
            paint(canvas,
                ellipse(at(0, -0.25f), radiusX * (1.12f + 0.05f * grows), radiusY * (0.95f + 0.05f * grows)),
                accent, 4);
            break;
        case Back::wings:
            for (const float side : {-1.f, 1.f})
                for (int i = 0; i < stage; ++i)
                    paint(canvas,
                        leaning(at(side * 0.5f, 0), size * (0.6f - 0.01f * grows), size * 0.2f,
                            side * (0.7f + 0.45f * static_cast<float>(i))),
                        mix(accent, rgb(0xFFFFFF), 0.25f * static_cast<float>(i)));
            break;
        case Back::mane:
            for (int i = 0; i < 14; ++i) {
                const float angle = static_cast<float>(i) * std::numbers::pi_v<float> / 7;
                paint(canvas,
                    circle(at(std::cos(angle) * 0.92f, std::sin(angle) * 0.8f - 0.14f),
                        size * (0.2f + 0.06f * grows)),
                    accent);
            }
            break;
        case Back::spikes:
            for (int i = -stage; i <= stage; ++i) {
                const float x = static_cast<float>(i) * 0.8f / grows;
                const Point root = at(x, -0.8f + 0.5f * x * x);
                paint(canvas, leaning(root, size * 0.2f, size * 0.1f, x * 0.8f), accent);
            }
            break;
        }
    }

    void drawTail() {
        switch (look.tail) {
        case Tail::none:
            break;
        case Tail::bushy:
            for (int i = 0; i < stage; ++i) {
                const float angle = 1.25f - 0.42f * static_cast<float>(i);
                paint(canvas, leaning(at(0.5f, 0.6f), size * 0.6f, size * 0.24f, angle), body);
                canvas.fill(accent, turned(ellipse({at(0.5f, 0.6f).x, at(0.5f, 0.6f).y - size * 1.02f},
                                               size * 0.12f, size * 0.15f),
                                        at(0.5f, 0.6f), angle));
            }
            break;
        case Tail::thin:
            paint(canvas, leaning(at(0.7f, 0.6f), size * 0.42f, size * 0.09f, 1), body);
            paint(canvas,
                circle({at(0.7f, 0.6f).x + size * 0.72f, at(0.7f, 0.6f).y - size * 0.46f}, size * 0.15f),
                accent);
            break;
        case Tail::fish:
            for (const float angle : {0.9f, 1.6f})
                paint(canvas, leaning(at(0.75f, 0.55f), size * 0.36f, size * 0.15f, angle), accent);
            break;
        }
    }

    void drawEars() {
        for (const float side : {-1.f, 1.f}) {
            switch (look.ears) {
            case Ears::none:
                break;
            case Ears::round:
                paint(canvas, circle(at(side * 0.62f, -0.82f), size * 0.24f), body);
                canvas.fill(mix(body, accent, 0.5f), circle(at(side * 0.62f, -0.8f), size * 0.12f));
                break;
            case Ears::pointed:
                paint(canvas,
                    polygon(side < 0 ? std::vector{at(-0.95f, -1.5f), at(-0.15f, -0.8f), at(-0.85f, -0.3f)}
                                     : std::vector{at(0.95f, -1.5f), at(0.85f, -0.3f), at(0.15f, -0.8f)}),
                    body);
                break;
            case Ears::longOnes:
                paint(canvas, leaning(at(side * 0.4f, -0.7f), size * 0.5f, size * 0.15f, side * 0.35f), body);
                canvas.fill(
                    accent, leaning(at(side * 0.42f, -0.85f), size * 0.34f, size * 0.07f, side * 0.35f));
                break;
            case Ears::antlers:
                for (int i = 0; i < stage; ++i)
                    paint(canvas,
                        leaning(at(side * 0.35f, -0.8f), size * (0.45f - 0.08f * static_cast<float>(i)),
                            size * 0.07f, side * (0.25f + 0.45f * static_cast<float>(i))),
                        rgb(0x8B6238));
                break;
            case Ears::fins:
                for (const float angle : {0.9f, 1.4f})
                    paint(canvas, leaning(at(side * 0.7f, -0.3f), size * 0.3f, size * 0.12f, side * angle),
                        accent);
                break;
            }
        }
    }

    void drawSnout() {
        paint(
            canvas, ellipse(at(-0.09f, 0.1f), size * 0.2f, size * 0.14f), mix(body, rgb(0xFF8FA3), 0.4f), 2);
        for (const float side : {-1.f, 1.f})
            canvas.fill(ink, ellipse(at(side * 0.07f - 0.09f, 0.1f), size * 0.03f, size * 0.05f));
    }

    /// The second stage has stripes, the last one a star as well.
    void drawMarks() {
        if (stage >= 2)
            for (const float side : {-1.f, 1.f})
                canvas.fill(mix(accent, body, 0.3f),
                    turned(ellipse(at(side * 0.78f, 0.3f), size * 0.05f, size * 0.14f),
                        at(side * 0.78f, 0.3f), side * 0.5f));
        if (stage >= 3) {
            canvas.fill(rgb(0x9A5A0A), star(at(0, -0.62f), size * 0.2f));
            canvas.fill(rgb(0xFFE27A), star(at(0, -0.62f), size * 0.15f));
        }
    }

    Canvas& canvas;
    const Look& look;
    int stage;
    float size, radiusX, radiusY;
    Point middle;
    Color4F body, accent;
};

/// An egg from which somebody looks out.
void draw_egg(Canvas& canvas, unsigned stripes, Mood mood) {
    const Point middle{ground.x, ground.y - 78};
    paint(canvas, ellipse(middle, 62, 76), rgb(0xFFF6E2), 4);
    for (const float y : {-46.f, 44.f})
        for (const float x : {-30.f, 0.f, 30.f})
            canvas.fill(rgb(stripes), ellipse({middle.x + x, middle.y + y}, 11, 8));
    draw_face(canvas, middle, 62, mood);
}

void draw_stone(Canvas& canvas, int stage) {
    const float size = 46 + 12 * static_cast<float>(stage);
    const Point middle{ground.x, ground.y - size};
    const auto at = [&](float x, float y) { return Point{middle.x + x * size, middle.y + y * size}; };
    constexpr std::array colors = {0x9FE3D0u, 0x7FB5F5u, 0xC79BFFu};
    const Color4F color = rgb(colors[static_cast<size_t>(stage - 1)]);
    paint(canvas, polygon({at(-0.45f, -1), at(0.45f, -1), at(0.9f, -0.4f), at(0, 1), at(-0.9f, -0.4f)}),
        color, 4);
    canvas.fill(rgb(0xFFFFFF, 0.45f),
        polygon({at(-0.35f, -0.85f), at(0.1f, -0.85f), at(-0.1f, -0.4f), at(-0.7f, -0.4f)}));
    canvas.fill(rgb(0xFFFFFF, 0.25f), polygon({at(-0.05f, -0.3f), at(0.7f, -0.3f), at(0, 0.75f)}));
}

void draw_fruit(Canvas& canvas) {
    const Point middle{ground.x, ground.y - 62};
    paint(canvas, turned(ellipse({middle.x, middle.y - 76}, 13, 26), {middle.x, middle.y - 52}, 0.9f),
        rgb(0x5DB55A));
    paint(canvas, circle({middle.x - 20, middle.y}, 54), rgb(0xF2605A), 4);
    paint(canvas, circle({middle.x + 20, middle.y}, 54), rgb(0xF2605A), 4);
    canvas.fill(rgb(0xF2605A), ellipse(middle, 38, 48));
    canvas.fill(rgb(0xFFFFFF, 0.5f), ellipse({middle.x - 34, middle.y - 22}, 13, 18));
}

/// Makes a hero as tall as the master holds.
void fit_hero(Canvas& canvas) {
    constexpr float scale = 0.64f;
    canvas.zoom(scale, ground - Hero::feet * scale);
}

struct Pose {
    float stretch = 1; // upwards; the width makes up for it
    float lean = 0;    // forwards
    Point shift = {};  // forwards and up
    Mood mood = Mood::calm;
};

constexpr Pose poses[] = {
    // 0 breathing
    {1}, {0.99f}, {0.97f}, {0.955f},
    // 4 hopping
    {0.9f, 0.04f}, {1.06f, 0.12f, {0, 9}}, {1.02f, 0.06f, {0, 17}}, {1.05f, -0.04f, {0, 9}},
    // 8 drawing back and striking
    {0.92f, -0.1f, {-6, 0}, Mood::fierce}, {0.84f, -0.2f, {-12, 0}, Mood::fierce},
    {1.1f, 0.3f, {16, 8}, Mood::fierce}, {0.98f, 0.14f, {12, 1}, Mood::fierce},
    // 12 leaping
    {0.8f, 0, {}, Mood::fierce}, {1.14f, -0.06f, {0, 22}, Mood::fierce},
    {1.03f, 0.05f, {0, 36}, Mood::fierce},
    // 15 reeling
    {0.9f, -0.32f, {0, 5}, Mood::hurt}, {0.96f, -0.15f, {}, Mood::hurt}};

const Clip motions[] = {
    {"stand", {0, 1, 2, 3, 3, 2, 1, 0}},
    {"move", {4, 5, 6, 7}},
    {"cast", {8, 9, 9, 10, 10, 11, 11, 2}},
    {"cast2", {12, 12, 13, 14, 14, 10, 4, 2}},
    {"hit", {15, 15, 16}},
};

/// Draws somebody, as large as the master, in a mood.
using Painter = std::function<void(Canvas&, Mood)>;

bool write(const Canvas& canvas, const std::filesystem::path& path) {
    return qelvo::engine::write_png(canvas.image(), path);
}

bool write_json(const nlohmann::ordered_json& json, const std::filesystem::path& path) {
    return static_cast<bool>(std::ofstream(path) << json.dump(2) << '\n');
}

nlohmann::ordered_json frame_json(int x, int y, int side) {
    return {{"rect", {x, y, side, side}}, {"rotated", false}, {"offset", {0, 0}}, {"size", {side, side}}};
}

void mark_tint(qelvo::engine::Image& image) {
    constexpr std::array<uint8_t, 4> marked{tintGrey, tintGrey, tintGrey, 255};
    for (auto pixel = image.rgba.begin(); pixel != image.rgba.end(); pixel += 4) {
        if (std::equal(marked.begin(), marked.end(), pixel))
            std::fill_n(pixel, 4, tintAlpha);
    }
}

/// Figures look to the right, and stand with their feet on the sprite's position.
bool write_motions(
    const std::array<Canvas, 3>& masters, const std::string& name, const std::filesystem::path& folder) {
    constexpr float scale = 0.8f;
    constexpr Point feet{150, 260};

    std::vector<Cutout> cutouts;
    for (const Pose& pose : poses) {
        Canvas canvas(300, 290);
        canvas.stamp(masters[static_cast<size_t>(pose.mood)],
            Affine()
                .translated(-ground.x, -ground.y)
                .scaled(-scale / pose.stretch, scale * pose.stretch)
                .rotated(pose.lean)
                .translated(feet.x + pose.shift.x, feet.y - pose.shift.y));
        mark_tint(cutouts.emplace_back(canvas, feet - Point{0, 3}).image);
    }

    std::vector<Clip> clips(std::begin(motions), std::end(motions));
    for (Clip& clip : clips)
        clip.name = name + "_" + clip.name;
    return write_clips(cutouts, clips, folder, name);
}

/// The box around all that is drawn.
Rect drawn_part(const Canvas& canvas) {
    const qelvo::engine::Image image = canvas.image();
    int left = canvas.width(), top = canvas.height(), right = 0, bottom = 0;
    for (int y = 0; y < canvas.height(); ++y) {
        for (int x = 0; x < canvas.width(); ++x) {
            if (image.rgba[static_cast<size_t>(y * canvas.width() + x) * 4 + 3] < 128)
                continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    }
    return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left),
        static_cast<float>(bottom - top)};
}

/// A coloured card with the pet on it. Young ones fill it as well as grown ones do.
Canvas card(const Canvas& master, int side, unsigned color) {
    Canvas canvas(side, side);
    const auto size = static_cast<float>(side);
    const Shape shape = round_box({1, 1, size - 2, size - 2}, size * 0.16f);
    canvas.fill(rgb(0xFFF4D6), shape);
    canvas.fillDown(mix(rgb(color), rgb(0xFFFFFF), 0.65f), mix(rgb(color), ink, 0.25f), 0, size,
        grown(shape, -size * 0.04f));

    // A picture that shrinks to less than half would lose its thin lines.
    const Rect whole = drawn_part(master);
    const Canvas figure = std::max(whole.width, whole.height) > size * 1.5f ? master.half() : master;
    const Rect part = drawn_part(figure);
    const float scale = size * 0.78f / std::max(part.width, part.height);
    canvas.stamp(figure, Affine()
                             .translated(-part.x - part.width / 2, -part.y - part.height / 2)
                             .scaled(scale, scale)
                             .translated(size / 2, size / 2));
    return canvas;
}

/// As large as the master holds, with the feet where they are there.
Canvas close_up(const Painter& draw, const Rect& part) {
    const float scale = (ground.y - 8) / std::max(part.width, part.height);
    Canvas canvas(masterSide, masterSide);
    canvas.zoom(scale, ground - Point{part.center().x, part.maxY()} * scale);
    draw(canvas, Mood::calm);
    return canvas;
}

/// The cards show `drawFace`, if there is one, and else the whole figure.
bool write_pet(const Painter& draw, const Painter& drawFace, const std::string& name, unsigned color,
    const std::filesystem::path& folder) {
    const auto master = [](const Painter& painter, Mood mood) {
        Canvas canvas(masterSide, masterSide);
        painter(canvas, mood);
        return canvas;
    };
    const std::array masters{master(draw, Mood::calm), master(draw, Mood::fierce), master(draw, Mood::hurt)};
    const Canvas face = drawFace ? master(drawFace, Mood::calm) : masters.front();

    return write(close_up(draw, drawn_part(masters.front())), folder / (name + "_half.png")) &&
           write(card(face, 128, color), folder / (name + "_portrait.png")) &&
           write(card(face, 72, color), folder / (name + "_icon.png")) &&
           write_motions(masters, name, folder);
}

/// A round badge with a sign on it.
Canvas badge(unsigned color, const std::function<void(Canvas&, Color4F)>& sign) {
    Canvas canvas(40, 40);
    paint(canvas, circle({20, 20}, 19), rgb(color), 2.5f);
    sign(canvas, rgb(0xFFFFFF));
    return canvas;
}

void sign_drop(Canvas& canvas, Color4F color) {
    canvas.fill(color, circle({20, 24}, 7.5f));
    canvas.fill(color, polygon({{20, 8}, {26.5f, 20.5f}, {13.5f, 20.5f}}));
}
void sign_leaf(Canvas& canvas, Color4F color) {
    canvas.fill(color, turned(ellipse({20, 20}, 6, 12), {20, 20}, 0.7f));
}
void sign_flame(Canvas& canvas, Color4F color) {
    sign_drop(canvas, color);
    canvas.fill(color, polygon({{28, 13}, {28, 25}, {20, 25}}));
}
void sign_star(Canvas& canvas, Color4F color) {
    canvas.fill(color, star({20, 21}, 13));
}
void sign_sword(Canvas& canvas, Color4F color) {
    canvas.fill(color, turned(round_box({18, 7, 4, 21}, 2), {20, 20}, 0.7f));
    canvas.fill(color, turned(round_box({13, 25, 14, 4}, 2), {20, 20}, 0.7f));
}
void sign_shield(Canvas& canvas, Color4F color) {
    canvas.fill(color, polygon({{11, 11}, {29, 11}, {28, 22}, {20, 31}, {12, 22}}));
}
void sign_arrows(Canvas& canvas, Color4F color) {
    for (const float x : {12.f, 20.f})
        canvas.fill(color, polygon({{x, 11}, {x + 10, 20}, {x, 29}}));
}
void sign_cross(Canvas& canvas, Color4F color) {
    canvas.fill(color, round_box({17, 10, 6, 20}, 2));
    canvas.fill(color, round_box({10, 17, 20, 6}, 2));
}
void sign_eye(Canvas& canvas, Color4F color) {
    canvas.fill(color, ellipse({20, 20}, 13, 8));
    canvas.fill(ink, circle({20, 20}, 4.5f));
}

bool write_camps(const std::filesystem::path& images) {
    const std::pair<const char*, Canvas> camps[] = {{"camp_forest.png", badge(0x57A85A, sign_leaf)},
        {"camp_ocean.png", badge(0x3F8FD6, sign_drop)}, {"camp_volcano.png", badge(0xE0552F, sign_flame)},
        {"camp_stars.png", badge(0x8468D8, sign_star)}};
    Canvas sheet(40 * static_cast<int>(std::size(camps)), 40);
    nlohmann::ordered_json frames;
    for (int x = 0; const auto& [name, picture] : camps) {
        sheet.stamp(picture, Affine().translated(static_cast<float>(x), 0));
        frames[name] = frame_json(x, 0, 40);
        x += 40;
    }
    return write(sheet, images / "camps.png") &&
           write_json(
               {{"frames", frames}, {"metadata", {{"textureFileName", "camps.png"}}}}, images / "camps.json");
}

/// Light around the feet of evolved pets.
Canvas aura(unsigned color) {
    Canvas canvas(128, 128);
    canvas.fill([color](Point p) {
        const float away = std::abs(distance(p, {64, 64}) - 44) / 18;
        const float ray = 0.75f + 0.25f * std::cos(8 * std::atan2(p.y - 64, p.x - 64));
        return rgb(color, std::max(0.f, 1 - away) * ray);
    });
    return canvas;
}

Canvas star_bar(int stars) {
    constexpr unsigned colors[] = {0x8A97A6, 0x6FA86A, 0x4C8FD0, 0x8D66D0, 0xE08A2C, 0xD8443C};
    Canvas canvas(160, 32);
    paint(canvas, round_box({1, 1, 158, 30}, 15), rgb(colors[stars - 1]), 2);
    return canvas;
}

bool write_signs(const std::filesystem::path& images) {
    bool written = write_camps(images);
    const std::pair<const char*, Canvas> signs[] = {{"profession_power", badge(0xC8452C, sign_sword)},
        {"profession_guard", badge(0x4A7FB8, sign_shield)},
        {"profession_swift", badge(0x3FA37A, sign_arrows)}, {"buff_hp", badge(0x57A85A, sign_cross)},
        {"buff_attack", badge(0xE0552F, sign_sword)}, {"buff_speed", badge(0x3F8FD6, sign_arrows)},
        {"buff_critical", badge(0xE0A020, sign_star)}, {"buff_evasion", badge(0x8468D8, sign_eye)},
        {"aura_1", aura(0x8FD8FF)}, {"aura_2", aura(0xFFD86B)}};
    for (const auto& [name, picture] : signs)
        written &= write(picture, images / (std::string(name) + ".png"));
    for (int stars = 1; stars <= 6; ++stars)
        written &= write(star_bar(stars), images / ("star_bar_" + std::to_string(stars) + ".png"));
    return written;
}

} // namespace

bool draw_pets(const std::filesystem::path& images) {
    const std::filesystem::path folder = images / "pets";
    std::filesystem::create_directories(folder);

    std::vector<std::future<bool>> pets;
    const auto pet = [&](const std::string& name, unsigned color, Painter draw, Painter drawFace = {}) {
        pets.push_back(std::async(
            std::launch::async, write_pet, std::move(draw), std::move(drawFace), name, color, folder));
    };
    for (const Look& look : looks)
        for (int stage = look.first; stage <= look.last; ++stage)
            pet(look.file + std::to_string(stage), look.accent,
                [&look, stage](Canvas& c, Mood mood) { Creature(c, look, stage).draw(mood); });
    for (int number = 1; const unsigned color : {0x57A85Au, 0xE0552Fu, 0x3F8FD6u})
        pet("egg" + std::to_string(number++), color,
            [color](Canvas& c, Mood mood) { draw_egg(c, color, mood); });
    for (int stage = 1; stage <= 3; ++stage)
        pet("stone" + std::to_string(stage), 0x6B7FB0, [stage](Canvas& c, Mood) { draw_stone(c, stage); });
    pet("fruit1", 0x8CBF5A, [](Canvas& c, Mood) { draw_fruit(c); });
    const auto hero = [&](const std::string& name, bool girl, bool famous) {
        const auto painter = [girl, famous](void (*draw)(Canvas&, const Hero&)) {
            return [=](Canvas& c, Mood mood) {
                fit_hero(c);
                draw(c, {.girl = girl, .famous = famous, .mood = mood});
            };
        };
        pet(name, girl ? 0x58B3A8 : 0x4C8FD0, painter(draw_hero), painter(draw_hero_head));
    };
    hero("boy1", false, false);
    hero("boy2", false, true);
    hero("girl1", true, false);
    hero("girl2", true, true);

    bool written = write_signs(images);
    for (std::future<bool>& each : pets)
        written &= each.get();
    return written;
}

} // namespace pictures
