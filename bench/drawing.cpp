// Draws three scenes and, in turn with each frame of theirs, the very same quads by plain GL ES from a buffer
// prepared beforehand: the limit. Most of a frame without a graphics card is filling pixels, so the layer's
// own share is measured as well, with the GL calls left out.

#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Host/Desktop/OffscreenView.h"
#include "Engine/Nodes/SceneNode.h"
#include "Engine/Rendering/Renderer.h"
#include "Support/CountAllocations.h"

#include <GLES2/gl2.h>
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <functional>
#include <random>
#include <vector>

using namespace qelvo::engine;

namespace qelvo::engine {

/// Sees what waits in the renderer.
struct RendererProbe {
    static Batcher& batcher(Renderer& renderer) { return renderer.batcher_; }
    // Takes the renderer's own program and projection, so that the prepared quads go through the
    // same shading and land in the same coordinates as the scene's.
    static void useStandardProgram(Renderer& renderer) {
        renderer.standard_->use();
        renderer.standard_->setMatrix(renderer.getProjection());
    }
};

} // namespace qelvo::engine

namespace {

constexpr int width = 1136, height = 640;
constexpr float frame = 1.f / 60;

/// What a scene draws in one of its frames, kept in GL.
class PreparedFrame {
public:
    // Steps the director by one frame and copies what that frame is about to draw. It needs a
    // running scene that draws at least one quad, and GL calls switched on.
    PreparedFrame() {
        // The notification node is visited when all quads wait.
        struct Copier : Node {
            void visit() override {
                Batcher& batcher = RendererProbe::batcher(Director::instance().renderer());
                // The quads have to be arranged before the batches are read, as the batches give
                // ranges within the arranged order.
                const auto quads = batcher.arrange();
                glGenBuffers(1, &target->vertices_);
                glBindBuffer(GL_ARRAY_BUFFER, target->vertices_);
                // GL copies the data during this call, so the renderer may reuse its memory for
                // the next frame.
                glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(quads.size_bytes()), quads.data(),
                    GL_STATIC_DRAW);
                // Turns a start and a count of quads into a half-open range: first 10 and count 5
                // become 10 to 15.
                for (const auto& [kind, first, count] : batcher.batches())
                    target->runs_.push_back({kind.texture, first, first + count});
            }
            PreparedFrame* target = nullptr;
        };
        auto* copier = create<Copier>();
        copier->target = this;
        Director::instance().setNotificationNode(copier);
        Director::instance().step(frame);
        // Without this each later frame would visit the copier again, make another buffer and
        // append its runs a second time.
        Director::instance().setNotificationNode(nullptr);

        std::vector<uint16_t> indexes;
        // Two triangles, 0 1 2 and 3 2 1, share the edge between corners 1 and 2; quad 1 gets 4 5
        // 6 7 6 5. The end of the last run is taken as the number of quads. Sixteen bits reach
        // corner 65,535, so a scene may have at most 16,384 quads; 5,000 sprites need 20,000
        // corners.
        for (size_t quad = 0; quad < runs_.back().end; ++quad)
            for (const size_t corner : {0, 1, 2, 3, 2, 1})
                indexes.push_back(static_cast<uint16_t>(quad * 4 + corner));
        glGenBuffers(1, &indexes_);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexes_);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indexes.size() * 2), indexes.data(),
            GL_STATIC_DRAW);
    }
    // The GL context must still be current here.
    ~PreparedFrame() {
        glDeleteBuffers(1, &vertices_);
        glDeleteBuffers(1, &indexes_);
    }

    // Sets target, blending, program and buffers anew each time, because a frame of the renderer
    // runs between two calls and leaves its own state behind.
    void draw() const {
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        glEnable(GL_BLEND);
        // The colours are already multiplied by their alpha, so the source is added as it is.
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        RendererProbe::useStandardProgram(Director::instance().renderer());
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexes_);
        glBindBuffer(GL_ARRAY_BUFFER, vertices_);
        // The offsets count from the buffer bound to GL_ARRAY_BUFFER at this moment, so the
        // binding has to come first. A vertex holds three floats in bytes 0 to 11, four colour
        // bytes from 12, which GL scales to 0 to 1, and two floats from 16. A change to `Vertex`
        // must be repeated here.
        glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), nullptr);
        glVertexAttribPointer(1, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), reinterpret_cast<void*>(12));
        glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), reinterpret_cast<void*>(16));
        for (const Run& run : runs_) {
            glBindTexture(GL_TEXTURE_2D, run.texture->glName());
            // A quad has 6 indexes of 2 bytes, hence 12 bytes. The run from 10 to 15 draws 30
            // indexes, starting at byte 120.
            glDrawElements(GL_TRIANGLES, static_cast<GLsizei>((run.end - run.first) * 6), GL_UNSIGNED_SHORT,
                reinterpret_cast<void*>(run.first * 12));
        }
    }

private:
    struct Run {
        Ref<Texture> texture;
        size_t first, end;
    };
    std::vector<Run> runs_;
    GLuint vertices_ = 0, indexes_ = 0;
};

struct Times {
    std::vector<double> values;

    /// In milliseconds. `clock` also leaves out what other programs do, where one thread does all the work.
    template<class Work> void measure(clockid_t clock, const Work& work) {
        timespec start{}, end{};
        clock_gettime(clock, &start);
        work();
        clock_gettime(clock, &end);
        // The difference in nanoseconds may be negative, and the sum is still right: from 1.9 s to
        // 2.1 s it is 1000 - 800 = 200 ms.
        values.push_back(static_cast<double>(end.tv_sec - start.tv_sec) * 1e3 +
                         static_cast<double>(end.tv_nsec - start.tv_nsec) / 1e6);
    }
    // The value below which about `share` of the samples lie; 0.5 gives the median. Of 100 values,
    // 0.5 picks index 49 and 0.99 index 98. It sorts in place, so the order of measuring is lost,
    // and it needs at least one value.
    double at(double share) {
        std::sort(values.begin(), values.end());
        return values[static_cast<size_t>(share * static_cast<double>(values.size() - 1))];
    }
};

/// Until the picture is there.
void finish() {
    unsigned pixel = 0;
    // Reading a pixel back makes GL complete all drawing before it; without that, only the
    // queueing of commands would be timed. The four bytes of RGBA just fill `pixel`.
    glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
}

using Change = std::function<void(int frame)>;

/// Fills the scene; what it returns runs before each frame.
void run(const char* name, int frames, const std::function<Change(SceneNode*)>& fill) {
    Director& director = Director::instance();
    auto* scene = create<SceneNode>();
    const Change change = fill(scene);
    director.replaceScene(scene);
    int number = 0;
    const auto step = [&] {
        change(number++);
        director.step(frame);
    };
    // These frames go unmeasured, so that work done only when a scene first appears doesn't
    // distort the figures.
    for (int i = 0; i < 10; ++i)
        step();

    Times own, drawn, limit;
    // With GL off, the processor time of this thread is what the layer itself needs. These frames
    // are short, so five times as many are taken.
    director.renderer().setGLEnabled(false);
    const size_t before = allocation_count;
    for (int i = 0; i < frames * 5; ++i)
        own.measure(CLOCK_THREAD_CPUTIME_ID, step);
    // The growth of `own.values` may be counted as well, but a vector that doubles adds only about
    // ten allocations to 500 frames, or 0.02 a frame.
    const double allocated = static_cast<double>(allocation_count - before) / (frames * 5);
    director.renderer().setGLEnabled(true);

    // Made only after GL is on again. It is a snapshot: the scene moves on in the frames below,
    // while this keeps the quads of one moment.
    const PreparedFrame prepared;
    // Taking turns lets a change in the machine's speed fall on both alike. Here the clock is real
    // time, since a GL driver may fill pixels in threads of its own.
    for (int i = 0; i < frames; ++i) {
        drawn.measure(CLOCK_MONOTONIC, [&] {
            step();
            finish();
        });
        limit.measure(CLOCK_MONOTONIC, [&] {
            prepared.draw();
            finish();
        });
    }
    std::printf("%-8s %6.2f ms (99 %%: %.2f), limit %6.2f ms (99 %%: %.2f), ratio %.2f, draw calls %u, "
                "own share %.3f ms (99 %%: %.3f), allocations a frame %.1f\n",
        name, drawn.at(0.5), drawn.at(0.99), limit.at(0.5), limit.at(0.99), drawn.at(0.5) / limit.at(0.5),
        director.renderer().getDrawCalls(), own.at(0.5), own.at(0.99), allocated);
    director.shutDown();
}

/// A disc with a soft edge.
Ref<Texture> disc(int size, Color3 color) {
    Image image;
    image.width = image.height = size;
    image.premultiplied = true;
    const float radius = static_cast<float>(size) / 2;
    for (int i = 0; i < size * size; ++i) {
        const float x = static_cast<float>(i % size) + 0.5f - radius,
                    y = static_cast<float>(i / size) + 0.5f - radius;
        // The distance is taken from the pixel's centre, and alpha falls from 1 to 0 over the last
        // pixel before the radius. At size 32, column 0 of row 16 lies 15.51 from the middle,
        // which gives 0.49 and is stored as 125.
        const float alpha = std::clamp(radius - std::hypot(x, y), 0.f, 1.f);
        const Color4 c = premultiplied({color.r, color.g, color.b, static_cast<uint8_t>(alpha * 255)});
        image.rgba.insert(image.rgba.end(), {c.r, c.g, c.b, c.a});
    }
    return Ref<Texture>::adopt(new Texture(std::move(image)));
}

// Starts from the default seed, so each run of the program gets the same scenes. All scenes draw
// from it in turn; an added call shifts everything that comes after it.
std::minstd_rand random_source;

float random_up_to(float most) {
    return std::uniform_real_distribution<float>(0, most)(random_source);
}
Point random_place() {
    return {random_up_to(width), random_up_to(height)};
}

NodeAction* to_and_fro(float seconds) {
    // Up to 100 points either way on each axis. The way back undoes the way there, so a node
    // swings about its place and doesn't wander off the screen.
    const Point way{random_up_to(200) - 100, random_up_to(200) - 100};
    return repeat_forever(sequence({move_by(seconds, way), move_by(seconds, -way)}));
}

/// 5,000 sprites of one picture; each moves, turns and fades.
Change sprites(SceneNode* scene) {
    const Ref<Texture> texture = disc(32, {255, 200, 100});
    for (int i = 0; i < 5000; ++i) {
        auto* sprite = create<Sprite>(texture.get());
        sprite->setPosition(random_place());
        const float seconds = 1 + random_up_to(2);
        sprite->runAction(to_and_fro(seconds));
        sprite->runAction(repeat_forever(rotate_by(seconds, 360)));
        sprite->runAction(repeat_forever(sequence({fade_to(seconds, 100), fade_to(seconds, 255)})));
        scene->addChild(sprite);
    }
    return [](int) {};
}

/// A full-screen picture, 300 sprites of 12 pictures, 60 labels, and 20 groups, each inside the one before.
Change screen(SceneNode* scene, bool moving) {
    auto* background = create<Sprite>(disc(64, {40, 60, 120}).get());
    // Stretches the 64-pixel disc to about 2,420 points. Its opaque part then reaches beyond the
    // corners, 652 points from the middle, and no soft edge shows.
    background->setScale(width / 30.f);
    background->setPosition(width / 2.f, height / 2.f);
    scene->addChild(background);

    std::vector<Ref<Texture>> pictures;
    for (uint8_t i = 0; i < 12; ++i)
        pictures.push_back(disc(32 + 4 * i, {static_cast<uint8_t>(20 * i), 200, 100}));

    std::vector<LabelTTF*> labels;
    Node* group = scene;
    // Each group is a child of the one before, so their movements add up: the innermost one is
    // shifted by up to 20 times (5, 3), or (100, 60).
    for (int g = 0; g < 20; ++g) {
        auto* inner = create<Node>();
        group->addChild(inner);
        group = inner;
        if (moving)
            group->runAction(repeat_forever(sequence({move_by(1, {5, 3}), move_by(1, {-5, -3})})));
        for (int i = 0; i < 15; ++i) {
            auto* sprite = create<Sprite>(pictures[random_source() % pictures.size()].get());
            sprite->setPosition(random_place());
            if (moving)
                sprite->runAction(to_and_fro(2));
            group->addChild(sprite);
        }
        for (int i = 0; i < 3; ++i) {
            auto* label = create<LabelTTF>("Gold 0", "Helvetica-Bold", 20.f);
            label->setPosition(random_place());
            if (moving)
                label->runAction(to_and_fro(2));
            group->addChild(label);
            labels.push_back(label);
        }
    }
    if (!moving)
        return [](int) {};
    // The labels are kept as plain pointers, so the function may run only while the scene holds
    // them. Every text changes in every frame: in frame 10, label 2 shows 10 * 7 + 2 * 1000, "Gold
    // 2070".
    return [labels](int frame) {
        char text[32];
        for (size_t i = 0; i < labels.size(); ++i) {
            std::snprintf(text, sizeof text, "Gold %d", frame * 7 + static_cast<int>(i) * 1000);
            labels[i]->setString(text);
        }
    };
}

} // namespace

/// bench_drawing [FRAMES]
int main(int argc, char** argv) {
    // `atoi` gives 0 for text that is no number, and the lower bound of 1 makes sure that there
    // are samples to pick from.
    const int frames = argc > 1 ? std::max(1, std::atoi(argv[1])) : 100;
    // Has to outlive all three runs, which draw into it.
    const auto view = OffscreenView::create(width, height);
    if (!view)
        return 1;
    Director::instance().setFrameSize(view->getFrameSize());
    run("sprites", frames, sprites);
    run("screen", frames, [](SceneNode* scene) { return screen(scene, true); });
    run("still", frames, [](SceneNode* scene) { return screen(scene, false); });
}
