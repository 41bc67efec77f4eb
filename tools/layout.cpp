// Compiles readable layouts to the files that the game loads: layout SOURCE TARGET.
// SOURCE/msg_box.json becomes TARGET/client/ui/msg_box.ccbi. Resolves styles, checks names and shapes, and
// that pictures and nested files exist. The pictures must be in TARGET already. See docs/content.md.

#include "Engine/Files/ReadJson.h"
#include "Engine/Layout/LayoutFormat.h"
#include "layout/Styles.h"

#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <nlohmann/json.hpp>
#include <vector>

namespace fs = std::filesystem;
using nlohmann::ordered_json;

namespace {

int faults = 0;

void report(const fs::path& file, const std::string& fault) {
    std::cerr << file.string() << ": " << fault << '\n';
    ++faults;
}

ordered_json read(const fs::path& path) {
    try {
        return ordered_json::parse(std::ifstream(path));
    } catch (const ordered_json::parse_error& error) {
        report(path, error.what());
        return ordered_json::object();
    }
}

/// Writes only what has changed, so that nothing else is built anew.
void write(const fs::path& path, const std::vector<uint8_t>& bytes) {
    std::ifstream old(path, std::ios::binary);
    if (old && std::vector<uint8_t>(std::istreambuf_iterator<char>(old), {}) == bytes)
        return;
    fs::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    if (!file.flush())
        report(path, "can't be written");
}

/// The game knows no folder for each feature: only controls and the gallery's pages lie apart.
fs::path place_of(const fs::path& source) {
    const fs::path folder = source.parent_path().filename();
    return folder == "ctrl" || folder == "gallery" ? folder / source.filename() : source.filename();
}

void check_nested_files(const ordered_json& node, const fs::path& source, const fs::path& target) {
    for (const char* key : {"file", "container"}) {
        const std::string nested = qelvo::engine::read_text(node, key);
        if (!nested.empty() && !fs::exists(target / nested))
            report(source, "there is no layout " + nested);
    }
    for (const ordered_json& child : qelvo::engine::read_member(node, "children"))
        check_nested_files(child, source, target);
}

} // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::cerr << "usage: layout SOURCE TARGET\n";
        return 2;
    }
    const fs::path sources = argv[1], target = argv[2];

    const fs::path styleFile = sources / "styles.json";
    const Styles styles(read(styleFile), target);

    std::map<fs::path, std::pair<fs::path, ordered_json>> layouts; // by their place
    for (const auto& entry : fs::recursive_directory_iterator(sources)) {
        const fs::path& source = entry.path();
        if (source.extension() != ".json" || source == styleFile)
            continue;
        std::vector<std::string> found;
        const ordered_json layout = styles.resolve(read(source), found);
        if (found.empty())
            found = qelvo::engine::check_layout(layout);
        for (const std::string& fault : found)
            report(source, fault);

        const fs::path place = target / "client/ui" / place_of(source).replace_extension(".ccbi");
        if (const auto [other, isNew] = layouts.try_emplace(place, source, layout); !isNew)
            report(source, "has the name of " + other->second.first.string());
        else if (found.empty())
            write(place, ordered_json::to_cbor(layout));
    }
    for (const auto& [place, layout] : layouts)
        check_nested_files(layout.second, layout.first, target);
    return faults == 0 ? 0 : 1;
}
