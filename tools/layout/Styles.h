#pragma once

#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

/// Turns what people write into what the game reads: styles, names of colours and pictures, short keys.
class Styles {
public:
    using Json = nlohmann::ordered_json;
    using Faults = std::vector<std::string>;

    /// `content` is searched for sheets.
    Styles(Json definitions, const std::filesystem::path& content);

    Json resolve(const Json& node, Faults& faults) const;

private:
    /// Lays the node's styles, and then the node, over `result`.
    void apply(const Json& node, Json& result, Faults& faults, int depth) const;
    Json resolveValue(const std::string& key, const Json& value, Faults& faults) const;
    bool hasPicture(const std::string& name) const;

    Json styles, colors;
    std::filesystem::path content;
    std::multimap<std::string, std::string> sheets; // by frame
};
