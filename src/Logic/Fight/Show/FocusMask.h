#pragma once

#include "Engine/Rendering/RenderTexture.h"

#include <functional>

namespace qelvo {

/// A dark veil with a soft spotlight in it. The veil is centred on the node's position.
class FocusMask : public engine::RenderTexture {
public:
    static constexpr float FOCUS_ZOOMIN_TIME = 0.2f, FOCUS_STAY_TIME = 0.8f, FOCUS_ZOOMOUT_TIME = 0.3f;

    /// Autoreleased; null for an empty size.
    static FocusMask* create(int width, int height, engine::PixelFormat format);
    bool initWithWidthAndHeight(
        int width, int height, engine::PixelFormat format, unsigned depthStencilFormat) override;
    FocusMask();
    ~FocusMask() override;

    /// The veil falls and the light closes in on a point, counted from the veil's lower left corner.
    /// `callback`, which may be empty, runs after the light has stayed there for a while.
    void focusIn(engine::Point point, std::function<void()> callback);
    /// Lifts the veil. A callback that still waits never comes.
    void focusOut();

    void visit() override;

private:
    void stopBoth();
    engine::Point center() const;
    float openScale() const;

    engine::Ref<engine::Sprite> spotlight; // in no scene: it is only drawn into the veil
};

} // namespace qelvo
