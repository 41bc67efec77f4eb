#pragma once

#include <string_view>
#include <vector>

namespace sounds {

struct Note {
    double start = 0, length = 0;   // seconds
    double pitch = 0, endPitch = 0; // Hz; the note slides from one to the other
};

/// Sound as it is being made: samples from -1 to 1.
class Tape {
public:
    /// `rate` counts samples a second. What reaches over the end of a loop sounds on at its start.
    Tape(double seconds, int rate, bool loop)
        : samples(static_cast<size_t>(seconds * rate)), rate(rate), loop(loop) {}

    /// False when there is no such instrument.
    bool play(std::string_view instrument, const std::vector<Note>& notes, double volume);
    void addRoom(double amount);
    /// Fades the end of what is no loop, and brings the loudest sample to `peak`.
    void finish(double peak);

    std::vector<float> samples;

private:
    void add(size_t at, double value) {
        if (at < samples.size() || loop)
            samples[at % samples.size()] += static_cast<float>(value);
    }

    int rate;
    bool loop;
};

} // namespace sounds
