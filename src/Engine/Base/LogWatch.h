#pragma once

#include <functional>
#include <string>
#include <string_view>

/// Lets whoever checks the game's content hear of all that goes wrong. Nobody listens on a phone.
namespace qelvo::engine {

/// Gets each line of the log, on the thread that writes it. Set it before other threads run.
void watch_log(std::function<void(const std::string& line)> watcher);
bool is_log_watched();
void tell_log_watcher(const std::string& line);

/// Something was asked for and isn't there, and the game goes on without a word. Only the watcher hears of
/// it. Empty names and ids below 1 stand for "none".
void note_missing(const char* kind, std::string_view name);
void note_missing(const char* kind, int id);

} // namespace qelvo::engine
