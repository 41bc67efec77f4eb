/*
 * Cuts, trims, searches, hashes and formats byte strings, and reads numbers from them through
 * NumberText. The std::string versions that take a reference mostly edit the text in place and
 * return it for chaining. Formatting rests on two cores: strdup_vprintf for results from malloc
 * and vprintf for std::string, which the variadic functions wrap.
 */
#include "Foundation/Strings.h"

#include "Foundation/NumberText.h"

#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <utility>

namespace qelvo::strings {

// Appends without clearing `out`, so the pieces of several texts can be gathered in one vector.
std::vector<std::string>& split(std::string_view text, char delim, std::vector<std::string>& out) {
    while (!text.empty()) {
        // A missing delimiter gives npos, which is cut to the text's size: the last piece then
        // runs to the end, and the prefix removal below stays in bounds.
        const size_t end = std::min(text.find(delim), text.size());
        out.emplace_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return out;
}

std::vector<std::string> split(std::string_view text, char delim) {
    std::vector<std::string> pieces;
    split(text, delim, pieces);
    return pieces;
}

std::vector<std::string> str_split(std::string_view text, std::string_view delim, unsigned limit) {
    std::vector<std::string> pieces;
    // Just one leading delimiter goes: ",,a" still gives "" and "a".
    if (!delim.empty() && text.starts_with(delim))
        text.remove_prefix(delim.size());
    // What lies behind the last permitted piece is dropped, not joined to it: "a,b,c" with limit 2
    // gives a and b.
    while (!text.empty() && (limit == 0 || pieces.size() < limit)) {
        // An empty delimiter would be found at 0 each time and never shorten the text, so the
        // whole text becomes one piece.
        const size_t end = delim.empty() ? text.size() : std::min(text.find(delim), text.size());
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(std::min(end + delim.size(), text.size()));
    }
    return pieces;
}

std::string& trim_space(std::string& text) {
    std::erase(text, ' ');
    return text;
}

std::string& trim_left(std::string& text) {
    // With nothing but blanks the search gives npos, and the erase empties the text.
    return text.erase(0, text.find_first_not_of(' '));
}

std::string& trim_right(std::string& text) {
    // When no other character exists, npos + 1 wraps to 0 and everything is erased.
    return text.erase(text.find_last_not_of(' ') + 1);
}

char* trim_left(char* text) {
    if (text) {
        const char* start = text + std::strspn(text, " ");
        // The ranges overlap, which memcpy does not allow; the extra byte moves the terminator.
        // Shifting the text instead of returning `start` keeps the pointer fit for free.
        std::memmove(text, start, std::strlen(start) + 1);
    }
    return text;
}

char* trim_right(char* text) {
    if (text) {
        size_t length = std::strlen(text);
        while (length > 0 && text[length - 1] == ' ')
            --length;
        text[length] = '\0';
    }
    return text;
}

int fnv1_hash(const char* data, unsigned length) {
    // Copies the sign bit into the freed places. A plain unsigned shift would change every hash
    // whose top bit is set at that step.
    const auto signed_shift = [](uint32_t value, int bits) {
        return static_cast<uint32_t>(static_cast<int32_t>(value) >> bits);
    };
    uint32_t hash = 0x811C9DC5;
    for (unsigned i = 0; i < length; ++i)
        hash = (hash ^ static_cast<unsigned char>(data[i])) * 0x01000193;
    hash += hash << 13;
    hash ^= signed_shift(hash, 7);
    hash += hash << 3;
    hash ^= signed_shift(hash, 17);
    hash += hash << 5;
    // Negated as unsigned, because negating the smallest int would overflow; that value comes out
    // unchanged.
    return static_cast<int32_t>(static_cast<int32_t>(hash) < 0 ? 0 - hash : hash);
}

int str_fnv1_hash(const char* text) {
    return fnv1_hash(text, static_cast<unsigned>(std::strlen(text)));
}

int str_index_of(const char* text, const char* pattern, unsigned start) {
    const std::string_view whole = text;
    // A start at or behind the end gives -1 even for an empty pattern, which `find` alone would
    // match at the very end.
    const size_t found = start < whole.size() ? whole.find(pattern, start) : whole.npos;
    return found == whole.npos ? -1 : static_cast<int>(found);
}

bool str_starts_with(const char* text, const char* prefix, unsigned offset) {
    const std::string_view whole = text;
    // The test comes first because `substr` throws for an offset behind the end. An offset equal
    // to the size is valid and matches just an empty prefix.
    return offset <= whole.size() && whole.substr(offset).starts_with(prefix);
}

bool str_ends_with(const char* text, const char* suffix) {
    return std::string_view(text).ends_with(suffix);
}

char* str_substring(const char* text, unsigned start, unsigned end) {
    // Cutting `end` first lets the next line catch a start behind the text as well. "hello" from 1
    // to 99 gives "ello"; equal bounds give an empty string, not null.
    end = static_cast<unsigned>(std::min<size_t>(end, std::strlen(text)));
    return start > end ? nullptr : strndup(text + start, end - start);
}

char* str_replace_all(const char* text, const char* from, const char* to) {
    std::string result = text;
    // `result` is a std::string, so this picks the other overload and does not call itself.
    return strdup(str_replace_all(result, from, to).c_str());
}

std::string& str_replace_all(std::string& text, std::string_view from, std::string_view to) {
    // An empty pattern counts as not found, since it would match again and again without
    // advancing.
    size_t found = from.empty() ? text.npos : text.find(from);
    if (found == text.npos)
        return text;

    // Built apart from `text`, so inserted text is never searched again: replacing "a" by "aa"
    // ends. The views may also point into `text`, which stays unchanged until the last line.
    std::string result;
    size_t done = 0;
    for (; found != text.npos; found = text.find(from, done)) {
        result.append(text, done, found - done).append(to);
        done = found + from.size();
    }
    result.append(text, done);
    return text = std::move(result);
}

char* memdup(const char* source, unsigned size) {
    char* copy = static_cast<char*>(std::malloc(size));
    if (copy)
        std::memcpy(copy, source, size);
    return copy;
}

char* strdup_vprintf(const char* format, va_list args) {
    char* text = nullptr;
    // On failure the pointer's content can't be relied on, so null is returned explicitly.
    return vasprintf(&text, format, args) < 0 ? nullptr : text;
}

char* strdup_printf(const char* format, ...) {
    va_list args;
    va_start(args, format);
    char* text = strdup_vprintf(format, args);
    va_end(args);
    return text;
}

std::string vprintf(const char* format, va_list args) {
    va_list again;
    // Measuring uses up a va_list, and the second pass needs `args` untouched.
    va_copy(again, args);
    const int length = std::vsnprintf(nullptr, 0, format, again);
    va_end(again);
    if (length <= 0)
        return {};

    std::string text(static_cast<size_t>(length), '\0');
    // The added one is for the terminator, which lands on the string's own.
    std::vsnprintf(text.data(), text.size() + 1, format, args);
    return text;
}

std::string printf(const char* format, ...) {
    va_list args;
    va_start(args, format);
    std::string text = vprintf(format, args);
    va_end(args);
    return text;
}

std::string& appendf(std::string& text, const char* format, ...) {
    va_list args;
    va_start(args, format);
    // The piece is finished before `text` grows, so an argument may point into `text`.
    text += vprintf(format, args);
    va_end(args);
    return text;
}

std::string& str_format(std::string& text, const std::vector<std::string>& args) {
    constexpr std::string_view place = "#s";
    size_t found = text.find(place);
    for (const std::string& arg : args) {
        if (found == text.npos)
            break;
        text.replace(found, place.size(), arg);
        // An argument may hold "#s" itself: what a player typed is no place for the next one.
        found = text.find(place, found + arg.size());
    }
    return text;
}

template<> int convertStringTo<int>(std::string& text) {
    return to_int(text.c_str());
}

template<> long long convertStringTo<long long>(std::string& text) {
    return to_int64(text.c_str());
}

template<> float convertStringTo<float>(std::string& text) {
    return to_float(text.c_str());
}

template<> std::string convertStringTo<std::string>(std::string& text) {
    return std::exchange(text, {});
}

} // namespace qelvo::strings
