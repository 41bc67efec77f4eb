/*
 * Turns a bitmap font's JSON file into two tables, one of letters and one of kerning pairs, and
 * shares each font by its path. `load` returns the font already read or has `read` fill a new one;
 * after that, `find` and `kerning` only look things up.
 */
#include "Engine/Drawing/BitmapFont.h"

#include "Engine/Base/Log.h"
#include "Engine/Base/Utf8.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/ReadJson.h"

#include <charconv>
#include <nlohmann/json.hpp>

namespace qelvo::engine {

namespace {

std::unordered_map<std::string, Ref<BitmapFont>>& fonts() {
    static auto* all = new std::unordered_map<std::string, Ref<BitmapFont>>;
    return *all;
}

// The order counts: 65 and 86 give 65 × 65536 + 86 = 4259926, another key than 86 and 65.
uint32_t pair_key(char16_t first, char16_t second) {
    return uint32_t{first} << 16 | second;
}

} // namespace

BitmapFont* BitmapFont::load(const std::string& path) {
    const auto found = fonts().find(path);
    if (found != fonts().end())
        return found->second.get();

    const auto font = Ref<BitmapFont>::adopt(new BitmapFont);
    // A failure isn't remembered, so the next call tries the file again. `read` may stop with the
    // tables half filled, which is why the font is dropped here.
    if (!font->read(path)) {
        log("%s is no bitmap font", path.c_str());
        return nullptr;
    }
    fonts().emplace(path, font);
    return font.get();
}

void BitmapFont::purge() {
    fonts().clear();
}

bool BitmapFont::read(const std::string& path) {
    const auto json = Files::instance().readJson(path);
    lineHeight_ = read_number(json, "lineHeight");
    page_ = read_text(json, "page");
    const auto& chars = read_member(json, "chars");
    if (lineHeight_ <= 0 || page_.empty() || !chars.is_object())
        return false;
    page_ = Files::instance().fullPathBeside(path, page_);

    for (const auto& [key, value] : chars.items()) {
        unsigned code = 0;
        const auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), code);
        float v[7];
        // The whole key must be a decimal number up to 65535: "48" is the digit 0, while "48a"
        // makes the whole font fail.
        if (error != std::errc{} || end != key.data() + key.size() || code > 0xFFFF ||
            !read_numbers(value, v))
            return false;
        letters_[static_cast<char16_t>(code)] = {{v[0], v[1], v[2], v[3]}, {v[4], v[5]}, v[6]};
    }
    for (const auto& entry : read_member(json, "kerning")) {
        float v[3];
        // The range is checked before the casts, as converting a float that doesn't fit is
        // undefined.
        if (!read_numbers(entry, v) || v[0] < 0 || v[0] > 0xFFFF || v[1] < 0 || v[1] > 0xFFFF)
            return false;
        kerning_[pair_key(static_cast<char16_t>(v[0]), static_cast<char16_t>(v[1]))] = v[2];
    }
    return true;
}

const BitmapFont::Letter* BitmapFont::find(char16_t code) const {
    const auto found = letters_.find(code);
    return found == letters_.end() ? nullptr : &found->second;
}

float BitmapFont::kerning(char16_t first, char16_t second) const {
    const auto found = kerning_.find(pair_key(first, second));
    return found == kerning_.end() ? 0 : found->second;
}

} // namespace qelvo::engine
