// A font file, and after a zero byte a text that is set in it, with every way of breaking and aligning lines.
#include "Core/Represent/LabelBMFontGradient.h"
#include "Engine/Files/Files.h"

#include <algorithm>
#include <string_view>

using namespace qelvo;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string_view input(reinterpret_cast<const char*>(data), size);
    const std::string_view font = input.substr(0, input.find('\0'));
    // font.size() is below size just when a zero byte was found. The text after it is cut at 200
    // characters; without that byte, a fixed text is used.
    const std::string_view text = font.size() < size ? input.substr(font.size() + 1, 200) : "-1 23\n+0";

    engine::Files::instance().setPackageHooks(
        [font](const std::string& path) {
            // Only the font file has content. Anything else that is read through this hook comes
            // back empty.
            engine::Bytes file = path.ends_with(".fnt") ? engine::Bytes(font.size()) : engine::Bytes();
            std::copy_n(font.begin(), file.size(), file.data());
            return file;
        },
        [](const std::string& path) { return path.ends_with(".fnt"); });

    using Alignment = LabelBMFontGradient::Alignment;
    if (LabelBMFontGradient* label = LabelBMFontGradient::create(text, "/nowhere/fuzz.fnt")) {
        label->setWidth(60);
        label->setAlignment(Alignment::center);
        label->setLineBreakWithoutSpace(true);
        label->setScale(0);
        label->setStartColor(engine::Color3{1, 2, 3});
        label->setString("");
    }

    // The path is the same in each run, so a cached font would hide the next input. The hooks go
    // too, as they hold a view of bytes that belong to this run.
    LabelBMFontGradient::purgeCachedData();
    engine::Files::instance().setPackageHooks({}, {});
    engine::empty_autorelease_pool();
    return 0;
}
