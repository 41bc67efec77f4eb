#pragma once

#include "Engine/Nodes/Node.h"
#include "Logic/Fight/Figure/HitInfo.h"

#include <functional>

namespace qelvo {

/// The numbers that float up from a fighter who was hit or healed.
class DamageLabel : public engine::Node {
public:
    static constexpr const char* fontFile = "client/fonts/fight_damage.fnt";

    /// `done`, which may be empty, runs when they have gone; at once for a hit of 0. Returns the seconds
    /// until then.
    float show(const DamageInfo& hit, std::function<void()> done);
    /// Its figure has gone: it leaves its parent with its last number.
    void retire();

private:
    float addNumber(const DamageInfo& hit, int index, int tag);
    float placeBelowOthers(int tag) const;
    void leaveIfRetired();

    bool retired = false;
};

} // namespace qelvo
