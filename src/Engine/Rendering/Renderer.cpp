#include "Engine/Rendering/Renderer.h"

#include "Engine/Director/Director.h"
#include "Engine/Nodes/Node.h"

#include <GLES2/gl2.h>
#include <cmath>
#include <cstddef>

namespace qelvo::engine {

namespace {

constexpr const char* standard_fragment_shader = R"(
precision lowp float;
varying lowp vec4 v_fragmentColor;
varying mediump vec2 v_texCoord;
uniform sampler2D u_texture;
void main() {
    gl_FragColor = v_fragmentColor * texture2D(u_texture, v_texCoord);
}
)";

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
    : quads_(new Quad[capacity]), white_(Ref<Texture>::adopt(new Texture(white_pixel()))),
      standard_(Ref<Program>::adopt(new Program(standard_fragment_shader))) {
    target_.space = &outermost_space;
}

Renderer::~Renderer() = default;

void Renderer::add(size_t count, Texture* texture, Blend blend, Program* program) {
    if (blendOverride_)
        blend = *blendOverride_;
    if (newRun_ || runs_.back().texture != texture || runs_.back().blend != blend ||
        runs_.back().program != program) {
        runs_.push_back({texture, program, blend, target_.clip, used_, used_});
        newRun_ = false;
        if (program)
            program->setAwaited(true);
    }
    used_ += count;
    runs_.back().end = used_;
}

void Renderer::draw(
    std::span<const Quad> quads, const Affine& place, Texture* texture, Blend blend, Program* program) {
    while (!quads.empty()) {
        const auto part = quads.first(std::min(quads.size(), capacity));
        quads = quads.subspan(part.size());
        if (used_ + part.size() > capacity)
            flush();

        Quad* room = &quads_[used_];
        float left = target_.visible.maxX(), right = target_.visible.x;
        float bottom = target_.visible.maxY(), top = target_.visible.y;
        for (const Quad& quad : part) {
            for (int i = 0; i < 4; ++i) {
                const Vertex& from = quad.corners[i];
                const Point to = place.apply(Point{from.x, from.y});
                room->corners[i] = {to.x, to.y, from.z, from.color, from.u, from.v};
                left = std::min(left, to.x);
                right = std::max(right, to.x);
                bottom = std::min(bottom, to.y);
                top = std::max(top, to.y);
            }
            ++room;
        }
        // They stay where they are only if some of them can be seen.
        if (left < target_.visible.maxX() && right > target_.visible.x && bottom < target_.visible.maxY() &&
            top > target_.visible.y)
            add(part.size(), texture, blend, program);
    }
}

void Renderer::flush() {
    if (runs_.empty())
        return;
    if (reachesGL())
        drawRuns();
    drawCalls_ += static_cast<unsigned>(runs_.size());
    for (const Run& run : runs_) {
        if (run.program)
            run.program->setAwaited(false);
    }
    runs_.clear();
    used_ = 0;
    newRun_ = true;
}

void Renderer::drawRuns() {
    if (glContext_ != contextNumber_) {
        glContext_ = contextNumber_;
        glGenBuffers(1, &vertexBuffer_);
        glGenBuffers(1, &indexBuffer_);
        std::vector<uint16_t> indexes;
        indexes.reserve(capacity * 6);
        for (size_t quad = 0; quad < capacity; ++quad) {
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
    glBufferData(
        GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(used_ * sizeof(Quad)), quads_.get(), GL_STREAM_DRAW);
    const auto attribute = [](GLuint index, GLint size, GLenum type, size_t offset) {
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

    const Run* last = nullptr;
    bool usable = false;
    for (const Run& run : runs_) {
        if (!last || run.program != last->program) {
            Program& program = run.program ? *run.program : *standard_;
            usable = program.use();
            if (usable)
                program.setMatrix(getProjection());
        }
        if (!last || run.texture != last->texture)
            (run.texture ? *run.texture : *white_).bind();
        if (!last || run.blend != last->blend) {
            // Alpha multiplied by itself would make half seen things drawn into a picture too thin.
            const auto [source, destination] = run.blend;
            glBlendFuncSeparate(source, destination, source == GL_SRC_ALPHA ? GL_ONE : source, destination);
        }
        if (!last || run.clip != last->clip) {
            if (run.clip.width < 0) {
                glDisable(GL_SCISSOR_TEST);
            } else {
                glEnable(GL_SCISSOR_TEST);
                glScissor(run.clip.x, run.clip.y, run.clip.width, run.clip.height);
            }
        }
        last = &run;
        if (usable)
            glDrawElements(GL_TRIANGLES, static_cast<GLsizei>((run.end - run.first) * 6), GL_UNSIGNED_SHORT,
                reinterpret_cast<const void*>(run.first * 6 * sizeof(uint16_t)));
    }
}

void Renderer::beginFrame() {
    const Director& director = Director::instance();
    const Size window = director.getWinSize();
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
    target_.clip = pixels(outerTargets_.empty() ? Director::instance().convertToSurface(rect) : rect);
    // The box in pixels may reach a little further.
    target_.visible = {rect.x - 1, rect.y - 1, rect.width + 2, rect.height + 2};
    newRun_ = true;
}

void Renderer::disableScissor() {
    target_.clip = {};
    target_.visible = {0, 0, target_.size.width, target_.size.height};
    newRun_ = true;
}

void Renderer::setTarget(unsigned framebuffer, const Rect& viewport, Size size) {
    target_ = {};
    target_.framebuffer = framebuffer;
    target_.viewport = pixels(viewport);
    target_.size = size;
    // Takes (0, 0)…(width, height) to GL's -1…1.
    target_.projection = {2 / size.width, 0, 0, 0, 0, 2 / size.height, 0, 0, 0, 0, 1, 0, -1, -1, 0, 1};
    target_.space = &outermost_space;
    disableScissor();
}

void Renderer::beginTarget(unsigned framebuffer, int width, int height) {
    flush();
    outerTargets_.push_back(target_);
    const Size size{static_cast<float>(width), static_cast<float>(height)};
    setTarget(framebuffer, {0, 0, size.width, size.height}, size);
}

void Renderer::endTarget() {
    flush();
    target_ = outerTargets_.back();
    outerTargets_.pop_back();
    if (hasGL())
        glBindFramebuffer(GL_FRAMEBUFFER, target_.framebuffer);
}

void Renderer::clear(Color4F color) {
    flush();
    if (!reachesGL())
        return;
    glBindFramebuffer(GL_FRAMEBUFFER, target_.framebuffer);
    glDisable(GL_SCISSOR_TEST);
    glClearColor(color.r, color.g, color.b, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

Renderer::Box Renderer::pixels(const Rect& rect) {
    const auto round = [](float value) { return static_cast<int>(std::lround(value)); };
    const int left = round(rect.x), bottom = round(rect.y);
    return {left, bottom, round(rect.maxX()) - left, round(rect.maxY()) - bottom};
}

} // namespace qelvo::engine
