#pragma once

namespace qelvo::engine {

/// Writes one line to standard output, whatever log levels are on. A line feed at the end is not doubled.
void log(const char* format, ...) __attribute__((format(printf, 1, 2)));

} // namespace qelvo::engine
