#pragma once

#include "Engine/Input/Accelerometer.h"

#include <functional>
#include <string>

/// What the platform's view calls, on the thread that has the GL context: the one on which everything runs.
/// Places are pixels of the surface, y down.
namespace qelvo::engine::host {

/// The surface is there. The first time `launch` makes the application, which is then run; after that it
/// means that the GL context is a new one: pictures and programs return, and "event_come_to_foreground" is
/// posted. False when the application can't start.
bool surface_created(int width, int height, const std::function<void()>& launch);

/// One frame. The view shows the picture afterwards.
void draw_frame();

// These take effect in the next frame, in order.
void touch_began(int id, float x, float y);
void touch_moved(int id, float x, float y);
void touch_ended(int id, float x, float y);
void touch_cancelled(int id);
void back_pressed();
void menu_pressed();
/// UTF-8; a line feed is the return key.
void text_typed(std::string text);
void backspace_pressed();
void accelerated(Acceleration acceleration);

/// The application goes to the background, which cancels all touches, and comes back.
void pause();
void resume();

} // namespace qelvo::engine::host
