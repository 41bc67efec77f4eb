#pragma once

namespace qelvo {

/// What a signal with this code means, in English.
const char* signal_text(int signal, int code);

} // namespace qelvo
