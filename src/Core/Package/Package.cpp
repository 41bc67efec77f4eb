/*
 * Opens a package for reading, checks its header and tables once, and then serves files by name.
 * `open` runs `load`, which unscrambles the header, unpacks the entries and names and has
 * `fillSlots` build a hash table over them. Lookups by name go through `find`; contents are read
 * by a `ReadFile`. After loading the object no longer changes and reads carry their own offsets,
 * which lets threads share it.
 */
#include "Core/Package/Package.h"

#include "Foundation/Strings.h"

#include <algorithm>
#include <cstring>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

namespace qelvo::zp {

using engine::Bytes;

namespace {

/// zlib never packs tighter than this. A size that claims more is refused before memory is spent on it.
bool believable(uint64_t storedBytes, uint64_t unpackedBytes) {
    return unpackedBytes <= storedBytes * 1032;
}

} // namespace

std::unique_ptr<const Package> Package::open(const std::string& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0)
        return nullptr;
    struct stat info;
    // Size 0, for anything but a regular file, makes `load` fail: no table offset can lie within
    // it.
    const uint64_t size =
        fstat(file, &info) == 0 && S_ISREG(info.st_mode) ? static_cast<uint64_t>(info.st_size) : 0;
    // Owned before `load` runs, so that the destructor closes the descriptor on failure too.
    std::unique_ptr<Package> package(new Package(file, size));
    return package->load() ? std::move(package) : nullptr;
}

Package::~Package() {
    close(file_);
}

bool Package::load() {
    if (!readAt(0, &header_, sizeof(Header)))
        return false;
    encodeHeader(header_);
    if (header_.entryBytes == 0)
        header_.entryBytes = sizeof(Entry);

    // The offset is compared with the size first, so the subtraction can't wrap. With a size of
    // 1000, offset 900 leaves room for 100 bytes.
    const auto within = [this](uint64_t offset, uint64_t from, uint32_t bytes) {
        return offset >= from && offset <= size_ && bytes <= size_ - offset;
    };
    if (std::memcmp(header_.magic, "ZPAK", 4) != 0 || header_.headerBytes != sizeof(Header) ||
        header_.chunkBytes < minChunkBytes || header_.entryBytes < sizeof(Entry) ||
        header_.fileCount > maxFiles ||
        !within(header_.entryTableOffset, sizeof(Header), header_.entryTableStoredBytes) ||
        !within(header_.nameBlockOffset, header_.entryTableOffset + header_.entryTableStoredBytes,
            header_.nameBlockStoredBytes))
        return false;

    // Computed in 64 bits, as count times entry size can exceed 32.
    const uint64_t tableBytes = uint64_t{header_.fileCount} * header_.entryBytes;
    const Bytes table = readBlock(header_.entryTableOffset, header_.entryTableStoredBytes, tableBytes);
    if (!table)
        return false;
    entries_.resize(header_.fileCount);
    for (size_t i = 0; i < entries_.size(); ++i) {
        std::memcpy(&entries_[i], table.data() + i * header_.entryBytes, sizeof(Entry));
        // What an entry has beyond its 48 bytes is user data, gathered in entry order so that
        // `userDataOf` finds it by index.
        userData_ += table.text().substr(i * header_.entryBytes + sizeof(Entry), getFileUserDataSize());
    }

    const Bytes block =
        readBlock(header_.nameBlockOffset, header_.nameBlockStoredBytes, header_.nameBlockBytes);
    names_ = strings::split(block.text(), '\n');
    return names_.size() == entries_.size() && fillSlots();
}

bool Package::fillSlots() {
    // A power of two lets a mask pick the slot. At least three quarters stay 0, so probing comes
    // to an end: 100 files ask for 400 slots and get 512.
    slots_.resize(std::max<size_t>(256, std::bit_ceil(entries_.size() * 4)));
    for (uint32_t i = 0; i < entries_.size(); ++i) {
        if (entries_[i].entryFlags & Entry::Deleted)
            continue;
        size_t slot = entries_[i].nameHash & (slots_.size() - 1);
        // `find` compares hashes alone and couldn't tell two such files apart, so the package is
        // refused.
        for (; slots_[slot] != 0; slot = (slot + 1) & (slots_.size() - 1))
            if (entries_[slots_[slot] - 1].nameHash == entries_[i].nameHash)
                return false;
        slots_[slot] = i + 1;
    }
    return true;
}

const Entry* Package::find(std::string_view name) const {
    const uint64_t hash = stringHash(name);
    for (size_t slot = hash & (slots_.size() - 1); slots_[slot] != 0;
         slot = (slot + 1) & (slots_.size() - 1)) {
        const Entry& entry = entries_[slots_[slot] - 1];
        if (entry.nameHash == hash)
            return &entry;
    }
    return nullptr;
}

bool Package::holds(const Entry& entry) const {
    return entry.dataOffset <= size_ && entry.storedBytes <= size_ - entry.dataOffset;
}

std::string_view Package::readFileUserData(std::string_view name) const {
    const Entry* entry = find(name);
    return entry ? userDataOf(*entry) : std::string_view();
}

std::string_view Package::userDataOf(const Entry& entry) const {
    // The entry must be the element of `entries_` itself, not a copy, since its address gives the
    // index.
    const auto index = static_cast<size_t>(&entry - entries_.data());
    return std::string_view(userData_).substr(index * getFileUserDataSize(), getFileUserDataSize());
}

bool Package::readAt(uint64_t offset, void* target, uint64_t size) const {
    for (uint64_t done = 0; done < size;) {
        // With its own offset a read leaves no position behind that other threads could trip over.
        const ssize_t count =
            pread(file_, static_cast<char*>(target) + done, size - done, static_cast<off_t>(offset + done));
        // 0 is the end of the file. A short read is no failure: the loop asks for the rest.
        if (count <= 0)
            return false;
        done += static_cast<size_t>(count);
    }
    return true;
}

bool Package::unpackAt(uint64_t offset, uint32_t storedBytes, unsigned char* target, size_t size) const {
    Bytes stored(storedBytes);
    // Goes in as the room in the target and comes back as the bytes produced. A stream that ends
    // early is refused, as it would leave the rest unfilled.
    uLongf unpacked = size;
    return stored && readAt(offset, stored.data(), storedBytes) &&
           uncompress(target, &unpacked, stored.data(), storedBytes) == Z_OK && unpacked == size;
}

Bytes Package::readBlock(uint64_t offset, uint32_t storedBytes, uint64_t unpackedBytes) const {
    if (!believable(storedBytes, unpackedBytes))
        return {};
    Bytes block(unpackedBytes);
    // Equal sizes mean that the block was stored as it is, which is the rule `deflated` follows
    // when writing.
    const bool isRead =
        block && (storedBytes == unpackedBytes ? readAt(offset, block.data(), storedBytes)
                                               : unpackAt(offset, storedBytes, block.data(), block.size()));
    return isRead ? std::move(block) : Bytes();
}

std::unique_ptr<ReadFile> Package::openFile(std::string_view name) const {
    const Entry* entry = find(name);
    if (!entry || !holds(*entry))
        return nullptr;
    std::unique_ptr<ReadFile> file(new ReadFile(*this, *entry, header_.chunkBytes));
    // A plain file's size is its stored size, which `holds` has checked. Only a compressed one
    // makes a claim of its own.
    if (file->isCompressed() && !(believable(entry->storedBytes, entry->unpackedBytes) && file->findChunks()))
        return nullptr;
    return file;
}

Bytes Package::readFileDataByName(std::string_view name) const {
    const auto file = openFile(name);
    Bytes bytes = file ? Bytes(file->size()) : Bytes();
    return bytes && file->read(bytes.data(), file->size()) == file->size() ? std::move(bytes) : Bytes();
}

} // namespace qelvo::zp
