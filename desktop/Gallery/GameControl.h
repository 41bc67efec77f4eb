#pragma once

#include "Engine/Nodes/Node.h"
#include "Logic/Client.h"
#include "Logic/UI/UISystem.h"

namespace gallery {

/// Puts one of the game's own controls on a page.
template<class Control>
Control* add_control(qelvo::engine::Node* page, const char* layout, qelvo::engine::Point place) {
    auto* control =
        dynamic_cast<Control*>(qelvo::Client::getSingleton().uiSystem.createFromLayoutCache(layout));
    control->setPosition(place);
    page->addChild(control);
    return control;
}

} // namespace gallery
