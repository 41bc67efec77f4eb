#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Base/Geometry.h"
#include "Engine/Rendering/Batcher.h"
#include "Engine/Rendering/Blend.h"
#include "Engine/Rendering/Program.h"
#include "Engine/Rendering/Quad.h"
#include "Engine/Textures/Texture.h"

#include <array>
#include <memory>
#include <span>
#include <vector>

namespace qelvo::engine {

struct Space;

/// Collects quads and draws those that share texture, program, blending and scissor in one call: see Batcher.
///
/// Quads wait until `flush`, which runs by itself where the order of drawing needs it. Code that talks to GL
/// calls it first, and needs to put back only what it switched on.
class Renderer {
public:
    Renderer();
    ~Renderer();

    /// `place` takes the points to the space of the present target: the window, or a render texture.
    /// `texture` null means plain colour, `program` null the standard one: texture × vertex colour.
    /// What nobody could see is left out.
    void draw(std::span<const Quad> quads, const Affine& place, Texture* texture, Blend blend,
        Program* program = nullptr);
    void flush();
    /// Until it is null again, everything is drawn with this blending, whatever it asks for.
    void overrideBlend(const Blend* blend) { blendOverride_ = blend; }

    /// Clears the window. The host has made its GL context the current one.
    void beginFrame();
    void endFrame();
    /// Of the last frame.
    unsigned getDrawCalls() const { return lastDrawCalls_; }
    /// GL calls are left out while off, so that a benchmark sees the layer's own share.
    void setGLEnabled(bool enabled) { glEnabled_ = enabled; }
    /// While off, only what is drawn into pictures reaches GL.
    void setWindowSeen(bool seen) { windowSeen_ = seen; }

    /// The space in which nodes are being drawn.
    const Space& space() const { return *target_.space; }
    void setSpace(const Space& space) { target_.space = &space; }

    // Clipping, in points of the present target.
    void setScissor(const Rect& rect);
    void disableScissor();
    bool isScissorEnabled() const { return target_.clip.width >= 0; }
    Rect getScissor() const { return target_.scissor; }

    /// Draws into a picture until `endTarget`, at one pixel a point and without scissor. Targets nest.
    void beginTarget(unsigned framebuffer, int width, int height);
    void endTarget();
    /// Fills the present target.
    void clear(Color4F color);

    /// From the present target's space to GL's, column by column.
    const float* getProjection() const { return target_.projection.data(); }

    // Without a GL context frames run as usual, but nothing is drawn.

    /// Whoever makes a GL context the current one says so. What an earlier one held is gone: textures and
    /// programs make themselves anew when they are next drawn.
    static void contextCreated() { contextNumber_ = ++contextsMade_; }
    static void contextLost() { contextNumber_ = 0; }
    /// 0 without a context. GL names made under another number are gone.
    static unsigned contextNumber() { return contextNumber_; }
    bool hasGL() const { return glEnabled_ && contextNumber_ != 0; }

private:
    friend struct RendererProbe; // of the drawing benchmark

    struct Target {
        unsigned framebuffer = 0;
        PixelBox viewport;
        Size size;
        std::array<float, 16> projection{};
        const Space* space = nullptr;
        Rect scissor;
        PixelBox clip; // `scissor` in pixels
        Rect visible;  // what lies outside can't be seen
    };

    void setTarget(unsigned framebuffer, const Rect& viewport, Size size);
    bool reachesGL() const { return hasGL() && (windowSeen_ || !outerTargets_.empty()); }
    void drawBatches(std::span<const Quad> quads);
    static PixelBox pixels(const Rect& rect);

    Target target_;
    std::vector<Target> outerTargets_;

    Batcher batcher_;
    const Blend* blendOverride_ = nullptr;

    Ref<Texture> white_;
    Ref<Program> standard_;
    unsigned vertexBuffer_ = 0, indexBuffer_ = 0;
    unsigned glContext_ = 0;

    unsigned drawCalls_ = 0, lastDrawCalls_ = 0;
    bool glEnabled_ = true, windowSeen_ = true;
    static inline unsigned contextNumber_ = 0, contextsMade_ = 0;
};

} // namespace qelvo::engine
