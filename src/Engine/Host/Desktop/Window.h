#pragma once

#include "Engine/Host/GLView.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

struct SDL_Window;
union SDL_Event;

namespace qelvo::engine {

/// A window on the desktop. The mouse is a finger, Escape the back key, F1 the menu key.
/// With SDL_VIDEODRIVER=offscreen it runs without a display.
class Window : public GLView {
public:
    /// Null, with a line in the log, when there is no display or no GL ES.
    static std::unique_ptr<Window> create(const std::string& title, int width, int height);
    ~Window() override;

    Size getFrameSize() const override;
    void swap() override;

    /// Hands on what the user did since the last call. False once the window was closed.
    bool handleEvents();

    /// Gets SDL's code of each key before the game, which doesn't hear of it when the answer is true.
    std::function<bool(int key)> onKey;
    /// Turns count away from the user.
    std::function<void(int turns)> onWheel;

    /// Replaces the GL context by an empty one, as phones do while an application is in the background.
    void renewContext();

private:
    Window() = default;
    bool handle(const SDL_Event& event);
    Point toPixels(float x, float y) const;

    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    /// When the mouse last moved since it was pressed, in SDL's milliseconds.
    std::optional<uint32_t> lastDrag_;
};

} // namespace qelvo::engine
