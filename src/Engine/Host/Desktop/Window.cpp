/*
 * Opens an SDL window with a GL ES 2 context and turns SDL's events into calls of `host`. Each
 * handleEvents first fits SDL's text input to what the director wants, then empties the event
 * queue through handle. Touches, text and keys wait in `host` for the next frame, whereas a new
 * window size reaches the director at once. Places are handed on in pixels of the drawable, not in
 * the window's units.
 */
#include "Engine/Host/Desktop/Window.h"

#include "Engine/Base/Log.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/Host.h"
#include "Engine/Input/TextInput.h"
#include "Engine/Rendering/Program.h"
#include "Engine/Rendering/Renderer.h"

#include <GLES2/gl2.h>
#include <SDL.h>
#include <string_view>
#include <utility>

namespace qelvo::engine {

namespace {

constexpr int mouse = -1; // as a finger; real ones have numbers from 0
// From this pause on, a drag counts as stopped: with the last move at 5000, a release at 5100
// rested and one at 5099 did not.
constexpr uint32_t restMillis = 100;

} // namespace

std::unique_ptr<Window> Window::create(const std::string& title, int width, int height) {
    std::unique_ptr<Window> window(new Window);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
        // SDL counts the users of the GL library. This extra one is never given back, so the
        // driver stays loaded when a window is destroyed.
        SDL_GL_LoadLibrary(nullptr);
        window->window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
            width, height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        if (window->window_)
            window->context_ = SDL_GL_CreateContext(window->window_);
    }
    // The context is also missing when the video or the window failed, so one test covers all
    // three steps.
    if (!window->context_) {
        log("No window: %s", SDL_GetError());
        return nullptr;
    }
    SDL_GL_SetSwapInterval(1);
    // On a desktop SDL starts with text input on; handleEvents turns it on when it is wanted.
    SDL_StopTextInput();
    Program::useFullPrecision();
    Renderer::contextCreated();
    return window;
}

Window::~Window() {
    if (context_) {
        // The renderer hears of it while the context still exists; the window goes last, since the
        // context belongs to it.
        Renderer::contextLost();
        SDL_GL_DeleteContext(context_);
    }
    if (window_)
        SDL_DestroyWindow(window_);
    // SDL's video stays for the next window, and with it the graphics driver: it doesn't like to be unloaded.
}

Size Window::getFrameSize() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void Window::swap() {
    SDL_GL_SwapWindow(window_);
    // Without a display nothing waits for the driver, whose unfinished frames would fill the memory.
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen")
        glFinish();
}

// The renderer hears only of the loss here. host::surface_created is what announces a new context,
// and it posts the event on which the application can react.
void Window::renewContext() {
    Renderer::contextLost();
    SDL_GL_DeleteContext(context_);
    // SDL also makes the new context the current one.
    context_ = SDL_GL_CreateContext(window_);
}

bool Window::handleEvents() {
    // SDL is called only when its state differs from the wish. While text input is off, keys still
    // arrive but SDL_TEXTINPUT doesn't.
    const bool typing = Director::instance().textInput().isWanted();
    if (typing != (SDL_IsTextInputActive() == SDL_TRUE))
        typing ? SDL_StartTextInput() : SDL_StopTextInput();

    bool open = true;
    SDL_Event event;
    // handle stands before the &&, so events behind a quit are still handed on; `open` stays false
    // once it is.
    while (SDL_PollEvent(&event))
        open = handle(event) && open;
    return open;
}

// On a dense display a window 400 units wide can have 800 pixels: x 100 then becomes 200.
Point Window::toPixels(float x, float y) const {
    int width = 1, height = 1;
    SDL_GetWindowSize(window_, &width, &height);
    const Size pixels = getFrameSize();
    return {x * pixels.width / static_cast<float>(width), y * pixels.height / static_cast<float>(height)};
}

bool Window::handle(const SDL_Event& event) {
    switch (event.type) {
    case SDL_QUIT:
        return false;

    // SDL also tells of a finger as if it were a mouse.
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID) {
            const auto [x, y] =
                toPixels(static_cast<float>(event.button.x), static_cast<float>(event.button.y));
            // A finger at rest trembles and so keeps reporting, but a mouse is silent. The island map glides
            // on by the last two moves, however old: it has to hear that the mouse stood still.
            const auto lastDrag = std::exchange(lastDrag_, std::nullopt);
            // Both times are unsigned, so the difference stays right when SDL's clock wraps round.
            // A click without a drag has no last move and skips this.
            if (lastDrag && event.button.timestamp - *lastDrag >= restMillis) {
                // Two moves to the same place, because the glide goes by the last two: their
                // distance is zero.
                host::touch_moved(mouse, x, y);
                host::touch_moved(mouse, x, y);
            }
            (event.type == SDL_MOUSEBUTTONDOWN ? host::touch_began : host::touch_ended)(mouse, x, y);
        }
        break;
    case SDL_MOUSEMOTION:
        // Without the left button the mouse only hovers, and there is no touch that could move.
        if ((event.motion.state & SDL_BUTTON_LMASK) != 0 && event.motion.which != SDL_TOUCH_MOUSEID) {
            const auto [x, y] =
                toPixels(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y));
            host::touch_moved(mouse, x, y);
            lastDrag_ = event.motion.timestamp;
        }
        break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
        const Size size = getFrameSize();
        const auto tell = event.type == SDL_FINGERDOWN ? host::touch_began
                          : event.type == SDL_FINGERUP ? host::touch_ended
                                                       : host::touch_moved;
        // SDL gives a finger's place as a part of the window from 0 to 1, so it needs no toPixels:
        // 0.5 of 800 pixels is 400.
        const auto& finger = event.tfinger;
        tell(static_cast<int>(finger.fingerId), finger.x * size.width, finger.y * size.height);
        break;
    }

    case SDL_MOUSEWHEEL:
        if (onWheel && event.wheel.y != 0)
            onWheel(event.wheel.y);
        break;

    case SDL_TEXTINPUT:
        // Copied into a string, since the event is gone by the time the next frame types it.
        host::text_typed(event.text.text);
        break;
    case SDL_KEYDOWN:
        if (onKey && onKey(event.key.keysym.sym))
            break;
        // Backspace and Return bring no SDL_TEXTINPUT, so they are handed on from here.
        switch (event.key.keysym.sym) {
        case SDLK_BACKSPACE:
            host::backspace_pressed();
            break;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            host::text_typed("\n");
            break;
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            host::back_pressed();
            break;
        case SDLK_F1:
        case SDLK_MENU:
            host::menu_pressed();
            break;
        }
        break;

    // SIZE_CHANGED also comes when the program itself changes the size. The event carries window
    // units, hence the question for the pixels.
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED)
            host::pause();
        else if (event.window.event == SDL_WINDOWEVENT_RESTORED)
            host::resume();
        else if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
            Director::instance().setFrameSize(getFrameSize());
        break;
    }
    return true;
}

} // namespace qelvo::engine
