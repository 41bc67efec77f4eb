// Plays the scores into sound files: sounds SOURCE TARGET.
// Each key of SOURCE/music.json becomes a loop TARGET/client/sounds/music/KEY.wav, each key of
// SOURCE/jingles.json and SOURCE/effects.json a sound that ends.

#include "Engine/Files/ReadJson.h"
#include "sounds/Score.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <optional>

namespace fs = std::filesystem;
using nlohmann::ordered_json;
using namespace qelvo::engine;
using namespace sounds;

namespace {

struct Kind {
    const char* name;   // of the score
    const char* folder; // of its sounds
    int rate;           // samples a second
    uint16_t channels;
    bool loop;
    double room; // echo
    double peak; // leaves air for what sounds at the same time
    double tail; // seconds after the last note
};
// Effects come at the mixer's own rate and channels, so that the first time they play costs no frame.
constexpr Kind kinds[] = {
    {"music", "music", 22050, 1, true, 0.3, 0.42, 0},
    {"jingles", "music", 22050, 1, false, 0.3, 0.45, 1.2},
    {"effects", "effects", 44100, 2, false, 0.12, 0.5, 0.35},
};

/// A piece: {"tempo": 96, "voices": [{"instrument", "volume", "times", "notes"}]}. `notes` is a line or a
/// list of lines, played `times` times.
std::optional<Tape> perform(const ordered_json& piece, const Kind& kind, std::string& fault) {
    struct Voice {
        std::string instrument;
        double volume;
        Line line;
    };
    std::vector<Voice> voices;
    double length = 0;
    for (const ordered_json& node : read_member(piece, "voices")) {
        std::string notes;
        for (int i = 0; i < static_cast<int>(read_number(node, "times", 1)); ++i)
            for (const ordered_json& line : read_member(node, "notes"))
                if (line.is_string())
                    notes += line.get<std::string>() + ' ';

        std::string_view word;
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

    Tape tape(length + kind.tail, kind.rate, kind.loop);
    for (const auto& [instrument, volume, line] : voices) {
        if (kind.loop && std::abs(line.length - length) > 0.001) {
            fault = "its " + instrument + " ends before the others";
            return {};
        }
        if (!tape.play(instrument, line.notes, volume)) {
            fault = "there is no instrument \"" + instrument + "\"";
            return {};
        }
    }
    tape.addRoom(kind.room);
    tape.finish(kind.peak);
    return tape;
}

bool write_wav(const fs::path& path, const std::vector<float>& samples, const Kind& kind) {
    std::ofstream file(path, std::ios::binary);
    const auto put = [&](auto... values) {
        (file.write(reinterpret_cast<const char*>(&values), sizeof values), ...);
    };
    const auto frame = static_cast<uint16_t>(2 * kind.channels);
    const auto bytes = static_cast<uint32_t>(samples.size() * frame);
    file << "RIFF";
    put(36 + bytes);
    file << "WAVEfmt ";
    put(uint32_t{16}, uint16_t{1}, kind.channels, kind.rate, kind.rate * frame, frame, uint16_t{16});
    file << "data";
    put(bytes);
    for (const float sample : samples)
        for (int channel = 0; channel < kind.channels; ++channel)
            put(static_cast<int16_t>(std::lround(sample * 32767)));
    return static_cast<bool>(file.flush());
}

} // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::cerr << "usage: sounds SOURCE TARGET\n";
        return 2;
    }
    for (const Kind& kind : kinds) {
        const fs::path score = fs::path(argv[1]) / (std::string(kind.name) + ".json");
        const fs::path folder = fs::path(argv[2]) / "client/sounds" / kind.folder;
        fs::create_directories(folder);
        const ordered_json pieces = ordered_json::parse(std::ifstream(score), nullptr, false);
        if (!pieces.is_object()) {
            std::cerr << score.string() << ": no JSON object\n";
            return 1;
        }
        for (const auto& [name, piece] : pieces.items()) {
            std::string fault = "can't be written";
            const auto tape = perform(piece, kind, fault);
            if (!tape || !write_wav(folder / (name + ".wav"), tape->samples, kind)) {
                std::cerr << score.string() << ": " << name << ": " << fault << '\n';
                return 1;
            }
        }
    }
}
