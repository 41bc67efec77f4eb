/*
 * Holds one process-wide listener for log lines and reports of missing things; while none is set,
 * the telling functions here return without calling anything.
 */
#include "Engine/Base/LogWatch.h"

namespace qelvo::engine {

namespace {

std::function<void(const std::string&)>& watcher() {
    // Never destroyed: lines are written until the process ends.
    static auto* function = new std::function<void(const std::string&)>;
    return *function;
}

} // namespace

void watch_log(std::function<void(const std::string&)> function) {
    watcher() = std::move(function);
}

bool is_log_watched() {
    return watcher() != nullptr;
}

void tell_log_watcher(const std::string& line) {
    if (is_log_watched())
        watcher()(line);
}

void note_missing(const char* kind, std::string_view name) {
    if (is_log_watched() && !name.empty())
        watcher()(std::string("No ") + kind + ' ' + std::string(name));
}

// Passes the number on as a name, so kind "cell" with id 7 is told as "No cell 7".
void note_missing(const char* kind, int id) {
    if (is_log_watched() && id > 0)
        note_missing(kind, std::to_string(id));
}

} // namespace qelvo::engine
