/*
 * Turns the JSON of one piece into a tape in two passes. The first reads each voice into timed
 * notes and finds the longest; the second mixes the voices into a tape of that length plus the
 * hall's tail. Echo and scaling come last because both work on the whole mix.
 */
#include "sounds/Piece.h"

#include "Engine/Files/ReadJson.h"
#include "sounds/Score.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <vector>

using nlohmann::ordered_json;
using namespace qelvo::engine;

namespace sounds {

std::optional<Tape> perform(const ordered_json& piece, const Hall& hall, std::string& fault) {
    struct Voice {
        std::string instrument;
        double volume;
        Line line;
    };
    std::vector<Voice> voices;
    double length = 0;
    for (const ordered_json& node : read_member(piece, "voices")) {
        std::string notes;
        // The space added after each line keeps its last word apart from the first word of the
        // next.
        for (int i = 0; i < static_cast<int>(read_number(node, "times", 1)); ++i)
            for (const ordered_json& line : read_member(node, "notes"))
                if (line.is_string())
                    notes += line.get<std::string>() + ' ';

        std::string_view word;
        // A tempo of 96 makes a beat 60 / 96 = 0.625 seconds.
        auto line = read_line(notes, 60.0 / read_number(piece, "tempo", 120), word);
        if (!line) {
            fault = "\"" + std::string(word) + "\" is no note";
            return {};
        }
        length = std::max(length, line->length);
        voices.push_back({read_text(node, "instrument"), read_number(node, "volume", 1), *line});
    }
    if (length <= 0) {
        fault = "has no notes";
        return {};
    }

    Tape tape(length + hall.tail, hall.rate, hall.loop);
    for (const auto& [instrument, volume, line] : voices) {
        // Lengths are sums of rounded fractions, so a millisecond of difference still counts as
        // equal.
        if (hall.loop && std::abs(line.length - length) > 0.001) {
            fault = "its " + instrument + " ends before the others";
            return {};
        }
        if (!tape.play(instrument, line.notes, volume)) {
            fault = "there is no instrument \"" + instrument + "\"";
            return {};
        }
    }
    tape.addRoom(hall.room);
    tape.finish(hall.peak);
    return tape;
}

} // namespace sounds
