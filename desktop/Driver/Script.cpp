/*
 * Cuts a script into steps and puts the steps of played tours in their place. read goes through
 * the lines, steps_of parts each of them, and a tour is read by the same function into the same
 * vector, which keeps the order.
 */
#include "desktop/Driver/Script.h"

#include "desktop/Driver/Step.h"

#include <fstream>
#include <sstream>

namespace desktop {

namespace {

// Ends a tour that plays itself: at this depth its play stays in the list as a step.
constexpr int deepest = 10;

std::vector<std::string> steps_of(const std::string& line) {
    std::vector<std::string> steps(1);
    for (std::string word : split_words(line)) {
        if (word == "#")
            break;
        const bool isLast = word.ends_with(';');
        if (isLast)
            word.pop_back();
        // A lone ; leaves an empty word here, which must not add a blank.
        steps.back() += (steps.back().empty() || word.empty() ? "" : " ") + word;
        if (isLast)
            steps.emplace_back();
    }
    std::erase(steps, "");
    return steps;
}

void read(std::istream& text, const std::string& name, const std::filesystem::path& folder, int depth,
    std::vector<ScriptLine>& script) {
    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
        for (const std::string& step : steps_of(line)) {
            const std::string other = step.starts_with("play ") ? step.substr(5) + ".tour" : "";
            if (std::ifstream file(folder / other); !other.empty() && file && depth < deepest)
                read(file, other, folder, depth + 1, script);
            else
                script.push_back({step, name.empty() ? "" : name + ':' + std::to_string(number) + ": "});
        }
    }
}

} // namespace

std::vector<ScriptLine> read_script(const std::string& text, const std::filesystem::path& folder) {
    std::vector<ScriptLine> script;
    std::istringstream lines(text);
    read(lines, "", folder, 0, script);
    return script;
}

} // namespace desktop
