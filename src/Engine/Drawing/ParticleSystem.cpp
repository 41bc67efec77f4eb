/*
 * Simulates and draws a cloud of short-lived squares, set up from a JSON file or from ready
 * settings. `update` first moves the living particles and removes the expired, then emits new ones
 * from a backlog that grows with rate and time. A particle keeps its starting point in a space
 * chosen by the position type and its drift from there separately; `draw` brings the two together
 * in the node's space. When the duration is over only the emitting stops, and particles in flight
 * live out their time.
 */
#include "Engine/Drawing/ParticleSystem.h"

#include "Engine/Base/Log.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/ReadBlend.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/ReadJson.h"
#include "Engine/Rendering/Renderer.h"
#include "Engine/Textures/Textures.h"

#include <cmath>
#include <nlohmann/json.hpp>
#include <numbers>
#include <random>

namespace qelvo::engine {

namespace {

constexpr unsigned mostParticles = 10'000;

/// From -1 to 1.
float random_share() {
    // One engine serves all systems and starts from the default seed, so the sequence repeats in
    // each run of the program. It has no lock, so particles have to be emitted from one thread.
    static std::minstd_rand engine;
    return std::uniform_real_distribution<float>(-1, 1)(engine);
}

// A value of 10 with a variance of 3 gives 7 to 13.
float random_in(const ParticleSystem::Spread<float>& spread) {
    return spread.value + spread.variance * random_share();
}

Color4F random_in(const ParticleSystem::Spread<Color4F>& spread) {
    // Each channel draws its own random number, so the hue varies as well as the brightness.
    const auto channel = [&](float Color4F::*c) {
        return std::clamp(spread.value.*c + spread.variance.*c * random_share(), 0.f, 1.f);
    };
    return {channel(&Color4F::r), channel(&Color4F::g), channel(&Color4F::b), channel(&Color4F::a)};
}

Color4F operator+(Color4F a, Color4F b) {
    return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a};
}
Color4F operator*(Color4F a, float f) {
    return {a.r * f, a.g * f, a.b * f, a.a * f};
}

using nlohmann::ordered_json;

// The file holds a pair of value and variance. If it can't be read, `spread` stays untouched and
// so keeps its default.
void read_spread(const ordered_json& json, const char* key, ParticleSystem::Spread<float>& spread) {
    float v[2];
    if (read_numbers(read_member(json, key), v))
        spread = {v[0], v[1]};
}

void read_spread(const ordered_json& json, const char* key, ParticleSystem::Spread<Color4F>& spread) {
    // Here the pair consists of two lists of four numbers, and both must be readable before either
    // is taken over.
    const ordered_json& pair = read_member(json, key);
    float value[4], variance[4];
    if (pair.is_array() && pair.size() == 2 && read_numbers(pair[0], value) &&
        read_numbers(pair[1], variance))
        spread = {
            {value[0], value[1], value[2], value[3]}, {variance[0], variance[1], variance[2], variance[3]}};
}

void read_point(const ordered_json& json, const char* key, Point& point) {
    float v[2];
    if (read_numbers(read_member(json, key), v))
        point = {v[0], v[1]};
}

ParticleSystem::Settings read_settings(const ordered_json& json) {
    ParticleSystem::Settings settings;
    settings.duration = read_number(json, "duration", settings.duration);
    settings.rate = read_number(json, "rate", settings.rate);
    // Clamped while still a float, because converting a negative or too large one to unsigned is
    // undefined. The limit also bounds the memory that `init` reserves.
    settings.most = static_cast<unsigned>(std::clamp(read_number(json, "most"), 0.f, float{mostParticles}));
    read_spread(json, "life", settings.life);
    read_spread(json, "startSize", settings.startSize);
    read_spread(json, "endSize", settings.endSize);
    read_spread(json, "startColor", settings.startColor);
    read_spread(json, "endColor", settings.endColor);
    read_spread(json, "angle", settings.angle);
    read_spread(json, "speed", settings.speed);
    read_point(json, "spread", settings.spread);
    read_point(json, "gravity", settings.gravity);
    settings.blend = read_blend(read_member(json, "blend")).value_or(settings.blend);
    return settings;
}

} // namespace

ParticleSystem::ParticleSystem() {
    setAnchorPoint({0.5f, 0.5f});
    ignoreAnchorPointForPosition(true);
}

bool ParticleSystem::init() {
    return init(Settings{}, nullptr);
}

bool ParticleSystem::init(const std::string& path) {
    const auto json = Files::instance().readJson(path);
    const std::string texture = read_text(json, "texture");
    // The texture's name is the one entry a file must have; others fall back to defaults. If the
    // name is there but the picture doesn't load, the system still runs and `draw` shows nothing.
    if (texture.empty()) {
        log("%s is no particle file", path.c_str());
        return false;
    }
    return init(
        read_settings(json), Textures::instance().load(Files::instance().fullPathBeside(path, texture)));
}

bool ParticleSystem::init(const Settings& settings, Texture* texture) {
    settings_ = settings;
    texture_ = texture;
    // `update` emits no more than this, so adding particles doesn't reallocate in the middle of a
    // game.
    particles_.reserve(settings.most);
    scheduleUpdate();
    return true;
}

void ParticleSystem::restart() {
    particles_.clear();
    elapsed_ = due_ = 0;
    emitting_ = true;
}

void ParticleSystem::update(float dt) {
    for (size_t i = 0; i < particles_.size();) {
        Particle& particle = particles_[i];
        particle.life -= dt;
        if (particle.life <= 0) {
            // The last particle fills the gap, which is cheap but gives up their order. The index
            // stays, so that the one moved here gets its own step in this frame.
            particle = particles_.back();
            particles_.pop_back();
            continue;
        }
        // Velocity changes before place, so gravity already counts in this step: from rest, -100
        // over 0.1 seconds gives a velocity of -10 and a move of -1.
        particle.velocity += settings_.gravity * dt;
        particle.place += particle.velocity * dt;
        particle.color = particle.color + particle.colorChange * dt;
        particle.size += particle.sizeChange * dt;
        ++i;
    }

    if (!emitting_)
        return;
    float emittingTime = dt;
    // A negative duration means emitting without end.
    if (settings_.duration >= 0) {
        // Only the part of the frame within the duration counts: with a duration of 1, 0.95
        // elapsed and a step of 0.1, emitting goes on for 0.05.
        emittingTime = std::clamp(settings_.duration - elapsed_, 0.f, dt);
        elapsed_ += dt;
        emitting_ = elapsed_ < settings_.duration;
    }
    // The fraction is carried over, so low rates work at any frame rate: at 50 a second and steps
    // of 0.03, the first frame owes 1.5 and emits one, the next owes 2 and emits two.
    due_ += settings_.rate * emittingTime;
    const float room = static_cast<float>(settings_.most) - static_cast<float>(particles_.size());
    // With no room left the count is below 1 and the loop doesn't start.
    for (float count = std::min(std::floor(due_), room); count >= 1; --count)
        emit();
    // What found no room is not made up for later.
    due_ -= std::floor(due_);
}

void ParticleSystem::emit() {
    const float life = random_in(settings_.life);
    // A wide variance can produce this. Such a particle is dropped, though it was counted, and the
    // divisions by `life` below stay defined.
    if (life <= 0)
        return;
    const Color4F color = random_in(settings_.startColor);
    const float size = std::max(0.f, random_in(settings_.startSize));
    const float endSize = std::max(0.f, random_in(settings_.endSize));
    const float angle = random_in(settings_.angle) * std::numbers::pi_v<float> / 180;
    const float speed = random_in(settings_.speed);
    // The changes per second are chosen so that the end values are reached as life runs out: from
    // size 10 to 30 in 2 seconds is 10 a second.
    particles_.push_back({
        .origin = originSpace().apply(Point{}),
        .place = {settings_.spread.x * random_share(), settings_.spread.y * random_share()},
        .velocity = {std::cos(angle) * speed, std::sin(angle) * speed},
        .color = color,
        .colorChange = (random_in(settings_.endColor) + color * -1) * (1 / life),
        .size = size,
        .sizeChange = (endSize - size) / life,
        .life = life,
    });
}

/// From this node to the space in which particles stay where they started.
Affine ParticleSystem::originSpace() const {
    // Free particles stay behind when the node or an ancestor moves, relative ones only when the
    // node moves within its parent, and grouped ones go along with it.
    switch (positionType_) {
    case PositionType::free:
        return nodeToWorldTransform();
    case PositionType::relative:
        return nodeToParentTransform();
    case PositionType::grouped:
        break;
    }
    return {};
}

void ParticleSystem::draw() {
    if (particles_.empty() || !texture_)
        return;

    // Uses the transform of this moment, while the origins were stored with that of their
    // emission. If the node has since moved 10 to the right, a free particle's origin comes out 10
    // further left and so stands still in the world.
    const Affine fromOriginSpace = originSpace().inverted();
    // The blend decides here, not the texture: a source factor for premultiplied colours needs
    // them multiplied by their alpha.
    const bool multiply = settings_.blend.source == Blend::premultiplied().source;
    quads_.resize(particles_.size());
    for (size_t i = 0; i < particles_.size(); ++i) {
        const Particle& particle = particles_[i];
        const Point middle = fromOriginSpace.apply(particle.origin) + particle.place;
        const float half = particle.size / 2;
        // Adding up changes over uneven steps can overshoot the range slightly, and a float
        // outside it must not be converted to a byte.
        const auto byte = [](float share) { return static_cast<uint8_t>(std::clamp(share, 0.f, 1.f) * 255); };
        Color4 color{
            byte(particle.color.r), byte(particle.color.g), byte(particle.color.b), byte(particle.color.a)};
        if (multiply)
            color = premultiplied(color);
        const float left = middle.x - half, right = middle.x + half;
        const float bottom = middle.y - half, top = middle.y + half;
        quads_[i] = {{{left, top, 0, color, 0, 0}, {left, bottom, 0, color, 0, 1},
            {right, top, 0, color, 1, 0}, {right, bottom, 0, color, 1, 1}}};
    }
    Director::instance().renderer().draw(quads_, drawSpace().transform, texture_.get(), settings_.blend);
}

} // namespace qelvo::engine
