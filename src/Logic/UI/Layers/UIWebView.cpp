/*
 * Shows the web view while the node has a parent, and moves and sizes it whenever the node's
 * transform changes.
 */
#include "Logic/UI/Layers/UIWebView.h"

namespace qelvo {

void UIWebView::setParent(engine::Node* parent) {
    Node::setParent(parent);
    if (parent)
        webView.addToParent();
    else
        webView.removeFromParent();
}

void UIWebView::onTransformChanged() {
    const engine::Size size = getContentSize();
    const engine::Point corner = convertToWorldSpace({});
    // The web view is placed by its centre: a corner at (100, 50) and a size of 200 by 100 give
    // (200, 100).
    webView.setCenterPosition(corner.x + size.width / 2, corner.y + size.height / 2);
    webView.setSize(size.width, size.height);
}

} // namespace qelvo
