/*
 * Lets all four sprites glow up to 230; `run_endless` skips those still unbound.
 */
#include "Logic/UI/Motion/FrameLights.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

void FrameLights::start() {
    constexpr uint8_t brightest = 230;
    for (const auto& [name, sprite] : sprites)
        glow(sprite, brightest);
}

} // namespace qelvo
