/*
 * Builds a page with a wavy row of shader-drawn stars and a caption.
 */
#include "Logic/UI/Ctrl/Arena/Stars/ShaderNode.h"
#include "Pages.h"

#include <cmath>

using namespace qelvo;

namespace gallery {

engine::Node* shader_node_page() {
    auto* page = engine::create<engine::Node>();
    for (int i = 0; i < 17; ++i) {
        auto* star = engine::create<ShaderNode>("client/shaders/pulse.vsh", "client/shaders/pulse.fsh");
        if (!star)
            break;
        // The stars stand 48 points apart from x 184 to 952, so 568 is the middle, and one wave
        // takes about ten of them.
        const float along = static_cast<float>(i);
        star->setPosition(184 + 48 * along, 300 + 120 * std::sin(along * 0.6f));
        page->addChild(star);
    }
    add_text(page, "Squares without a picture: their shaders know where they are and how old", {568, 90});
    return page;
}

} // namespace gallery
