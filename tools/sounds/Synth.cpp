/*
 * Makes sound by summing sine waves and filtered noise into one buffer. For each note, playing
 * goes block by block, turning one complex number per partial and adding its imaginary part to the
 * samples, so voices and chords pile up. The echo is computed from that sum and the final scaling
 * needs the loudest sample of the result, so the order is notes, room, finish.
 */
#include "sounds/Synth.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <complex>
#include <numbers>
#include <random>

namespace sounds {

namespace {

struct Partial {
    double ratio, volume; // to the note's pitch and volume
    double ring;          // seconds until it has sunk to a third; 0: as long as the note lasts
};
// Attack and release are divisors in the envelope, so both must be above 0. A breathRing of 0
// keeps the breath from dying away.
struct Instrument {
    std::string_view name;
    double attack, release; // seconds
    double vibrato;         // share of the pitch
    double breath;          // noise, as a partial's volume
    double breathRing;
    std::vector<Partial> partials;
};

// Few and soft overtones: a phone's speaker makes everything else shrill.
const Instrument instruments[] = {
    {"harp", 0.004, 0.25, 0, 0, 0, {{1, 1, 0.9}, {2, 0.35, 0.5}, {3, 0.14, 0.3}, {4, 0.06, 0.2}}},
    {"bell", 0.003, 0.5, 0, 0, 0, {{1, 1, 0.9}, {2, 0.3, 0.6}, {3.01, 0.16, 0.3}, {5.4, 0.05, 0.12}}},
    {"wood", 0.002, 0.08, 0, 0.1, 0.01, {{1, 1, 0.09}, {3.9, 0.25, 0.03}}},
    {"flute", 0.05, 0.12, 0.004, 0.015, 0, {{1, 1, 0}, {2, 0.22, 0}, {3, 0.1, 0}}},
    {"horn", 0.03, 0.12, 0.002, 0, 0, {{1, 1, 0}, {2, 0.55, 0}, {3, 0.3, 0}, {4, 0.14, 0}, {5, 0.06, 0}}},
    {"strings", 0.25, 0.5, 0.003, 0, 0, {{1, 1, 0}, {1.004, 0.7, 0}, {2, 0.3, 0}, {3, 0.12, 0}}},
    {"bass", 0.008, 0.1, 0, 0, 0, {{1, 1, 0.8}, {2, 0.5, 0.5}, {3, 0.2, 0.2}}},
    {"drum", 0.002, 0.1, 0, 0.3, 0.04, {{1, 1, 0.12}, {1.6, 0.4, 0.05}}},
    {"shaker", 0.004, 0.03, 0, 1, 0.05, {}},
    {"wind", 0.12, 0.2, 0, 1, 0, {}},
};

// Pitch is held for a block while the volume is interpolated inside it, which spares the costly
// functions a call per sample without audible steps in loudness.
constexpr size_t block = 32; // samples of one pitch

/// Air and sand: noise between a note's pitch and two octaves above.
class Noise {
public:
    explicit Noise(int rate) : rate_(rate) {}

    // Has to run before the first sample is drawn, as next() divides by the root of high_. At 440
    // Hz and 22050 samples a second, high_ is about 0.39 and low_ about 0.12.
    void tune(double pitch) {
        high_ = 1 - std::exp(-2 * std::numbers::pi * pitch * 4 / rate_);
        low_ = 1 - std::exp(-2 * std::numbers::pi * pitch / rate_);
    }
    // Smooths white noise twice at the upper edge, then subtracts what a third filter keeps below
    // the lower edge. The division makes up for the loudness a low edge takes away.
    double next() {
        soft_ += high_ * (std::uniform_real_distribution(-1.0, 1.0)(random_) - soft_);
        softer_ += high_ * (soft_ - softer_);
        deep_ += low_ * (softer_ - deep_);
        return (softer_ - deep_) / std::sqrt(high_);
    }

private:
    const int rate_;
    std::minstd_rand random_{1};
    double high_ = 0, low_ = 0;
    double soft_ = 0, softer_ = 0, deep_ = 0;
};

double envelope(const Instrument& instrument, double time, double length) {
    const double rise = std::min(1.0, time / instrument.attack);
    // The release falls to e^-3, about 5%, after `release` seconds. It multiplies the rise, so a
    // note shorter than its attack fades from the level it reached instead of jumping to full
    // volume.
    return time < length ? rise : rise * std::exp((length - time) * 3 / instrument.release);
}

} // namespace

bool Tape::play(std::string_view name, const std::vector<Note>& notes, double volume) {
    const auto* instrument = std::find_if(std::begin(instruments), std::end(instruments),
        [&](const Instrument& one) { return one.name == name; });
    if (instrument == std::end(instruments))
        return false;

    Noise noise(rate);
    for (const Note& note : notes) {
        const auto start = static_cast<size_t>(note.start * rate);
        // Two releases bring the sound down to e^-6, about 0.25%, so the cut there is hardly
        // heard.
        const auto count = static_cast<size_t>((note.length + instrument->release * 2) * rate);
        // Each wave starts as a real number, so its imaginary part, the sound, begins at zero
        // without a click.
        std::vector<std::complex<double>> waves(instrument->partials.size(), volume);
        for (size_t at = 0; at < count; at += block) {
            const double time = static_cast<double>(at) / rate;
            const double along = std::min(1.0, time / note.length);
            // The slide multiplies the pitch evenly over time: halfway from 200 to 800 Hz it is at
            // 400. The vibrato swings about five times a second and grows over the first half
            // second.
            const double pitch = note.pitch * std::pow(note.endPitch / note.pitch, along) *
                                 (1 + instrument->vibrato * std::sin(time * 33) * std::min(1.0, time * 2));
            const double from = envelope(*instrument, time, note.length);
            const double to = envelope(*instrument, time + double(block) / rate, note.length);
            for (size_t i = 0; i < waves.size(); ++i) {
                const Partial& partial = instrument->partials[i];
                // Partials near half the sample rate would fold back as false tones; at 22050 the
                // limit is 8820 Hz.
                if (pitch * partial.ratio > rate * 0.4)
                    continue;
                // Applied once a sample, this factor comes to 1/e after `ring` seconds.
                const double fade = partial.ring > 0 ? std::exp(-1 / (partial.ring * rate)) : 1;
                const auto turn = std::polar(fade, 2 * std::numbers::pi * pitch * partial.ratio / rate);
                for (size_t k = 0; k < block; ++k, waves[i] *= turn)
                    add(start + at + k, waves[i].imag() * partial.volume *
                                            std::lerp(from, to, static_cast<double>(k) / block));
            }
            noise.tune(pitch);
            const double breath = instrument->breath *
                                  (instrument->breathRing > 0 ? std::exp(-time / instrument->breathRing) : 1);
            for (size_t k = 0; breath > 1e-4 && k < block; ++k)
                add(start + at + k,
                    noise.next() * breath * volume * std::lerp(from, to, static_cast<double>(k) / block));
        }
    }
    return true;
}

/// The echoes of a small hall: four delays that feed themselves.
void Tape::addRoom(double amount) {
    struct Delay {
        std::vector<double> line;
        double soft = 0;
        size_t at = 0;
    };
    // The four lengths differ so that their echoes don't fall together into one beat.
    std::array<Delay, 4> delays;
    for (int i = 0; const double seconds : {0.0645, 0.0677, 0.0706, 0.0733})
        delays[i++].line.resize(static_cast<size_t>(seconds * rate));
    // Echoes are gathered apart from the samples, because the second pass of a loop must read the
    // dry sound again. That pass overwrites the first one's echo but keeps the delay lines it
    // filled.
    std::vector<float> echo(samples.size());
    // A loop starts with the echo of its own end.
    for (int pass = loop ? 0 : 1; pass < 2; ++pass)
        for (size_t i = 0; i < samples.size(); ++i) {
            double sum = 0;
            for (Delay& delay : delays) {
                double& slot = delay.line[delay.at];
                delay.at = (delay.at + 1) % delay.line.size();
                sum += slot;
                // Each trip round a delay loses treble through this average and is scaled by 0.72,
                // so the echo grows duller and dies out.
                delay.soft += 0.5 * (slot - delay.soft);
                slot = samples[i] + delay.soft * 0.72;
            }
            echo[i] = static_cast<float>(sum / 4);
        }
    for (size_t i = 0; i < samples.size(); ++i)
        samples[i] += echo[i] * static_cast<float>(amount);
}

void Tape::finish(double peak) {
    // The fade takes a fiftieth of a second, 441 samples at 22050, and ends at exactly zero. A
    // loop goes without, as it would dip at its seam.
    const size_t fade = loop ? 0 : std::min(samples.size(), static_cast<size_t>(rate / 50));
    for (size_t i = 0; i < fade; ++i)
        samples[samples.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);

    // Starting above zero keeps a silent tape from dividing by zero below.
    float loudest = 1e-6f;
    for (const float sample : samples)
        loudest = std::max(loudest, std::abs(sample));
    for (float& sample : samples)
        sample *= static_cast<float>(peak) / loudest;
}

} // namespace sounds
