#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Base/Geometry.h"
#include "Engine/Textures/Texture.h"
#include "Foundation/Singleton.h"
#include "platform/StyleString/UIStyleStringRender.h"

#include <functional>
#include <list>
#include <string>
#include <string_view>
#include <unordered_map>

namespace qelvo {

struct UIStyleString;

/// Pictures and sizes of the styled texts used last. Lists ask for the same ones again and again, and drawing
/// one takes long.
class StyledTexts : public Singleton<StyledTexts, StyledTexts> {
public:
    /// Both fill in what `text` gives back. The size is the picture's.
    engine::Size measure(UIStyleString& text);
    /// Null for an empty text.
    engine::Ref<engine::Texture> draw(UIStyleString& text);
    void clear();

    /// What draws them; tests put something simpler here.
    std::function<UIStyleStringRenderRet(const UIStyleString& text, bool measureOnly)> render =
        UIStyleStringRender::renderToBuffer;

private:
    struct Entry {
        std::string key;
        engine::Size size;
        float shadowFixedX, realBoundWidth, realBoundHeight;
        engine::Ref<engine::Texture> texture; // null while the text was only measured

        size_t bytes() const;
    };
    const Entry& find(UIStyleString& text, bool measureOnly);
    void forget(std::list<Entry>::iterator entry);

    std::list<Entry> entries; // the one used last in front
    std::unordered_map<std::string_view, std::list<Entry>::iterator> byKey;
    size_t bytes = 0;
};

} // namespace qelvo
