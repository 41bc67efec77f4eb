#pragma once

#include "Core/Package/Format.h"

#include <fstream>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace qelvo::zp {

class PackageWriter;

/// One file of a package, written in place. It keeps its size and is never compressed. It must go before its
/// package does, or is defragmented.
class WriteFile {
public:
    uint32_t size() const { return size_; }
    /// At most to the end.
    void seek(uint32_t position) { position_ = std::min(position, size_); }
    uint32_t tell() const { return position_; }
    /// How many bytes it has written: fewer at the end, 0 when the disk refuses them.
    uint32_t write(std::string_view data);

private:
    friend class PackageWriter;
    WriteFile(PackageWriter& package, const Entry& entry)
        : package_(package), offset_(entry.dataOffset), size_(entry.storedBytes) {}

    PackageWriter& package_;
    uint64_t offset_;
    uint32_t size_, position_ = 0;
};

/// Makes and changes package files, for tools. What is added or removed counts from `flush` on: all of it
/// goes behind what is there and the header comes last, so a package broken off half way is as it was before.
class PackageWriter {
public:
    /// Begins a new package in place of a file that is there. Larger chunks pack tighter.
    /// Each of its files gets room for `userDataBytes` of whatever a tool wants to note.
    explicit PackageWriter(
        const std::string& path, uint32_t chunkBytes = 1 << 18, uint32_t userDataBytes = 0);
    /// Null when there is no sound package, or one of another version of the format.
    static std::unique_ptr<PackageWriter> open(const std::string& path);

    const std::string& packageFilename() const { return path_; }
    bool hasFile(std::string_view name) const { return indexes_.contains(stringHash(name)); }

    /// `name` is relative to the folder that the package will lie in, its parts separated by "/". A file of
    /// that name is replaced. False for a name that has a line break or is too long, and when the disk is
    /// full.
    bool addFile(std::string_view name, std::string_view content);
    /// The same for a file of zeros that is then written piece by piece. Null in place of false.
    std::unique_ptr<WriteFile> createFile(std::string_view name, uint32_t size);
    /// Null for a file that is missing or compressed.
    std::unique_ptr<WriteFile> openFileToWrite(std::string_view name);
    /// Its data takes up room until `defrag`. False when there is no such file.
    bool removeFile(std::string_view name);
    /// False when there is no such file, or the data is larger than its room.
    bool writeFileUserData(std::string_view name, std::string_view data);

    /// There is something to flush.
    bool dirty() const { return dirty_; }
    bool flush();
    /// Flushes into a copy without gaps, which then takes the package's place.
    bool defrag();

private:
    friend class WriteFile;

    struct File {
        Entry entry;
        std::string name;
        std::string userData;
    };

    PackageWriter() = default;

    File* find(std::string_view name);
    bool hasRoomFor(std::string_view name, size_t size) const;
    /// Appends the data as it stands. Files of the same name give way.
    bool store(File file, std::string_view data);
    bool writeCompressFile(File file, std::string_view content);
    void remove(uint64_t nameHash);
    bool append(std::string_view data);
    bool writeAt(uint64_t offset, std::string_view data);

    std::string path_;
    std::fstream stream_;
    uint64_t end_ = sizeof(Header);
    Header header_;
    std::vector<File> files_;                      // removed ones are marked as deleted
    std::unordered_map<uint64_t, size_t> indexes_; // of the others, by the hash of their names
    bool dirty_ = true;
};

} // namespace qelvo::zp
