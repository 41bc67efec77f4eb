#pragma once

#include "Core/Package/Format.h"
#include "Core/Package/ReadFile.h"
#include "Engine/Files/Bytes.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace qelvo::zp {

/// An open package file. Any number of threads may read from it at once.
class Package {
public:
    /// Null when the file is missing or is no sound package.
    static std::unique_ptr<const Package> open(const std::string& path);
    ~Package();

    size_t getFileCount() const { return entries_.size(); }
    bool hasFile(std::string_view name) const { return find(name) != nullptr; }
    /// Sizes, flags and hash; null when the package hasn't got the file.
    const Entry* getFileInfo(std::string_view name) const { return find(name); }
    /// In the order of `names`; null beyond the last.
    const Entry* getFileInfo(size_t index) const {
        return index < entries_.size() ? &entries_[index] : nullptr;
    }
    /// Null when the package hasn't got it or its sizes can't be true.
    std::unique_ptr<ReadFile> openFile(std::string_view name) const;
    /// The whole file; no file when the package hasn't got it or its data is damaged.
    engine::Bytes readFileDataByName(std::string_view name) const;
    /// Each file has this many bytes for whatever the tool that packed it wanted to note.
    size_t getFileUserDataSize() const { return header_.entryBytes - sizeof(Entry); }
    /// Empty when the package hasn't got the file.
    std::string_view readFileUserData(std::string_view name) const;
    /// The names of all files, deleted ones included, as they were given.
    const std::vector<std::string>& names() const { return names_; }

private:
    friend class PackageWriter;
    friend class ReadFile;
    Package(int file, uint64_t size) : file_(file), size_(size) {}

    bool load();
    bool fillSlots();
    const Entry* find(std::string_view name) const;
    /// The file's data lies inside the package.
    bool holds(const Entry& entry) const;
    std::string_view userDataOf(const Entry& entry) const;
    bool readAt(uint64_t offset, void* target, uint64_t size) const;
    /// One zlib stream, which must fill the target exactly.
    bool unpackAt(uint64_t offset, uint32_t storedBytes, unsigned char* target, size_t size) const;
    engine::Bytes readBlock(uint64_t offset, uint32_t storedBytes, uint64_t unpackedBytes) const;

    int file_;
    uint64_t size_;
    Header header_;
    std::vector<Entry> entries_;
    std::string userData_; // of all entries, one after the other
    std::vector<std::string> names_;
    std::vector<uint32_t> slots_; // entry index + 1 at the low bits of its hash, or in the next free slot
};

} // namespace qelvo::zp
