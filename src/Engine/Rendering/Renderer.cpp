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

/// Takes (0, 0)…(width, height) to GL's -1…1.
std::array<float, 16> flat_projection(float width, float height) {
    return {2 / width, 0, 0, 0, 0, 2 / height, 0, 0, 0, 0, 1, 0, -1, -1, 0, 1};
}

const Space outermost_space;

} // namespace

Renderer::Renderer()
    : quads_(new Quad[capacity]), white_(Ref<Texture>::adopt(new Texture(white_pixel()))),
      standard_(Ref<Program>::adopt(new Program(standard_fragment_shader))) {
    target_.space = &outermost_space;
}

Renderer::~Renderer() = default;

Quad* Renderer::add(size_t count, Texture* texture, Blend blend, Program* program) {
    if (used_ + count > capacity)
        flush();
    if (blendOverride_)
        blend = *blendOverride_;
    if (newRun_ || runs_.back().texture != texture || runs_.back().blend != blend ||
        runs_.back().program != program) {
        runs_.push_back({texture, program, blend, target_.clip, used_, used_});
        newRun_ = false;
        if (program)
            program->setAwaited(true);
    }
    Quad* room = &quads_[used_];
    used_ += count;
    runs_.back().end = used_;
    return room;
}

void Renderer::draw(std::span<const Quad> quads, Texture* texture, Blend blend, Program* program) {
    while (!quads.empty()) {
        const auto part = quads.first(std::min(quads.size(), capacity));
        std::copy(part.begin(), part.end(), add(part.size(), texture, blend, program));
        quads = quads.subspan(part.size());
    }
}

void Renderer::draw(
    std::span<const Quad> quads, const Affine& place, Texture* texture, Blend blend, Program* program) {
    while (!quads.empty()) {
        const auto part = quads.first(std::min(quads.size(), capacity));
        Quad* room = add(part.size(), texture, blend, program);
        for (const Quad& quad : part) {
            for (int i = 0; i < 4; ++i) {
                const Vertex& from = quad.corners[i];
                const Point to = place.apply(Point{from.x, from.y});
                room->corners[i] = {to.x, to.y, from.z, from.color, from.u, from.v};
            }
            ++room;
        }
        quads = quads.subspan(part.size());
    }
}

void Renderer::flush() {
    if (runs_.empty())
        return;
    if (hasGL())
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
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(used_ * sizeof(Quad)), quads_.get(), GL_STREAM_DRAW);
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
        if (!last || run.blend != last->blend)
            glBlendFunc(run.blend.source, run.blend.destination);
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
    const Rect surface = director.convertToSurface({0, 0, window.width, window.height});
    target_ = {};
    target_.space = &outermost_space;
    target_.viewport = pixels(surface);
    target_.projection = flat_projection(window.width, window.height);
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
    newRun_ = true;
}

void Renderer::disableScissor() {
    target_.clip = {};
    newRun_ = true;
}

void Renderer::beginTarget(unsigned framebuffer, int width, int height) {
    flush();
    outerTargets_.push_back(target_);
    target_ = {framebuffer, {0, 0, width, height},
        flat_projection(static_cast<float>(width), static_cast<float>(height)), &outermost_space, {}, {}};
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
    if (!hasGL())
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
