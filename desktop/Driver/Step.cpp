/*
 * Splits a step's text into words, joins words and reads numbers from them.
 */
#include "desktop/Driver/Step.h"

#include <cstdlib>

namespace desktop {

Words split_words(const std::string& text) {
    Words words(1);
    bool isQuoted = false;
    for (const char letter : text) {
        // A quote switches the state and is still added to the word below.
        isQuoted ^= letter == '"';
        if (letter != ' ' || isQuoted)
            words.back() += letter;
        else if (!words.back().empty())
            words.emplace_back();
    }
    if (words.back().empty())
        words.pop_back();
    return words;
}

std::string join_words(const Words& words, size_t from) {
    std::string text;
    for (size_t i = from; i < words.size(); ++i)
        text += (i > from ? " " : "") + words[i];
    return text;
}

std::optional<double> to_number(const std::string& word) {
    char* end = nullptr;
    const double number = std::strtod(word.c_str(), &end);
    // The whole word has to be a number: 12 is one, 12px isn't.
    return !word.empty() && *end == 0 ? std::optional(number) : std::nullopt;
}

} // namespace desktop
