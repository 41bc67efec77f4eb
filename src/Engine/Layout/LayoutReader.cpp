#include "Engine/Layout/LayoutReader.h"

#include "Engine/Base/Log.h"
#include "Engine/Controls/Control.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/ReadJson.h"
#include "Engine/Layout/LayoutFormat.h"
#include "Engine/Layout/LayoutOwner.h"
#include "Engine/Layout/LoaderLibrary.h"
#include "Engine/Textures/SpriteFrameCache.h"
#include "Engine/Textures/Textures.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <unordered_map>
#include <utility>

namespace qelvo::engine {

using nlohmann::ordered_json;

namespace {

// Far more than any window needs. They end files that nest without end or grow as they nest.
constexpr size_t mostFiles = 16;
constexpr unsigned mostNodes = 20'000;
constexpr int mostLevels = 200;

/// The JSON library follows nested lists by recursion and throws at absurd lengths, so both are looked at
/// first.
class SoundnessCheck : public nlohmann::json_sax<ordered_json> {
public:
    explicit SoundnessCheck(size_t byteCount) : byteCount_(byteCount) {}

    bool null() override { return true; }
    bool boolean(bool) override { return true; }
    bool number_integer(number_integer_t) override { return true; }
    bool number_unsigned(number_unsigned_t) override { return true; }
    bool number_float(number_float_t, const string_t&) override { return true; }
    bool string(string_t&) override { return true; }
    bool binary(binary_t&) override { return false; }
    bool key(string_t&) override { return true; }
    bool start_object(size_t count) override { return enter(count); }
    bool end_object() override { return leave(); }
    bool start_array(size_t count) override { return enter(count); }
    bool end_array() override { return leave(); }
    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception&) override {
        return false;
    }

private:
    bool enter(size_t count) {
        const bool unknown = count == static_cast<size_t>(-1);
        return (unknown || count <= byteCount_) && ++level_ <= mostLevels;
    }
    bool leave() {
        --level_;
        return true;
    }

    size_t byteCount_;
    int level_ = 0;
};

bool is_reserved(std::string_view key) {
    return key == "class" || key == "file" || key == "name" || key == "on" || key == "children";
}

/// All layouts that were read, by path, until files may have changed: lists read theirs for each row, and
/// windows at each opening.
auto& known_layouts() {
    static auto& layouts = *new std::unordered_map<std::string, std::shared_ptr<const ordered_json>>;
    static unsigned version = 0;
    if (const unsigned now = Files::instance().version(); std::exchange(version, now) != now)
        layouts.clear();
    return layouts;
}

} // namespace

Node* LayoutReader::read(const std::string& path, Size parent) {
    nodeCount_ = 0;
    return finish(makeFile(path, parent));
}

Node* LayoutReader::read(std::span<const uint8_t> bytes, Size parent) {
    nodeCount_ = 0;
    const auto layout = parse(bytes);
    return layout ? finish(make(*layout, parent, nullptr)) : nullptr;
}

LayoutReader::Made LayoutReader::makeFile(const std::string& path, Size parent) {
    if (files_.size() == mostFiles || std::find(files_.begin(), files_.end(), path) != files_.end()) {
        log("%s: %s is nested in itself", file(), path.c_str());
        return {};
    }
    auto& known = known_layouts()[path];
    const Bytes bytes = known ? Bytes() : Files::instance().read(path);
    if (!known && !bytes) {
        log("%s: there is no layout %s", file(), path.c_str());
        return {};
    }
    files_.push_back(path);
    if (!known)
        known = parse({bytes.data(), bytes.size()});
    const auto layout = known; // reading a nested file may forget all that is known
    const Made made = layout ? make(*layout, parent, nullptr) : Made();
    files_.pop_back();
    return made;
}

std::shared_ptr<const ordered_json> LayoutReader::parse(std::span<const uint8_t> bytes) const {
    SoundnessCheck check(bytes.size());
    if (!ordered_json::sax_parse(bytes.begin(), bytes.end(), &check, ordered_json::input_format_t::cbor)) {
        log("%s is damaged", file());
        return nullptr;
    }
    return std::make_shared<const ordered_json>(
        ordered_json::from_cbor(bytes.begin(), bytes.end(), true, false));
}

/// All but telling the listener, which waits for what an outer file adds. `root` is null for the root itself.
LayoutReader::Made LayoutReader::make(const ordered_json& entry, Size parent, Node* root) {
    if (++nodeCount_ > mostNodes) {
        if (nodeCount_ == mostNodes + 1)
            log("%s has too many nodes", file());
        return {};
    }
    const Made made = makeNode(entry, parent);
    if (!made.node)
        return {};
    if (!root)
        root = made.node;

    for (const auto& [name, value] : entry.items())
        if (!is_reserved(name))
            setProperty(made, name, value, parent);

    for (const ordered_json& childEntry : read_member(entry, "children"))
        made.node->addChild(finish(make(childEntry, made.node->getContentSize(), root)));

    if (!isComplete(made.node))
        return {};
    bind(entry, made.node, root);
    return made;
}

bool LayoutReader::isComplete(Node* node) const {
    const auto* assigner = dynamic_cast<MemberAssigner*>(node);
    const std::string_view missing = assigner ? assigner->missingMember() : "";
    if (!missing.empty())
        log("%s: a layout lacks the member '%.*s'", file(), static_cast<int>(missing.size()), missing.data());
    return missing.empty();
}

LayoutReader::Made LayoutReader::makeNode(const ordered_json& entry, Size parent) {
    const std::string nested = read_text(entry, "file");
    if (!nested.empty())
        return makeFile(nested, parent);

    const std::string className = read_text(entry, "class");
    NodeLoader* loader = library_.find(className);
    if (!loader) {
        log("%s: there is no class '%s'", file(), className.c_str());
        return {};
    }
    return {loader->createNode(), loader};
}

/// Tells the node that it is complete.
Node* LayoutReader::finish(const Made& made) {
    if (auto* listener = dynamic_cast<NodeLoaderListener*>(made.node))
        listener->onNodeLoaded(made.node, made.loader);
    return made.node;
}

void LayoutReader::bind(const ordered_json& entry, Node* node, Node* root) {
    const std::string name = read_text(entry, "name");
    if (auto* assigner = name.empty() ? nullptr : dynamic_cast<MemberAssigner*>(root))
        assigner->onAssignMemberVariable(root, name, node);

    const ordered_json& events = read_member(entry, "on");
    if (!events.is_object())
        return;
    auto* control = dynamic_cast<Control*>(node);
    auto* resolver = dynamic_cast<SelectorResolver*>(root);
    if (!control || !resolver) {
        log("%s: nobody can bind the events of '%s'", file(), name.c_str());
        return;
    }
    for (const auto& [selector, mask] : events.items()) {
        auto handler = resolver->onResolveControlSelector(root, selector);
        if (handler && mask.is_number_unsigned())
            control->addTarget(root, mask.get<unsigned>(), std::move(handler), selector);
        else
            log("%s: event '%s' of '%s' has no handler", file(), selector.c_str(), name.c_str());
    }
}

void LayoutReader::setProperty(
    const Made& made, const std::string& name, const ordered_json& json, Size parent) {
    const auto kind = property_kind(name);
    if (!kind) {
        log("Unexpected property: '%s'!\n", name.c_str());
        return;
    }
    const auto value = read_property(*kind, json, parent);
    if (!value) {
        log("%s: '%s' is not %s", file(), name.c_str(), expected_shape(*kind));
        return;
    }

    Node* node = made.node;
    NodeLoader& loader = *made.loader;
    const float* numbers = value->numbers;
    const auto integer = [numbers] { return static_cast<int>(numbers[0]); };
    const auto byte = [&](int i) { return static_cast<uint8_t>(numbers[i]); };
    switch (*kind) {
    case PropertyKind::position:
        return loader.onHandlePropTypePosition(node, name, {numbers[0], numbers[1]});
    case PropertyKind::size:
        return loader.onHandlePropTypeSize(node, name, {numbers[0], numbers[1]});
    case PropertyKind::point:
        return loader.onHandlePropTypePoint(node, name, {numbers[0], numbers[1]});
    case PropertyKind::scale:
        return loader.onHandlePropTypeScale(node, name, {numbers[0], numbers[1]});
    case PropertyKind::number:
        return loader.onHandlePropTypeFloat(node, name, numbers[0]);
    case PropertyKind::scaledFloat:
        return loader.onHandlePropTypeFloatScale(node, name, numbers[0]);
    case PropertyKind::integer:
        return loader.onHandlePropTypeInteger(node, name, integer());
    case PropertyKind::integerList:
        return loader.onHandlePropTypeIntegerList(node, name, integer());
    case PropertyKind::insets:
        return loader.onHandlePropTypeInsets(node, name, numbers[0], numbers[1], numbers[2], numbers[3]);
    case PropertyKind::byte:
        return loader.onHandlePropTypeByte(node, name, byte(0));
    case PropertyKind::check:
        return loader.onHandlePropTypeCheck(node, name, numbers[0] != 0);
    case PropertyKind::text:
        return loader.onHandlePropTypeText(node, name, value->text);
    case PropertyKind::font:
        return loader.onHandlePropTypeFontTTF(node, name, value->text);
    case PropertyKind::color:
        return loader.onHandlePropTypeColor3(node, name, {byte(0), byte(1), byte(2)});
    case PropertyKind::spriteFrame:
        return loader.onHandlePropTypeSpriteFrame(node, name, findFrame(value->text));
    case PropertyKind::blending:
        return loader.onHandlePropTypeBlendFunc(
            node, name, {static_cast<unsigned>(numbers[0]), static_cast<unsigned>(numbers[1])});
    case PropertyKind::flip:
        return loader.onHandlePropTypeFlip(node, name, numbers[0] != 0, numbers[1] != 0);
    case PropertyKind::layoutFile:
        return loader.onHandlePropTypeLayoutFile(
            node, name, finish(makeFile(std::string(value->text), node->getContentSize())));
    }
}

/// "file", or "frame,sheet".
SpriteFrame* LayoutReader::findFrame(std::string_view name) {
    SpriteFrame* frame = nullptr;
    const size_t comma = name.find(',');
    if (comma == name.npos) {
        if (Texture* texture = Textures::instance().load(std::string(name))) {
            const Size size = texture->getContentSize();
            frame = new SpriteFrame(texture, {0, 0, size.width, size.height});
            frame->autorelease();
        }
    } else if (SpriteFrameCache::instance().addSheet(std::string(name.substr(comma + 1)))) {
        frame = SpriteFrameCache::instance().find(std::string(name.substr(0, comma)));
    }
    if (!frame)
        log("%s: there is no picture '%.*s'", file(), static_cast<int>(name.size()), name.data());
    return frame;
}

} // namespace qelvo::engine
