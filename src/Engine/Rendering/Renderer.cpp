/*
 * Turns quads into GL draw calls. `draw` hands them to the batcher with the clip and blending of
 * the moment; `flush` has them arranged, draws them batch by batch and empties the batcher.
 * Waiting quads don't know their framebuffer or projection, so `beginTarget`, `endTarget` and
 * `clear` flush while the right target is still set. Outer targets wait on a stack, which is empty
 * while the window is drawn to.
 */
#include "Engine/Rendering/Renderer.h"

#include "Engine/Director/Director.h"
#include "Engine/Nodes/Node.h"
#include "Engine/Rendering/InGL.h"

#include <GLES2/gl2.h>
#include <cmath>
#include <cstddef>

namespace qelvo::engine {

namespace {

constexpr const char* standardFragmentShader = R"(
precision lowp float;
varying lowp vec4 v_fragmentColor;
varying mediump vec2 v_texCoord;
uniform sampler2D u_texture;
void main() {
    gl_FragColor = v_fragmentColor * texture2D(u_texture, v_texCoord);
}
)";

// Stands in where a quad has no texture: sampling it gives 1, which leaves the vertex colour as it
// is.
Image white_pixel() {
    Image image;
    image.width = image.height = 1;
    image.rgba.assign(4, 255);
    image.premultiplied = true;
    return image;
}

const Space outermost_space;

} // namespace

Renderer::Renderer()
    : white_(Ref<Texture>::adopt(new Texture(white_pixel()))),
      standard_(Ref<Program>::adopt(new Program(standardFragmentShader))) {
    target_.space = &outermost_space;
}

Renderer::~Renderer() = default;

void Renderer::draw(
    std::span<const Quad> quads, const Affine& place, Texture* texture, Blend blend, Program* program) {
    // Clip and blending are copied here, so changing either later needs no flush.
    const Batcher::Kind kind{texture, program, blendOverride_ ? *blendOverride_ : blend, target_.clip};
    while (!quads.empty()) {
        const auto part = quads.first(std::min(quads.size(), Batcher::capacity));
        quads = quads.subspan(part.size());
        // A part never exceeds the capacity, so it fits after a flush. 20000 quads go as 16384 and
        // 3616; if the first part is taken up, it leaves no room and the second flushes it.
        if (part.size() > batcher_.room())
            flush();
        batcher_.add(part, place, target_.visible, kind);
    }
}

void Renderer::flush() {
    if (batcher_.batches().empty())
        return;
    const std::span<const Quad> quads = batcher_.arrange();
    if (reachesGL())
        drawBatches(quads);
    // Counted even when nothing reached GL, so the number also holds for frames without a context.
    drawCalls_ += static_cast<unsigned>(batcher_.batches().size());
    batcher_.clear();
}

void Renderer::drawBatches(std::span<const Quad> quads) {
    const InGL inGL;
    if (glContext_ != contextNumber_) {
        glContext_ = contextNumber_;
        glGenBuffers(1, &vertexBuffer_);
        glGenBuffers(1, &indexBuffer_);
        std::vector<uint16_t> indexes;
        indexes.reserve(Batcher::capacity * 6);
        for (size_t quad = 0; quad < Batcher::capacity; ++quad) {
            // Two triangles from the strip's corners: quad 1 gives 4, 5, 6 and 7, 6, 5. The last
            // quad, 16383, ends at 65535, the highest 16-bit index.
            for (const int corner : {0, 1, 2, 3, 2, 1})
                indexes.push_back(static_cast<uint16_t>(quad * 4 + corner));
        }
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indexes.size() * sizeof indexes[0]),
            indexes.data(), GL_STATIC_DRAW);
    }

    // Nothing is taken for granted: own GL code may have run since the last time.
    glBindFramebuffer(GL_FRAMEBUFFER, target_.framebuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(quads.size_bytes()), quads.data(), GL_STREAM_DRAW);
    const auto attribute = [](GLuint index, GLint size, GLenum type, size_t offset) {
        // Colour bytes are normalised, so 255 arrives as 1.0. The offset counts from the start of
        // the bound vertex buffer.
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
            reinterpret_cast<const void*>(offset));
    };
    attribute(0, 3, GL_FLOAT, offsetof(Vertex, x));
    attribute(1, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
    attribute(2, 2, GL_FLOAT, offsetof(Vertex, u));
    glActiveTexture(GL_TEXTURE0);
    glEnable(GL_BLEND);
    glViewport(target_.viewport.x, target_.viewport.y, target_.viewport.width, target_.viewport.height);

    // Null makes the first batch set all its state, whatever GL held before.
    const Batcher::Kind* last = nullptr;
    bool usable = false;
    for (const auto& [kind, first, count] : batcher_.batches()) {
        if (!last || kind.program != last->program) {
            Program& program = kind.program ? *kind.program : *standard_;
            usable = program.use();
            // A program keeps its matrix from the last use, which may have been for another
            // target.
            if (usable)
                program.setMatrix(getProjection());
        }
        if (!last || kind.texture != last->texture)
            (kind.texture ? *kind.texture : *white_).bind();
        if (!last || kind.blend != last->blend) {
            // Alpha multiplied by itself would make half seen things drawn into a picture too thin.
            const auto [source, destination] = kind.blend;
            // With straight blending, alpha 0.5 on an empty picture stays 0.5 × 1 = 0.5, where 0.5
            // × 0.5 would leave 0.25.
            glBlendFuncSeparate(source, destination, source == GL_SRC_ALPHA ? GL_ONE : source, destination);
        }
        if (!last || kind.clip != last->clip) {
            if (kind.clip.width < 0) {
                glDisable(GL_SCISSOR_TEST);
            } else {
                glEnable(GL_SCISSOR_TEST);
                glScissor(kind.clip.x, kind.clip.y, kind.clip.width, kind.clip.height);
            }
        }
        last = &kind;
        // Batches whose program failed are passed over. The offset is in bytes: a batch from quad
        // 10 starts at 10 × 6 × 2 = 120.
        if (usable)
            glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count * 6), GL_UNSIGNED_SHORT,
                reinterpret_cast<const void*>(first * 6 * sizeof(uint16_t)));
    }
}

void Renderer::beginFrame() {
    const Director& director = Director::instance();
    const Size window = director.getWinSize();
    // Framebuffer 0 is the window's. The target has to be set before `clear`, which fills the
    // present one.
    setTarget(0, director.convertToSurface({0, 0, window.width, window.height}), window);
    drawCalls_ = 0;
    clear({0, 0, 0, 1});
}

void Renderer::endFrame() {
    flush();
    lastDrawCalls_ = drawCalls_;
}

void Renderer::setScissor(const Rect& rect) {
    target_.scissor = rect;
    // In a picture a point is a pixel, so only the window's rectangles need converting.
    target_.clip = pixels(outerTargets_.empty() ? Director::instance().convertToSurface(rect) : rect);
    // The box in pixels may reach a little further.
    target_.visible = {rect.x - 1, rect.y - 1, rect.width + 2, rect.height + 2};
}

void Renderer::disableScissor() {
    // The default box has width -1, which stands for no clipping.
    target_.clip = {};
    target_.visible = {0, 0, target_.size.width, target_.size.height};
}

void Renderer::setTarget(unsigned framebuffer, const Rect& viewport, Size size) {
    target_ = {};
    target_.framebuffer = framebuffer;
    target_.viewport = pixels(viewport);
    target_.size = size;
    // Takes (0, 0)…(width, height) to GL's -1…1.
    target_.projection = {2 / size.width, 0, 0, 0, 0, 2 / size.height, 0, 0, 0, 0, 1, 0, -1, -1, 0, 1};
    target_.space = &outermost_space;
    // Comes after the size, from which it takes the visible area.
    disableScissor();
}

void Renderer::beginTarget(unsigned framebuffer, int width, int height) {
    // Precedes the push, because `reachesGL` tells by the stack whether the quads are for the
    // window.
    flush();
    outerTargets_.push_back(target_);
    const Size size{static_cast<float>(width), static_cast<float>(height)};
    setTarget(framebuffer, {0, 0, size.width, size.height}, size);
}

void Renderer::endTarget() {
    flush();
    // Needs a matching `beginTarget`. Scissor, space and projection come back with the rest.
    target_ = outerTargets_.back();
    outerTargets_.pop_back();
    // Bound at once, so that GL code run before the next flush also meets the former target.
    if (const InGL inGL; hasGL())
        glBindFramebuffer(GL_FRAMEBUFFER, target_.framebuffer);
}

void Renderer::clear(Color4F color) {
    flush();
    if (!reachesGL())
        return;
    const InGL inGL;
    glBindFramebuffer(GL_FRAMEBUFFER, target_.framebuffer);
    // `glClear` keeps to the scissor box, which would leave the rest of the target unfilled.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(color.r, color.g, color.b, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

// Rounds the edges, not the size, so boxes that share an edge meet without a gap. From 0.4 with
// width 1.2, the edges 0.4 and 1.6 become 0 and 2; a neighbour from 1.6 starts at 2 as well.
PixelBox Renderer::pixels(const Rect& rect) {
    const auto round = [](float value) { return static_cast<int>(std::lround(value)); };
    const int left = round(rect.x), bottom = round(rect.y);
    return {left, bottom, round(rect.maxX()) - left, round(rect.maxY()) - bottom};
}

} // namespace qelvo::engine
