/*
 * Caches rendered texts with their sizes, so that a repeated text in the same look needn't be
 * rendered again. The list runs from the last used entry to the one unused for longest, byKey
 * points into it, and bytes is the sum over the entries; find and forget keep the three in step.
 */
#include "Logic/UI/Ctrl/Texts/StyledTexts.h"

#include "Foundation/StyleString/UIStyleString.h"
#include "Foundation/Values.h"

namespace qelvo {

namespace {

constexpr size_t mostBytes = 4 << 20;

/// All that decides how the text looks.
std::string key_of(const UIStyleString& text) {
    std::string key;
    key.reserve(text.plainText.size() + 64);
    const auto add = [&key](const auto& value) {
        key.append(reinterpret_cast<const char*>(&value), sizeof value);
    };
    // The length goes first, so that "ab" and "c" give another key than "a" and "bc".
    const auto addText = [&](const std::string& value) {
        add(value.size());
        key += value;
    };
    const UIStyleStringAttriField& look = text.defaultAttri;
    addText(text.plainText);
    addText(look.font);
    add(look.color);
    add(look.shadowColor);
    add(look.hAlignment);
    for (const float value :
        {text.boundWidth, text.boundHeight, look.fontSize, look.shadowX, look.shadowY, look.shadowBlur})
        add(value);
    for (const UIStyleStringAttri& run : text.attris) {
        add(run.start);
        add(run.length);
        add(run.attriMap.size());
        for (const auto& [name, value] : run.attriMap) {
            addText(name);
            addText(value);
        }
    }
    return key;
}

} // namespace

size_t StyledTexts::Entry::bytes() const {
    // Four bytes a pixel: 256 by 64 makes 65536.
    const size_t pixels = texture ? size_t{4} * texture->getWidth() * texture->getHeight() : 0;
    return sizeof(Entry) + key.size() + pixels;
}

engine::Size StyledTexts::measure(UIStyleString& text) {
    return find(text, true).size;
}

engine::Ref<engine::Texture> StyledTexts::draw(UIStyleString& text) {
    return find(text, false).texture;
}

void StyledTexts::clear() {
    byKey.clear();
    entries.clear();
    bytes = 0;
}

const StyledTexts::Entry& StyledTexts::find(UIStyleString& text, bool measureOnly) {
    std::string key = key_of(text);
    const auto* found = find_in(byKey, key);
    // An entry without a texture will do for measuring; drawing renders the text anew and replaces
    // it.
    if (found && (measureOnly || (*found)->texture)) {
        entries.splice(entries.begin(), entries, *found);
    } else {
        if (found)
            forget(*found);
        UIStyleStringRenderRet drawn = render(text, measureOnly);
        Entry& entry = entries.emplace_front(Entry{std::move(key), drawn.picture.size(), drawn.shadowFixedX,
            drawn.realBoundWidth, drawn.realBoundHeight, {}});
        if (!drawn.picture.rgba.empty())
            entry.texture =
                engine::Ref<engine::Texture>::adopt(new engine::Texture(std::move(drawn.picture)));
        byKey.emplace(entry.key, entries.begin());
        bytes += entry.bytes();
    }

    // The entry just used is at the front and stays even when it alone is over the limit, as it is
    // returned below.
    while (bytes > mostBytes && entries.size() > 1)
        forget(std::prev(entries.end()));

    // A hit skips render, so the text gets its measures from the entry.
    const Entry& entry = entries.front();
    text.shadowFixedX = entry.shadowFixedX;
    text.realBoundWidth = entry.realBoundWidth;
    text.realBoundHeight = entry.realBoundHeight;
    return entry;
}

void StyledTexts::forget(std::list<Entry>::iterator entry) {
    bytes -= entry->bytes();
    // Before the list's erase, which destroys the key read here.
    byKey.erase(entry->key);
    entries.erase(entry);
}

} // namespace qelvo
