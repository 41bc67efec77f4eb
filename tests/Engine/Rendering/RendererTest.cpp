#include "Engine/Rendering/Renderer.h"

#include "Engine/Director/Director.h"
#include "Engine/Drawing/ClipNode.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Nodes/Scene.h"
#include "Support/Stage/Canvas.h"
#include "Support/Stage/StageTest.h"

using namespace qelvo::engine;

namespace {

struct RendererTest : StageTest {
    Sprite* add(Node* parent, Texture* texture, Point place) {
        auto* sprite = create<Sprite>(texture);
        sprite->setPosition(place);
        parent->addChild(sprite);
        return sprite;
    }

    unsigned drawCalls() {
        step();
        return Director::instance().renderer().getDrawCalls();
    }

    const Ref<Texture> texture = Ref<Texture>::adopt(new Texture(canvas::plain(10, 10, {})));
    const Ref<Texture> other = Ref<Texture>::adopt(new Texture(canvas::plain(10, 10, {})));
};

TEST_F(RendererTest, neighbours_that_look_alike_go_out_in_one_call) {
    for (int i = 0; i < 20'000; ++i)
        add(scene, texture.get(), {100, 100});
    EXPECT_EQ(drawCalls(), 2u); // indexes have 16 bits
    scene->removeAllChildren();

    for (const auto& picture : {texture, texture, other, texture})
        add(scene, picture.get(), {100, 100});
    EXPECT_EQ(drawCalls(), 3u);

    add(scene, texture.get(), {100, 100})->setBlendFunc(Blend::additive());
    EXPECT_EQ(drawCalls(), 4u);
}

TEST_F(RendererTest, programs_draw_together_while_their_uniforms_are_equal) {
    struct Tinted : Sprite {
        void draw() override {
            getShaderProgram()->set("tint", {tint});
            Sprite::draw();
        }
        float tint = 0;
    };
    const auto program = Ref<Program>::adopt(new Program(""));
    for (const float tint : {1.f, 1.f, 2.f, 1.f}) {
        auto* sprite = create<Tinted>(texture.get());
        sprite->setShaderProgram(program.get());
        sprite->tint = tint;
        sprite->setPosition(100, 100);
        scene->addChild(sprite);
    }
    EXPECT_EQ(drawCalls(), 3u);
}

TEST_F(RendererTest, what_nobody_can_see_is_left_out) {
    Sprite* sprite = add(scene, texture.get(), {-4, 644});
    EXPECT_EQ(drawCalls(), 1u);
    for (const Point place : {Point{-6, 100}, {1142, 100}, {100, -6}, {100, 646}}) {
        sprite->setPosition(place);
        EXPECT_EQ(drawCalls(), 0u) << place.x << ", " << place.y;
    }
    sprite->setPosition(100, 100);
    sprite->setOpacity(0);
    EXPECT_EQ(drawCalls(), 0u);
    sprite->removeFromParent();

    auto* clip = create<ClipNode>();
    clip->setContentSize({50, 50});
    scene->addChild(clip);
    add(clip, texture.get(), {70, 20});
    EXPECT_EQ(drawCalls(), 0u);
    add(clip, texture.get(), {50, 20});
    add(scene, texture.get(), {70, 20});
    EXPECT_EQ(drawCalls(), 2u);
}

} // namespace
