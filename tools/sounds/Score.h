#pragma once

#include "sounds/Synth.h"

#include <optional>
#include <string_view>

namespace sounds {

/// A line of notes. Each word lasts a beat, `C4*3` three and `C4/2` half of one. `C4,E4,G4` share the time of
/// their word, `C4+E4+G4` is a chord, `C4>G4` a slide, `_` a rest; `|` is for the reader.
struct Line {
    std::vector<Note> notes;
    double length = 0; // seconds
};

/// Nothing, with the faulty word in `fault`, when the text is no line of notes.
std::optional<Line> read_line(std::string_view text, double beat, std::string_view& fault);

} // namespace sounds
