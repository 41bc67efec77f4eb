/*
 * Reads, changes and writes JSON trees through small nodes that share one tree. parse feeds the
 * parser's events to TreeBuilder and, if that fails, tries once more with broken characters
 * replaced. member and children hand out nodes that point into the same tree and keep it alive.
 * set and append go through writable, which copies the node's own value when another node shares
 * the tree, so that the other doesn't see the change.
 */
#include "Core/Protocols/JsonNode.h"

#include "Engine/Base/Utf8.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>
#include <type_traits>

namespace qelvo {

namespace {

using Json = nlohmann::ordered_json;

/// Writing and freeing a tree calls itself for each level, and texts come from outside.
constexpr size_t maxDepth = 100;

/// Puts a member at the end without a look for its key, which would take longer with each one.
Json& append_member(Json& object, std::string key, Json value) {
    using Members = Json::object_t::Container;
    // The base vector's emplace_back skips the search that the map's own insertion does. Equal
    // keys can thus stand side by side, and the returned reference holds until the next append.
    Members& members = object.get_ref<Json::object_t&>();
    return members.emplace_back(std::move(key), std::move(value)).second;
}

/// Builds the tree from the parser's events.
class TreeBuilder {
public:
    Json root;
    size_t errorAt = 0;

    bool null() { return add(nullptr); }
    bool boolean(bool value) { return add(value); }
    bool number_integer(int64_t value) { return add(value); }
    bool number_unsigned(uint64_t value) { return add(value); }
    bool number_float(double value, const std::string&) { return add(value); }
    bool string(std::string& value) { return add(std::move(value)); }
    bool binary(Json::binary_t&) { return false; }

    bool start_object(size_t) { return open(Json::object()); }
    bool key(std::string& name) {
        member_ = &append_member(*open_.back(), std::move(name), nullptr);
        return true;
    }
    bool end_object() { return close(); }
    bool start_array(size_t) { return open(Json::array()); }
    bool end_array() { return close(); }

    bool parse_error(size_t position, const std::string&, const nlohmann::detail::exception&) {
        errorAt = position;
        return false;
    }

private:
    template<class T> Json* place(T&& value) {
        if (open_.empty())
            return &(root = std::forward<T>(value));
        if (open_.back()->is_array())
            return &open_.back()->emplace_back(std::forward<T>(value));
        return &(*member_ = std::forward<T>(value));
    }
    template<class T> bool add(T&& value) {
        place(std::forward<T>(value));
        return true;
    }
    bool open(Json&& container) {
        // A pointer to a container stays valid while it is open, as its parent gets no new element
        // before it closes.
        open_.push_back(place(std::move(container)));
        // The 100th level passes, the 101st makes the parser stop. parse_error isn't called then,
        // so errorAt stays 0.
        return open_.size() <= maxDepth;
    }
    bool close() {
        open_.pop_back();
        return true;
    }

    std::vector<Json*> open_; // the containers around the next value
    Json* member_ = nullptr;
};

/// The UTF-16 unit that is written at the start of the text, as in `\ud83d`; 0 when there is none.
unsigned escaped_unit(std::string_view text) {
    unsigned unit = 0;
    const bool escape = text.size() >= 6 && text.starts_with("\\u") &&
                        std::from_chars(text.data() + 2, text.data() + 6, unit, 16).ptr == text.data() + 6;
    return escape ? unit : 0;
}

/// The JSON text with U+FFFD in the place of broken UTF-8 and of single halves of UTF-16 pairs.
std::string with_whole_characters(std::string_view text) {
    // The top six bits tell the halves apart: 0xD83D >> 10 is 0x36, a first half, and 0xDE00 >> 10
    // is 0x37, a second.
    constexpr unsigned firstHalf = 0xD800 >> 10, secondHalf = 0xDC00 >> 10;
    std::string whole;
    while (!text.empty()) {
        std::string_view rest = text;
        bool good = true;
        if (text.front() != '\\') {
            good = engine::take_character(rest) != 0xFFFD;
        } else if (const unsigned half = escaped_unit(text) >> 10; half == firstHalf || half == secondHalf) {
            // A whole pair takes 12 characters. Of a single half only its own 6 go, and what
            // follows is judged afresh. A half was found, so text has at least 6 characters and
            // substr can't throw.
            good = half == firstHalf && escaped_unit(text.substr(6)) >> 10 == secondHalf;
            rest.remove_prefix(good ? 12 : 6);
        } else {
            // An escape goes as two characters, so that the second backslash of "\\" doesn't start
            // another one. A lone backslash at the end goes by itself.
            rest.remove_prefix(std::min<size_t>(2, rest.size()));
        }
        whole += good ? text.substr(0, text.size() - rest.size()) : "\uFFFD";
        text = rest;
    }
    return whole;
}

bool truth(const Json& json) {
    return json.is_boolean() && json.get<bool>();
}

long long whole_number(const Json& json) {
    switch (json.type()) {
    case Json::value_t::number_integer:
    case Json::value_t::number_unsigned:
        return json.get<long long>();
    case Json::value_t::number_float: {
        const double number = json.get<double>();
        // Beyond this range the cast is undefined. 3.9 gives 3, and 1e19 gives 0.
        return std::abs(number) < 0x1p63 ? static_cast<long long>(number) : 0;
    }
    default:
        return truth(json);
    }
}

template<class T> T read(const Json& json) {
    if constexpr (std::is_same_v<T, std::string>)
        return json.is_string()   ? json.get_ref<const std::string&>()
               : json.is_number() ? json.dump()
                                  : std::string();
    else if constexpr (std::is_same_v<T, float>)
        return json.is_number() ? json.get<float>() : 0;
    else if constexpr (std::is_same_v<T, bool>)
        return json.is_number() ? json.get<double>() != 0 : truth(json);
    else
        return static_cast<T>(whole_number(json));
}

} // namespace

std::optional<JsonNode> JsonNode::parse(std::string_view text, size_t* errorAt) {
    TreeBuilder builder;
    const auto build = [&builder](std::string_view json) {
        // Clears what a failed first try has left. The unchanged text goes first, so good JSON
        // isn't scanned for broken characters.
        builder = {};
        return Json::sax_parse(json.begin(), json.end(), &builder);
    };
    // Servers cut names by their length, at times inside a character, which must not cost the whole reply.
    if (!build(text) && !build(with_whole_characters(text))) {
        if (errorAt)
            *errorAt = builder.errorAt;
        return {};
    }
    JsonNode node;
    node.json_ = std::make_shared<Json>(std::move(builder.root));
    return node;
}

JsonNode JsonNode::emptyArray() {
    JsonNode node;
    node.json_ = std::make_shared<Json>(Json::array());
    return node;
}

std::string JsonNode::write(int indent) const {
    // Texts that players typed may hold broken characters, which must not stop a request.
    return json_ ? json_->dump(indent, ' ', false, Json::error_handler_t::replace) : "{}";
}

const Json* JsonNode::find(const char* key) const {
    if (!json_ || !json_->is_object())
        return nullptr;
    const auto found = json_->find(key);
    return found == json_->end() ? nullptr : &*found;
}

JsonNode JsonNode::part(const Json& value) const {
    JsonNode node;
    // Points to the part but counts as an owner of the whole tree, which therefore outlives the
    // node it came from.
    node.json_ = {json_, const_cast<Json*>(&value)};
    return node;
}

Json& JsonNode::writable() {
    // A node that isn't an object loses its old value here. When two nodes share a tree the count
    // is 2, so the writer takes a copy of its own part; the last one left writes in place.
    if (!json_ || !json_->is_object())
        json_ = std::make_shared<Json>(Json::object());
    else if (json_.use_count() > 1)
        json_ = std::make_shared<Json>(*json_);
    return *json_;
}

bool JsonNode::isArray() const {
    return json_ && json_->is_array();
}

bool JsonNode::has(const char* key) const {
    return find(key) != nullptr;
}

JsonNode JsonNode::member(const char* key) const {
    const Json* value = find(key);
    return value ? part(*value) : JsonNode();
}

std::vector<JsonNode> JsonNode::children() const {
    std::vector<JsonNode> nodes;
    if (json_ && json_->is_structured()) {
        nodes.reserve(json_->size());
        for (const Json& value : *json_)
            nodes.push_back(part(value));
    }
    return nodes;
}

template<class T> T JsonNode::as() const {
    return json_ ? read<T>(*json_) : T();
}

template<class T> Json JsonNode::toJson(const T& value) {
    if constexpr (std::is_same_v<T, JsonNode>)
        return value.json_ ? *value.json_ : Json::object();
    else
        return value;
}

template<class T> void JsonNode::set(const char* key, const T& value) {
    Json& object = writable();
    // Each call removes one. A value taken from this very tree is unharmed, since it shared the
    // tree and writable has made a copy.
    while (object.erase(key) > 0) { // a text from outside may hold it twice
    }
    append_member(object, key, toJson(value));
}

template<class T> void JsonNode::append(const char* key, const T& value) {
    // Creates a null under a new key, which then becomes an array, as does a value of any other
    // kind, whose content is lost.
    Json& array = writable()[key];
    if (!array.is_array())
        array = Json::array();
    array.push_back(toJson(value));
}

// The templates are defined in this file only, so each type in use needs its instantiation here,
// or callers fail to link.
#define READ_AND_WRITTEN(T)                                                                                  \
    template T JsonNode::as<T>() const;                                                                      \
    template void JsonNode::set<T>(const char*, const T&);                                                   \
    template void JsonNode::append<T>(const char*, const T&);

READ_AND_WRITTEN(int)
READ_AND_WRITTEN(long long)
READ_AND_WRITTEN(bool)
READ_AND_WRITTEN(float)
READ_AND_WRITTEN(std::string)
template void JsonNode::set<JsonNode>(const char*, const JsonNode&);
template void JsonNode::append<JsonNode>(const char*, const JsonNode&);

} // namespace qelvo
