#pragma once

#include <cstdio>
#include <cstdlib>
#include <string_view>

namespace qelvo {

/// Set TOVIK_FIGHT_TRACE in the environment to see each command of a fight, and who has reported back to it.
/// "failed" is an everyday word there: others are still waited for.
inline bool is_fight_traced() {
    static const bool traced = std::getenv("TOVIK_FIGHT_TRACE") != nullptr;
    return traced;
}

/// Prints the pieces as one line.
template<class... Pieces> void fight_trace(const Pieces&... pieces) {
    if (!is_fight_traced())
        return;
    for (const std::string_view piece : {std::string_view(pieces)...})
        std::fwrite(piece.data(), 1, piece.size(), stdout);
    std::putchar('\n');
}

} // namespace qelvo
