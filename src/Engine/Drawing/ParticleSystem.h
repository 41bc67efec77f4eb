#pragma once

#include "Engine/Nodes/Node.h"
#include "Engine/Rendering/Blend.h"
#include "Engine/Rendering/Quad.h"
#include "Engine/Textures/Texture.h"

#include <string>
#include <vector>

namespace qelvo::engine {

/// Many small pictures that fly out of one place, grow, shrink and change colour.
/// Emits from the start. Never removes itself.
class ParticleSystem : public Node {
public:
    static constexpr float endless = -1;

    /// A value and how far it may lie from it on either side.
    template<class T> struct Spread { T value{}, variance{}; };

    /// Seconds, points and degrees; angles counter-clockwise from the right. A particle file is JSON with the
    /// same names, spreads as [value, variance], and "texture", a picture relative to the file.
    struct Settings {
        float duration = endless;
        float rate = 10;   // particles a second
        unsigned most = 0; // alive at once
        Spread<float> life{1, 0};
        Spread<float> startSize{10, 0}, endSize{10, 0};
        Spread<Color4F> startColor{{}, {0, 0, 0, 0}}, endColor{{}, {0, 0, 0, 0}};
        Spread<float> angle, speed;
        Point spread; // of the starting place, on either side
        Point gravity;
        Blend blend = Blend::premultiplied();
    };

    enum class PositionType {
        free,     // particles stay where they are in the world
        relative, // they move with the parent
        grouped,  // they move with this node
    };

    ParticleSystem();
    /// Draws nothing until it has settings.
    bool init() override;
    /// False, with a line in the log, when the file is missing or no particle file.
    bool init(const std::string& path);
    bool init(const Settings& settings, Texture* texture);

    /// For changes while it runs: they count for particles that start later, gravity and blending for all.
    Settings& settings() { return settings_; }
    const Settings& settings() const { return settings_; }
    void setTexture(Texture* texture) { texture_ = texture; }
    Texture* getTexture() const { return texture_.get(); }
    void setPositionType(PositionType type) { positionType_ = type; }

    /// Emits no more; living particles go on to their end.
    void stop() { emitting_ = false; }
    /// Starts afresh, without the particles of before.
    void restart();
    bool isEmitting() const { return emitting_; }
    size_t getParticleCount() const { return particles_.size(); }

    void update(float dt) override;
    void draw() override;

private:
    struct Particle {
        Point origin; // the node's place when it started, in `originSpace`
        Point place;  // from there
        Point velocity;
        Color4F color, colorChange; // changes are per second
        float size, sizeChange;
        float life; // seconds left
    };

    void emit();
    Affine originSpace() const;

    Settings settings_;
    Ref<Texture> texture_;
    PositionType positionType_ = PositionType::free;
    std::vector<Particle> particles_;
    std::vector<Quad> quads_;
    float elapsed_ = 0;
    float due_ = 0; // particles that should have started by now, the fraction
    bool emitting_ = true;
};

} // namespace qelvo::engine
