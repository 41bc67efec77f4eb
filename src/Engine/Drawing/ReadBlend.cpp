/*
 * Turns a blend value from a JSON file into a `Blend`, trying the three names first and then a
 * pair of factors.
 */
#include "Engine/Drawing/ReadBlend.h"

#include "Engine/Files/ReadJson.h"

#include <nlohmann/json.hpp>

namespace qelvo::engine {

std::optional<Blend> read_blend(const nlohmann::ordered_json& value) {
    if (value == "premultiplied")
        return Blend::premultiplied();
    if (value == "straight")
        return Blend::straight();
    if (value == "additive")
        return Blend::additive();

    float factors[2];
    if (!read_numbers(value, factors))
        return {};
    // Checked before the casts below, since turning a negative or far too large float into
    // unsigned is undefined.
    for (const float factor : factors) {
        const bool known = factor == 0 || factor == 1 || (factor >= 0x0300 && factor <= 0x0308);
        if (!known)
            return {};
    }
    return Blend{static_cast<unsigned>(factors[0]), static_cast<unsigned>(factors[1])};
}

} // namespace qelvo::engine
