#pragma once

namespace qelvo {

/// Numbers at the start of a text, after leading blanks. What follows them is ignored; without one the
/// result is 0. Whole numbers too large for the type give its nearest value; what no float can hold is 0.
int to_int(const char* text);
long long to_int64(const char* text);
float to_float(const char* text);

} // namespace qelvo
