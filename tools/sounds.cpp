// Plays the scores into sound files: sounds SOURCE TARGET.
// Each key of SOURCE/music.json becomes a loop TARGET/client/sounds/music/KEY.wav, each key of
// SOURCE/jingles.json and SOURCE/effects.json a sound that ends.

#include "sounds/Piece.h"

#include <cmath>
#include <cstdint>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>

namespace fs = std::filesystem;
using nlohmann::ordered_json;
using namespace sounds;

namespace {

struct Kind {
    const char* name;   // of the score
    const char* folder; // of its sounds
    uint16_t channels;
    Hall hall;
};
// Effects come at the mixer's own rate and channels, so that the first time they play costs no frame.
constexpr Kind kinds[] = {
    {"music", "music", 1, {22050, true, 0.3, 0.42, 0}},
    {"jingles", "music", 1, {22050, false, 0.3, 0.45, 1.2}},
    {"effects", "effects", 2, {44100, false, 0.12, 0.5, 0.35}},
};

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
    put(uint32_t{16}, uint16_t{1}, kind.channels, kind.hall.rate, kind.hall.rate * frame, frame,
        uint16_t{16});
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
        ordered_json pieces;
        try {
            pieces = ordered_json::parse(std::ifstream(score));
        } catch (const ordered_json::parse_error& error) {
            std::cerr << score.string() << ": " << error.what() << '\n';
            return 1;
        }
        for (const auto& [name, piece] : pieces.items()) {
            std::string fault = "can't be written";
            const auto tape = perform(piece, kind.hall, fault);
            if (!tape || !write_wav(folder / (name + ".wav"), tape->samples, kind)) {
                std::cerr << score.string() << ": " << name << ": " << fault << '\n';
                return 1;
            }
        }
    }
}
