#pragma once

#include "Engine/Base/Geometry.h"
#include "Engine/Rendering/Blend.h"

#include <memory>
#include <span>

namespace qelvo::engine {

class Program;
class Texture;
struct Space;

/// What the vertex shaders read, 24 bytes.
struct Vertex {
    float x = 0, y = 0, z = 0;
    Color4 color;
    float u = 0, v = 0;
};

/// In the order of a triangle strip: upper left, lower left, upper right, lower right.
struct Quad {
    Vertex corners[4];
};

/// Collects quads and draws neighbours that share texture, program and blending in one call.
/// Points are in the space of the present target: the window, or a render texture.
class Renderer {
public:
    Renderer();
    ~Renderer();

    /// `program` null means the standard one: texture × vertex colour.
    /// `texture` null means plain colour.
    void draw(std::span<const Quad> quads, Texture* texture, Blend blend, Program* program = nullptr);
    /// Draws what is waiting. Own GL code calls it first and `forgetState` afterwards.
    void flush();
    void forgetState();

    void beginFrame();
    void endFrame();
    unsigned getDrawCalls() const;
    /// GL calls are left out while off, so that a benchmark sees the layer's own share.
    void setGLEnabled(bool enabled);

    // The space in which nodes are being drawn.
    const Space& space() const { return *space_; }
    void setSpace(const Space& space) { space_ = &space; }

    // Clipping, in design points of the present target.
    void setScissor(const Rect& rect);
    void disableScissor();
    bool isScissorEnabled() const;
    Rect getScissor() const;

    /// Column by column, from the present target's space to GL's.
    const float* getProjection() const;

    /// The GL context is new: programs, buffers and known state are gone.
    void contextLost();

private:
    const Space* space_;
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

} // namespace qelvo::engine
