#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace desktop {

/// The words of a step. What stands in double quotes belongs to one word, quotes included.
using Words = std::vector<std::string>;
Words split_words(const std::string& text);
std::string join_words(const Words& words, size_t from = 0);
std::optional<double> to_number(const std::string& word);

/// Something that the driver does or waits for. Empty when its words can't be understood.
struct Step {
    /// Called before each frame until it answers true, with the game's seconds since the first call.
    std::function<bool(double seconds)> advance = {};
    /// It fails when it takes longer than this. The time of fights doesn't count.
    double patience = 60;
    /// What it sees in place of what it waits for.
    std::function<std::string()> complaint = {};

    explicit operator bool() const { return advance != nullptr; }

    static Step once(std::function<void()> action) {
        return {[action = std::move(action)](double) {
            action();
            return true;
        }};
    }
};

// The families of steps; docs/tours.md lists them. Each gets a verb with the words behind it.
Step read_gesture(const std::string& verb, const Words& words);
Step read_expectation(const std::string& verb, const Words& words);

// What `remember` has noted outlives a restart in a file, which reading it takes away.
void store_remembered(const std::filesystem::path& file);
void recall_remembered(const std::filesystem::path& file);

} // namespace desktop
