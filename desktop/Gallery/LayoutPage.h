#pragma once

#include "Engine/Layout/LayoutReader.h"
#include "Engine/Layout/LoaderLibrary.h"
#include "Logic/Client.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/UIWndBase.h"

#include <string>

namespace gallery {

/// A page of game controls: content/layouts/gallery/NAME.json, whose root is a "Page" and here becomes a P,
/// which is a UIWndBase.
template<class P> qelvo::engine::Node* page_from_layout(const std::string& name) {
    auto& library = qelvo::Client::getSingleton().uiSystem.getLoaderLibrary();
    library.add<P>("Page");
    return qelvo::engine::LayoutReader(library).read("client/ui/gallery/" + name + ".ccbi", {1136, 560});
}

} // namespace gallery
