#pragma once

#include "Engine/Host/GLView.h"

#include <memory>

namespace qelvo::engine {

/// Draws into memory: needs neither a display nor a graphics card.
class OffscreenView : public GLView {
public:
    /// Null, with a line in the log, when there is no GL ES.
    static std::unique_ptr<OffscreenView> create(int width, int height);
    ~OffscreenView() override;

    Size getFrameSize() const override { return size_; }
    void swap() override {}

private:
    OffscreenView() = default;

    Size size_;
    // EGL's handles.
    void* display_ = nullptr;
    void* surface_ = nullptr;
    void* context_ = nullptr;
};

} // namespace qelvo::engine
