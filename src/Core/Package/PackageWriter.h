#pragma once

#include "Core/Package/Format.h"

#include <fstream>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

namespace qelvo::zp {

/// Makes a new package file. It is no package before `finish` has answered true.
class PackageWriter {
public:
    /// Replaces a file that is there. Larger chunks pack tighter.
    explicit PackageWriter(const std::string& path, uint32_t chunkBytes = 1 << 18);

    /// `name` is relative to the folder that the package will lie in, its parts separated by "/".
    /// False for a name that is taken, has a line break or is too long, and when the disk is full.
    bool add(std::string_view name, std::string_view content);
    bool finish();

private:
    bool write(std::string_view data);
    std::string packed(std::string_view content, Entry& entry) const;

    std::ofstream file_;
    uint64_t position_ = sizeof(Header);
    Header header_;
    std::vector<Entry> entries_;
    std::unordered_set<uint64_t> hashes_;
    std::string names_;
};

} // namespace qelvo::zp
