#pragma once

namespace qelvo {

/// A web page inside a window. This platform shows none.
class WebView {
public:
    virtual ~WebView() = default;

    void addToParent() {}
    void removeFromParent() {}
    void setCenterPosition(float /*x*/, float /*y*/) {}
    void setSize(float /*width*/, float /*height*/) {}
    void loadUrl(const char* /*url*/) {}
};

} // namespace qelvo
