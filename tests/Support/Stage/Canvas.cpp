/*
 * Draws single nodes into an off-screen GL view and reads the pixels back, so that tests can look
 * at colours. The view is made when first needed and then shared by later calls, until a lost
 * context makes way for a new one. Images hold their top row first, while GL and the points of
 * tests count upwards, so rows are turned over on the way.
 */
#include "Support/Stage/Canvas.h"

#include "Engine/Director/Director.h"
#include "Engine/Host/Desktop/OffscreenView.h"
#include "Engine/Nodes/SceneNode.h"
#include "Engine/Rendering/Renderer.h"

#include <GLES2/gl2.h>
#include <cstdlib>

namespace qelvo::engine::canvas {

namespace {

std::unique_ptr<GLView>& view() {
    static auto* view = new std::unique_ptr<GLView>; // textures die until the very end of the process
    return *view;
}

} // namespace

void open() {
    if (!view())
        view() = OffscreenView::create(width, height);
    if (!view())
        std::abort(); // these tests are worth nothing without GL
    Director::instance().renderer().setGLEnabled(true);
}

Image draw(Node* node) {
    open();
    Director& director = Director::instance();
    director.setFrameSize(view()->getFrameSize());
    director.setDesignResolution(view()->getFrameSize(), Director::Fit::exact);

    auto* scene = create<SceneNode>();
    scene->addChild(node);
    director.replaceScene(scene);
    director.step(0);

    // Sizes the buffer that glReadPixels fills: 4 × 160 × 120 = 76800 bytes.
    Image image = plain(width, height, {});
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.rgba.data());
    // GL delivers the bottom row first. Swapping row 0 with 119, and so on to 59 with 60, puts the
    // top row first.
    for (int row = 0; row < height / 2; ++row) {
        auto* upper = image.rgba.data() + size_t{4} * width * row;
        std::swap_ranges(
            upper, upper + 4 * width, image.rgba.data() + size_t{4} * width * (height - 1 - row));
    }
    return image;
}

Color4 pixel(const Image& picture, float x, float y) {
    // For a picture 120 high, y = 119.5 gives row 0 and y = 0.5 gives row 119. So y must be above
    // 0, and x below the width.
    const auto column = static_cast<size_t>(x),
               row = static_cast<size_t>(static_cast<float>(picture.height) - y);
    const uint8_t* rgba = &picture.rgba[4 * (row * picture.width + column)];
    return {rgba[0], rgba[1], rgba[2], rgba[3]};
}

Image picture(int width, int height, const std::vector<Color4>& pixels) {
    Image image;
    image.width = width;
    image.height = height;
    for (const Color4& color : pixels) {
        const Color4 c = premultiplied(color);
        image.rgba.insert(image.rgba.end(), {c.r, c.g, c.b, c.a});
    }
    image.premultiplied = true;
    return image;
}

Image plain(int width, int height, Color4 color) {
    return picture(width, height, std::vector<Color4>(size_t(width) * height, color));
}

void loseContext() {
    // The old view has to go first, since open() makes one only where there is none.
    view() = nullptr;
    open();
}

} // namespace qelvo::engine::canvas
