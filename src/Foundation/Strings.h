#pragma once

#include <cstdarg>
#include <string>
#include <string_view>
#include <vector>

namespace qelvo {

/// Between the values of a list cell, and between its groups.
inline constexpr char SPLIT_STR_COMMA[] = ",";
inline constexpr char SPLIT_STR_SEM[] = ";";

/// Texts are UTF-8 and handled byte by byte. A space is the blank alone, never a tab.
/// What a function returns as `char*` comes from malloc and is the caller's to free.
namespace strings {

/// Pieces as lines are read: "a,b,,c," gives a, b, "", c, and an empty text gives nothing.
std::vector<std::string> split(std::string_view text, char delim);
std::vector<std::string>& split(std::string_view text, char delim, std::vector<std::string>& out);
/// Like `split`, but a delimiter at the very start is dropped too. At most `limit` pieces; 0 means all.
std::vector<std::string> str_split(std::string_view text, std::string_view delim, unsigned limit = 0);

/// Removes every space, also those inside the text.
std::string& trim_space(std::string& text);
std::string& trim_left(std::string& text);
std::string& trim_right(std::string& text);
char* trim_left(char* text);
char* trim_right(char* text);

/// Never negative, but for the smallest int.
int fnv1_hash(const char* data, unsigned length);
int str_fnv1_hash(const char* text);

/// -1 when the pattern doesn't occur at or after `start`.
int str_index_of(const char* text, const char* pattern, unsigned start = 0);
bool str_starts_with(const char* text, const char* prefix, unsigned offset = 0);
bool str_ends_with(const char* text, const char* suffix);
/// Null when `start` lies behind the text or behind `end`.
char* str_substring(const char* text, unsigned start, unsigned end);
char* str_replace_all(const char* text, const char* from, const char* to);
std::string& str_replace_all(std::string& text, std::string_view from, std::string_view to);
char* memdup(const char* source, unsigned size);

/// For formats in the code only. Formats from tables or servers belong to the checked formatter.
char* strdup_vprintf(const char* format, va_list args) __attribute__((format(printf, 1, 0)));
char* strdup_printf(const char* format, ...) __attribute__((format(printf, 1, 2)));
std::string vprintf(const char* format, va_list args) __attribute__((format(printf, 1, 0)));
std::string printf(const char* format, ...) __attribute__((format(printf, 1, 2)));
std::string& appendf(std::string& text, const char* format, ...) __attribute__((format(printf, 2, 3)));

/// Puts the arguments in the place of each "#s", in order. What is left over on either side stays out.
std::string& str_format(std::string& text, const std::vector<std::string>& args);

/// The number at the start of the text, else 0. As a std::string, the text itself is moved out.
template<class T> T convertStringTo(std::string& text);
template<> int convertStringTo<int>(std::string& text);
template<> long long convertStringTo<long long>(std::string& text);
template<> float convertStringTo<float>(std::string& text);
template<> std::string convertStringTo<std::string>(std::string& text);

} // namespace strings

} // namespace qelvo
