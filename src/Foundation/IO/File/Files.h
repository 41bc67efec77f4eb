#pragma once

#include <string>
#include <string_view>

/// Files and directories on disk, and the one door through which data files are read.
/// Nothing here tells why it failed.
namespace qelvo::files {

/// A data file that ends with these characters is enciphered up to them.
inline constexpr char CRYPTO_ENCODE[] = "@#*crypto*#@";

bool exist(const std::string& path);
bool is_file(const std::string& path);
bool is_directory(const std::string& path);
/// 0 when there is none.
unsigned long length(const std::string& path);
/// -1 when there is none.
long long get_file_size(const std::string& path);

/// Creates one directory; its parent must exist.
bool create_dir(const std::string& path);
/// Creates every missing directory from the root down, whether or not the path begins with a slash.
bool resursionCreateDir(const std::string& path);
/// Creates the file, or empties the one that is there.
bool create_file(const std::string& path);

/// 0 when the file is gone, else -1.
int remove_file(const std::string& path);
/// Removes a file or an empty directory.
bool rm(const std::string& path);
/// Deletes a directory with everything in it. Links are deleted, not followed.
bool clear_directory(const std::string& path);
/// Also true for a directory that can't be read, or holds nothing but what a file browser leaves.
bool is_directory_empty(const std::string& path);

bool copy(const std::string& from, const std::string& to);
/// The source goes only when the target is whole.
bool move(const std::string& from, const std::string& to);

bool isEncodedFile(const unsigned char* data, unsigned long size);
/// A game file's content, deciphered when it is marked. Empty when it is missing or can't be deciphered.
/// `mode` is that of fopen; the bytes are the same in each.
std::string getFileData(const char* path, const char* mode, unsigned long* size);

} // namespace qelvo::files
