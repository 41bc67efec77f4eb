#pragma once

#include "Engine/Nodes/Node.h"
#include "Logic/UI/Common/Windows.h"

namespace gallery {

/// Puts one of the game's own controls on a page.
template<class Control>
Control* add_control(qelvo::engine::Node* page, const char* layout, qelvo::engine::Point place) {
    auto* control = qelvo::load_control<Control>(layout);
    control->setPosition(place);
    page->addChild(control);
    return control;
}

} // namespace gallery
