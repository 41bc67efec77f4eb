/*
 * Reads a text of notes into start times, lengths and pitches. Each level cuts its text at one
 * separator and hands the parts down: words at spaces, chords at commas, notes at plus signs,
 * slides at the arrow. The line's length doubles as the clock, since a chord starts where the line
 * ends so far.
 */
#include "sounds/Score.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace sounds {

namespace {

/// Takes off the text up to the next separator, and the separator.
std::string_view take(std::string_view& text, char separator) {
    const std::string_view part = text.substr(0, text.find(separator));
    // Without a separator the part is the whole text, and the minimum keeps the removal within it.
    text.remove_prefix(std::min(text.size(), part.size() + 1));
    return part;
}

/// In Hz; 0 for no pitch.
double read_pitch(std::string_view name) {
    constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7}; // of A to G above C
    if (name.size() < 2 || name[0] < 'A' || name[0] > 'G')
        return 0;
    int step = steps[name[0] - 'A'];
    name.remove_prefix(1);
    if (name[0] == '#' || name[0] == 'b') {
        step += name[0] == '#' ? 1 : -1;
        name.remove_prefix(1);
    }
    if (name.size() != 1 || name[0] < '0' || name[0] > '9')
        return 0;
    // Counts half tones from A4: C4 has step 0, so 440 * 2^(-9/12) gives about 261.6 Hz.
    return 440 * std::pow(2, (name[0] - '4') + (step - 9) / 12.0);
}

/// `*2`, `/4` or nothing.
double read_beats(std::string_view text) {
    if (text.empty())
        return 1;
    double factor = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), factor);
    if (error != std::errc() || end != text.data() + text.size() || factor <= 0)
        return 0;
    return text[0] == '*' ? factor : 1 / factor;
}

/// `C4`, `C4>G4`, `C4+E4` or `_`.
bool read_chord(std::string_view chord, double length, Line& line) {
    // A rest skips this loop, so only the time below moves on. Notes of one chord share their
    // start because the length grows after the loop.
    while (chord != "_" && !chord.empty()) {
        std::string_view end = take(chord, '+');
        const double pitch = read_pitch(take(end, '>')), endPitch = end.empty() ? pitch : read_pitch(end);
        if (pitch <= 0 || endPitch <= 0)
            return false;
        line.notes.push_back({line.length, length, pitch, endPitch});
    }
    line.length += length;
    return true;
}

bool read_word(std::string_view word, double beat, Line& line) {
    std::string_view notes = word.substr(0, word.find_first_of("*/"));
    const double beats = read_beats(word.substr(notes.size()));
    // Commas split the word's time evenly: `C4,E4/2` at a beat of 0.5 seconds gives 0.5 * 0.5 / 2
    // = 0.125 seconds to each.
    const double length = beats * beat / (1 + std::count(notes.begin(), notes.end(), ','));
    if (notes.empty() || length <= 0)
        return false;
    while (!notes.empty())
        if (!read_chord(take(notes, ','), length, line))
            return false;
    return true;
}

} // namespace

std::optional<Line> read_line(std::string_view text, double beat, std::string_view& fault) {
    Line line;
    while (!text.empty()) {
        const std::string_view word = take(text, ' ');
        if (!word.empty() && word != "|" && !read_word(word, beat, line)) {
            fault = word;
            return {};
        }
    }
    return line;
}

} // namespace sounds
