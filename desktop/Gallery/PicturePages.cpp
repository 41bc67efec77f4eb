/*
 * Builds the pages on drawing: sprites, nine-slice panels and clips, texts, particles and batches,
 * and layers with render textures. Each page function makes a node, fills it with captioned
 * samples and returns it; tables and small lambdas vary one property at a time, so that neighbours
 * can be compared. Helpers at the top serve several samples: they load the hopping animation, make
 * sprites grey, lay out panels and carry a node around in a circle. What changes later is driven
 * by actions, scheduled callbacks or update().
 */
#include "Pages.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/ClipNode.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/MotionStreak.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Drawing/SpriteBatch.h"
#include "Engine/Nodes/ColorLayer.h"
#include "Engine/Rendering/Program.h"
#include "Engine/Rendering/RenderTexture.h"
#include "Engine/Textures/Animation.h"
#include "Engine/Textures/SpriteFrameCache.h"
#include "Engine/Textures/Textures.h"

#include <cmath>
#include <numbers>
#include <string>

using namespace qelvo::engine;

namespace gallery {

namespace {

// The weights add up to 1, so white stays white, while pure green becomes a grey of 0.59. The
// texture is multiplied by the vertex colour first, so the sprite's tint still counts, and alpha
// is kept. The varyings must have the same names in the vertex shader.
constexpr const char* greyShader = R"(
precision mediump float;
varying vec4 v_fragmentColor;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
void main() {
    vec4 c = texture2D(u_texture, v_texCoord) * v_fragmentColor;
    gl_FragColor = vec4(vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), c.a);
})";

// The Ref gives up its reference at the end of the statement, so from then on only the sprite can
// keep the program alive. Each call compiles a program of its own.
void make_grey(Sprite* sprite) {
    sprite->setShaderProgram(Ref<Program>::adopt(new Program(greyShader)).get());
}

Animation* hop_animation() {
    SpriteFrameCache& cache = SpriteFrameCache::instance();
    // The sheet has to be in the cache before its frames can be found by name.
    cache.addSheet("client/images/hop.json");
    std::vector<Ref<SpriteFrame>> frames;
    for (int i = 1; i <= 8; ++i)
        if (SpriteFrame* frame = cache.find("hop_" + std::to_string(i) + ".png"))
            frames.emplace_back(frame);
    auto* animation = new Animation(std::move(frames), 0.09f, Animation::endless);
    animation->autorelease();
    return animation;
}

/// A node that runs in a circle.
class Runner : public Node {
public:
    // The passenger becomes a child, which keeps it alive for the plain pointer; it must not be
    // taken out while the runner still updates. The update with 0 puts it on the circle at once,
    // at middle + {radius, 0}, and not only with the next frame.
    Runner(Node* passenger, Point middle, float radius)
        : passenger_(passenger), middle_(middle), radius_(radius) {
        addChild(passenger);
        scheduleUpdate();
        update(0);
    }
    void update(float dt) override {
        // The speed is 3 radians a second, so a round takes about 2.1 seconds. The runner itself
        // stays put; only the passenger's position changes.
        angle_ += dt * 3;
        passenger_->setPosition(middle_ + Point{std::cos(angle_), std::sin(angle_)} * radius_);
    }

private:
    Node* passenger_;
    Point middle_;
    float radius_;
    float angle_ = 0;
};

void add_runner(Node* page, Node* passenger, Point middle, float radius) {
    page->addChild(Ref<Runner>::adopt(new Runner(passenger, middle, radius)).get());
}

// The corners take 16 points on each side, so a panel needs at least 32 in width and height to
// show them whole.
NineSlice* add_panel(Node* page, Point place, Size size) {
    auto* panel = create<NineSlice>("client/images/panel.png");
    panel->setInsets({16, 16, 16, 16});
    panel->setContentSize(size);
    panel->setPosition(place);
    page->addChild(panel);
    return panel;
}

} // namespace

Node* sprites_page() {
    auto* page = create<Node>();
    // Squeezes a picture 640 points high to the 560 of the page.
    add_sprite(page, "meadow.png", {568, 280})->setScaleY(560 / 640.f);

    // The changes are plain function pointers, so their lambdas can't capture anything; all they
    // get is the sprite, already on the page.
    const struct {
        const char* text;
        void (*change)(Sprite*);
    } kinds[] = {
        {"as it is", [](Sprite*) {}},
        {"flipped x", [](Sprite* s) { s->setFlipX(true); }},
        {"flipped y", [](Sprite* s) { s->setFlipY(true); }},
        {"tinted",
            [](Sprite* s) {
                s->setColor({120, 200, 255});
            }},
        {"opacity 100", [](Sprite* s) { s->setOpacity(100); }},
        {"rotated 30", [](Sprite* s) { s->setRotation(30); }},
        {"skewed 20", [](Sprite* s) { s->setSkewX(20); }},
        {"scale 0.5, 1.2", [](Sprite* s) { s->setScaleX(0.5f), s->setScaleY(1.2f); }},
        {"lower half",
            [](Sprite* s) {
                s->setTextureRect({0, 48, 96, 48});
            }},
        {"own program", make_grey},
        {"additive", [](Sprite* s) { s->setBlendFunc(Blend::additive()); }},
        {"frames", [](Sprite* s) { s->runAction(animate(hop_animation())); }},
    };
    for (int i = 0; const auto& kind : kinds) {
        // Two rows of six: entry 7 is in column 1 of the lower row, at {300, 170}. A thirteenth
        // entry would land on top of entry 6.
        const Point place{120.f + static_cast<float>(i % 6) * 180, i < 6 ? 400.f : 170.f};
        kind.change(add_sprite(page, "pet.png", place));
        add_text(page, kind.text, place - Point{0, 75})->enableShadow({1.5f, -1.5f});
        ++i;
    }
    return page;
}

Node* frames_page() {
    auto* page = create<Node>();
    add_panel(page, {160, 430}, {260, 180});
    add_panel(page, {400, 430}, {100, 60})->setColor({255, 160, 120});
    // Narrower than the 16 + 16 points of its own edges, to show what becomes of a panel without a
    // middle.
    add_panel(page, {400, 340}, {20, 60});
    add_panel(page, {520, 430}, {48, 160})->setOpacity(128);
    add_panel(page, {680, 430}, {200, 60})->setRotation(-20);
    auto* button = create<NineSlice>("client/images/button.png", Rect{}, Rect{20, 20, 24, 10});
    button->setContentSize({240, 70});
    button->setPosition(920, 430);
    page->addChild(button);
    add_text(page, "260 × 180, tinted, narrower than its edges, half seen, turned, stretched", {568, 290});

    const auto add_clip = [page](Point place) {
        auto* clip = create<ClipNode>();
        clip->setContentSize({200, 160});
        clip->setPosition(place);
        page->addChild(clip);
        // Both pictures are placed to reach beyond the box of 200 × 160, so that there is
        // something to cut off.
        add_sprite(clip, "meadow.png", {60, 120})->setScale(0.6f);
        add_sprite(clip, "pet.png", {190, 60})->setScale(1.4f);
        return clip;
    };
    add_clip({60, 70});
    // The rectangles cover y 90 to 160 and y 0 to 70, so the strip between 70 and 90 is in
    // neither. The lower one is also just 110 wide.
    add_clip({330, 70})->setStencil({{0, 90, 200, 70}, {0, 0, 110, 70}});
    // A stencil without rectangles is a case of its own, unlike the first clip, which sets none.
    add_clip({600, 70})->setStencil({});
    ClipNode* outer = add_clip({870, 70});
    auto* inner = create<ClipNode>();
    // The inner box sticks out of the outer one: only x 140 to 200 and y 40 to 160, an area of 60
    // × 120, lies in both.
    inner->setContentSize({120, 200});
    inner->setPosition(140, 40);
    outer->addChild(inner);
    add_sprite(inner, "star.png", {40, 60})->setScale(2.5f);
    // The captions start at x 160 and go on by 270, which puts each under the middle of its clip.
    for (int i = 0; const char* text : {"own box", "two rectangles", "empty stencil", "one in another"})
        add_text(page, text, {160 + 270.f * static_cast<float>(i++), 40});
    return page;
}

Node* texts_page() {
    auto* page = create<Node>();
    float y = 530;
    for (const float size : {12.f, 16.f, 22.f, 30.f, 42.f}) {
        auto* label = add_text(page, "Level 27 等级提升 +350", {20, y}, size);
        // With the anchor at the top left, y is the upper edge of the line, so the next one can
        // start below it by the height of this label plus 4, whatever its size.
        label->setAnchorPoint({0, 1});
        y -= label->getContentSize().height + 4;
    }
    // Made by hand, since add_text has a fixed font.
    auto* italic = create<LabelTTF>("HelveticaNeue-BoldItalic 斜体", "HelveticaNeue-BoldItalic", 26);
    italic->setPosition(230, 340);
    page->addChild(italic);
    auto* regular = create<LabelTTF>("Helvetica, regular 普通", "Helvetica", 26);
    regular->setPosition(230, 300);
    page->addChild(regular);

    auto* shadow = add_text(page, "With a shadow 阴影", {230, 250}, 30);
    shadow->enableShadow({1.5f, -1.5f});
    shadow->setColor({255, 234, 59});
    add_text(page, "turned 旋转", {90, 160}, 24)->setRotation(-30);
    add_text(page, "enlarged", {300, 160}, 12)->setScale(4);

    auto* counter = add_text(page, "", {230, 60}, 40);
    // The callback is scheduled on the label it changes, and its count lives in the lambda. It
    // counts before it multiplies, so the texts run 37, 74, 111 and so on.
    counter->schedule("count", 0, [counter, number = 0](float) mutable {
        char text[32];
        std::snprintf(text, sizeof text, "%d", ++number * 37);
        counter->setString(text);
    });

    const char* story = "你好，欢迎来到小岛！ This pet likes stars. 它每天都在草地上跳来跳去，等待新的朋友。";
    // The column sets the horizontal alignment and the row the vertical one: text 5 is in column 2
    // of row 1 and gets the values 2 and 1. The casts need both enums to number their three values
    // from 0.
    for (int i = 0; i < 9; ++i) {
        const Point place{580 + static_cast<float>(i % 3) * 195, 470 - static_cast<float>(i / 3) * 185.f};
        add_panel(page, place, {188, 176});
        auto* text = add_text(page, i == 4 ? "中\nboth" : story, place, 16);
        // Leaves a margin of 12 points on each side within the panel of 188 × 176.
        text->setDimensions({164, 152});
        text->setHorizontalAlignment(static_cast<HorizontalAlignment>(i % 3));
        text->setVerticalAlignment(static_cast<VerticalAlignment>(i / 3));
    }
    return page;
}

Node* particles_page() {
    auto* page = create<Node>();
    // The fires are carried around because the position type shows only while the source of the
    // particles moves.
    const auto add_fire = [page](Point place, ParticleSystem::PositionType type, const char* text) {
        auto* fire = create<ParticleSystem>("client/particles/fire.json");
        fire->setPositionType(type);
        add_runner(page, fire, place, 60);
        add_text(page, text, place - Point{0, 130});
    };
    add_fire({140, 400}, ParticleSystem::PositionType::free, "free");
    add_fire({400, 400}, ParticleSystem::PositionType::grouped, "grouped");

    auto* burst = create<ParticleSystem>("client/particles/burst.json");
    burst->setPosition(660, 400);
    page->addChild(burst);
    // The page runs the action, not the burst, so the lambda needs the burst to stay on this page
    // as long as the action runs.
    page->runAction(repeat_forever(sequence({delay(0.8f), call([burst] { burst->restart(); })})));
    add_text(page, "bursts", {660, 270});

    auto* streak = create<MotionStreak>(
        0.6f, 3.f, 48.f, Color3{120, 220, 255}, Textures::instance().load("client/images/streak.png"));
    // A streak is drawn along the way its node has gone, so it has to be kept moving.
    add_runner(page, streak, {930, 400}, 90);
    add_text(page, "streak", {930, 270});

    auto* batch = create<SpriteBatch>("client/images/star.png");
    batch->setBlendFunc(Blend::additive());
    for (int i = 0; i < 60; ++i) {
        // The stars take the batch's own texture, as a batch draws its children together from one
        // texture. For the same reason the blending is set on the batch.
        auto* star = create<Sprite>(batch->getTexture());
        const auto number = static_cast<float>(i);
        // The stars run from x 60 to about 1075 on a wave between y 70 and 190.
        star->setPosition(60 + number * 17.2f, 130 + 60 * std::sin(number * 0.4f));
        star->setRotation(number * 12);
        batch->addChild(star);
    }
    page->addChild(batch);
    add_text(page, "60 stars of a batch, added up", {568, 30});
    return page;
}

Node* targets_page() {
    auto* page = create<Node>();
    const auto add_layer = [page](Point place, const char* text) {
        auto* layer = create<ColorLayer>(Color4{40, 90, 160, 255}, Size{220, 160});
        layer->setPosition(place);
        page->addChild(layer);
        // The children are there to show whether the layer's colour and opacity reach them.
        add_sprite(layer, "pet.png", {70, 80});
        add_text(layer, "child", {160, 80});
        add_text(page, text, place + Point{110, -22});
        return layer;
    };
    add_layer({40, 350}, "plain");
    ColorLayer* faded = add_layer({300, 350}, "opacity 100, not passed on");
    faded->setOpacity(100);
    ColorLayer* passed = add_layer({560, 350}, "opacity 100, passed on");
    // This is the one difference from the layer before, which has the same opacity.
    passed->setCascadeOpacityEnabled(true);
    passed->setOpacity(100);
    ColorLayer* tinted = add_layer({820, 350}, "red, passed on");
    tinted->setCascadeColorEnabled(true);
    tinted->setColor({255, 120, 120});
    // Only the colour was told to cascade, so this opacity is for the layer itself.
    tinted->setOpacity(120);

    // The same picture drawn three times: at once, through a picture of its own, and that one half seen.
    const auto add_group = [](Node* parent, Point place) {
        auto* group = create<Node>();
        group->setPosition(place);
        // The pets stand close enough to overlap. Faded one by one they would show through each
        // other; drawn into one picture first, they fade together.
        for (const float x : {50.f, 90.f, 130.f})
            add_sprite(group, "pet.png", {x, 60});
        add_text(group, "Drawn 画", {90, 130});
        parent->addChild(group);
        return group;
    };
    add_group(page, {60, 90});
    add_text(page, "three pets", {150, 50});
    for (const uint8_t opacity : {255, 110}) {
        auto* picture = create<RenderTexture>(180, 150);
        Node* group = add_group(picture, {});
        // What is visited between begin() and end() lands in the picture, so the group must be
        // complete by then. This happens once, while the page is built.
        picture->begin({0.2f, 0.3f, 0.5f, 1});
        group->visit();
        picture->end();
        picture->setOpacity(opacity);
        // The picture is 150 high and placed by its middle, so y 165 puts its lower edge at 90,
        // level with the group that is drawn directly.
        picture->setPosition(opacity == 255 ? 420.f : 690.f, 165);
        page->addChild(picture);
    }
    add_text(page, "in a picture of their own", {420, 50});
    add_text(page, "which fades as one", {690, 50});
    return page;
}

} // namespace gallery
