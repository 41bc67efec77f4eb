#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace desktop {

struct ScriptLine {
    std::string text;
    std::string place; // "camp.tour:12: "; "" for steps of the command line
};

/// The steps of a text, in which ";" or a line's end parts them and "# " begins a comment. The steps of the
/// tours in `folder` that it plays stand in their place; a `play` whose tour can't be read stays.
std::vector<ScriptLine> read_script(const std::string& text, const std::filesystem::path& folder);

} // namespace desktop
