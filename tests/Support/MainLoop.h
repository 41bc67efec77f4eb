#pragma once

#include <functional>

/// Runs what other threads hand to the main thread until `done` holds. False after a minute.
bool run_until(const std::function<bool()>& done);
