#pragma once

#include "Engine/Nodes/Node.h"
#include "platform/Application/WebView.h"

namespace qelvo {

/// Keeps a web page over its own box.
class UIWebView : public engine::Node {
public:
    explicit UIWebView(engine::Size size) { setContentSize(size); }

    void loadUrl(const char* url) { webView.loadUrl(url); }
    void setParent(engine::Node* parent) override;

protected:
    void onTransformChanged() override;

private:
    WebView webView;
};

} // namespace qelvo
