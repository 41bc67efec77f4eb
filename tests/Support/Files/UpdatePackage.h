#pragma once

#include <string>
#include <utility>
#include <vector>

/// The package of a new version: places these files, by path and content.
std::string update_package(const std::vector<std::pair<std::string, std::string>>& files);
/// The same with one row of the list as given: id, path, digest, type and operator. The file `id` holds
/// "data".
std::string update_package_with_row(const std::string& row, const std::string& id);
std::string md5_of(const std::string& text);
