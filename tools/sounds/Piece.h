#pragma once

#include "sounds/Synth.h"

#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>

namespace sounds {

/// Where a piece is played.
struct Hall {
    int rate; // samples a second
    bool loop;
    double room; // echo
    double peak; // leaves air for what sounds at the same time
    double tail; // seconds after the last note
};

/// Plays {"tempo": 96, "voices": [{"instrument", "volume", "times", "notes"}]}. `notes` is a line or a list
/// of lines, played `times` times. Nothing, and what is wrong, when it can't be played.
std::optional<Tape> perform(const nlohmann::ordered_json& piece, const Hall& hall, std::string& fault);

} // namespace sounds
