#pragma once

#include "Engine/Nodes/Node.h"

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// The sky over the island map and its horizon. Whether it is day or night is looked at when it enters the
/// stage, not while it is there.
class MissionSky : public engine::Node {
public:
    enum class Period { none, day, night };

    static Period periodAt(int hour) { return hour >= 7 && hour <= 18 ? Period::day : Period::night; }

    void onEnter() override;
    void onExit() override;

private:
    void updateDayNight();
    void updateSky(Period next);
    void updateHorizon(Period next);
    /// The new picture fades in over the old one, if there was one.
    void replace(engine::Sprite*& picture, const char* key);
    static void markRemove(engine::Sprite& picture);

    // Children.
    engine::Sprite* sky = nullptr;
    engine::Sprite* horizon = nullptr;
    Period period = Period::none;
};

} // namespace qelvo
