/*
 * Passes what the platform reports on to the director and the application. Input isn't handled
 * where it arrives: each call posts a function to the main queue, to be run in order in the next
 * frame. Drawing, a new surface and the application's change between background and foreground
 * take effect within the call. Until surface_created has made the application, pause and resume
 * have none to tell.
 */
#include "Engine/Host/Host.h"

#include "Engine/Base/MainQueue.h"
#include "Engine/Base/NotificationCenter.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/ApplicationDelegate.h"
#include "Engine/Input/Keypad.h"
#include "Engine/Input/TextInput.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Rendering/Renderer.h"

#include <string_view>

namespace qelvo::engine::host {

namespace {

Director& director() {
    return Director::instance();
}

void next_frame(std::function<void()> function) {
    MainQueue::instance().post(std::move(function));
}

// "a\n\nb" becomes: type a, enter, enter, type b. Empty pieces are not typed, and text without a
// line feed at its end is typed without an enter.
void type(std::string_view text) {
    while (!text.empty()) {
        const size_t end = text.find('\n');
        if (end != 0)
            director().textInput().type(text.substr(0, end));
        if (end == text.npos)
            return;
        director().textInput().enter();
        text.remove_prefix(end + 1);
    }
}

} // namespace

bool surface_created(int width, int height, const std::function<void()>& launch) {
    Renderer::contextCreated();
    // An application that already exists outlived its old context and must not be launched again.
    if (ApplicationDelegate::instance()) {
        NotificationCenter::instance().post("event_come_to_foreground");
        return true;
    }
    // Set before the launch, so that the application finds the size when it starts.
    director().setFrameSize({static_cast<float>(width), static_cast<float>(height)});
    launch();
    return ApplicationDelegate::instance() && ApplicationDelegate::instance()->run();
}

void draw_frame() {
    director().frame();
}

void touch_began(int id, float x, float y) {
    // The place is converted when the function runs, so it goes by the director's state in that
    // frame, not by the one at the time of the call.
    next_frame([=] { director().touches().began(id, director().convertToDesign({x, y})); });
}

void touch_moved(int id, float x, float y) {
    next_frame([=] { director().touches().moved(id, director().convertToDesign({x, y})); });
}

void touch_ended(int id, float x, float y) {
    next_frame([=] { director().touches().ended(id, director().convertToDesign({x, y})); });
}

void touch_cancelled(int id) {
    next_frame([=] { director().touches().cancelled(id); });
}

void back_pressed() {
    next_frame([] { director().keypad().back(); });
}

void menu_pressed() {
    next_frame([] { director().keypad().menu(); });
}

void text_typed(std::string text) {
    next_frame([text = std::move(text)] { type(text); });
}

void backspace_pressed() {
    next_frame([] { director().textInput().backspace(); });
}

void accelerated(Acceleration acceleration) {
    next_frame([=] { director().accelerometer().read(acceleration); });
}

void pause() {
    // Behind the touches that still wait, else one of them would stay for ever.
    next_frame([] { director().touches().cancelAll(); });
    // Told at once, thus before the posted cancelling has run.
    if (ApplicationDelegate* application = ApplicationDelegate::instance())
        application->applicationDidEnterBackground();
}

void resume() {
    if (ApplicationDelegate* application = ApplicationDelegate::instance())
        application->applicationWillEnterForeground();
}

} // namespace qelvo::engine::host
