#pragma once

#include <string>
#include <utility>
#include <vector>

/// The bytes of a zip file with these names and contents.
std::string zip_of(const std::vector<std::pair<std::string, std::string>>& files);
