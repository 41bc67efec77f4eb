#pragma once

#include "Engine/Base/Geometry.h"

#include <cstdint>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace qelvo::engine {

class LoaderLibrary;
class Node;
class NodeLoader;
class SpriteFrame;

/// Builds the nodes that a layout file describes.
///
/// For each node: constructor, `init`, properties, children, then its listener is told. The root of the file
/// gets the named nodes and is asked for the controls' handlers. Where a file names another one, that one's
/// root becomes the node: it gets its own members and properties first, then the properties the outer file
/// gives it, and only then is told that it is loaded.
///
/// What can't be understood is left out, with a line in the log.
class LayoutReader {
public:
    explicit LayoutReader(const LoaderLibrary& library) : library_(library) {}

    /// The root node, autoreleased. Null when there is no such file, it is damaged or its root can't be made.
    /// Percentages of the root are shares of `parent`.
    Node* read(const std::string& path, Size parent);
    Node* read(std::span<const uint8_t> bytes, Size parent);

private:
    struct Made {
        Node* node = nullptr;
        NodeLoader* loader = nullptr;
    };

    Made makeFile(const std::string& path, Size parent);
    /// Null for a damaged file.
    std::shared_ptr<const nlohmann::ordered_json> parse(std::span<const uint8_t> bytes) const;
    Made make(const nlohmann::ordered_json& entry, Size parent, Node* root);
    Made makeNode(const nlohmann::ordered_json& entry, Size parent);
    void setProperty(
        const Made& made, const std::string& name, const nlohmann::ordered_json& value, Size parent);
    void bind(const nlohmann::ordered_json& entry, Node* node, Node* root);
    /// Has all members that its class needs. Only such nodes are bound.
    bool isComplete(Node* node) const;
    Node* finish(const Made& made);
    SpriteFrame* findFrame(std::string_view name);

    const char* file() const { return files_.empty() ? "Layout" : files_.back().c_str(); }

    const LoaderLibrary& library_;
    std::vector<std::string> files_; // being read, the innermost last
    unsigned nodeCount_ = 0;
};

} // namespace qelvo::engine
