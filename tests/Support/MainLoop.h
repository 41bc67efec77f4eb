#pragma once

#include <functional>

/// Runs what other threads hand to the main thread until `done` holds. False after ten seconds.
bool run_until(const std::function<bool()>& done);
