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

/// Unpacks one zlib stream that must fill the target exactly.
bool unpack(const unsigned char* stored, size_t storedBytes, unsigned char* target, size_t targetBytes) {
    uLongf size = targetBytes;
    return uncompress(target, &size, stored, storedBytes) == Z_OK && size == targetBytes;
}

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
    const uint64_t size =
        fstat(file, &info) == 0 && S_ISREG(info.st_mode) ? static_cast<uint64_t>(info.st_size) : 0;
    std::unique_ptr<Package> package(new Package(file, size));
    return package->load() ? std::move(package) : nullptr;
}

Package::~Package() {
    close(file_);
}

bool Package::load() {
    const Bytes start = readAt(0, sizeof(Header));
    if (!start)
        return false;
    std::memcpy(&header_, start.data(), sizeof(Header));
    encodeHeader(header_);
    if (header_.entryBytes == 0)
        header_.entryBytes = sizeof(Entry);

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

    const uint64_t tableBytes = uint64_t{header_.fileCount} * header_.entryBytes;
    const Bytes table = readBlock(header_.entryTableOffset, header_.entryTableStoredBytes, tableBytes);
    if (!table)
        return false;
    entries_.resize(header_.fileCount);
    for (size_t i = 0; i < entries_.size(); ++i)
        std::memcpy(&entries_[i], table.data() + i * header_.entryBytes, sizeof(Entry));
    return fillSlots();
}

bool Package::fillSlots() {
    slots_.resize(std::max<size_t>(256, std::bit_ceil(entries_.size() * 4)));
    for (uint32_t i = 0; i < entries_.size(); ++i) {
        if (entries_[i].entryFlags & Entry::Deleted)
            continue;
        size_t slot = entries_[i].nameHash & (slots_.size() - 1);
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

Bytes Package::readAt(uint64_t offset, uint64_t size) const {
    if (offset > size_ || size > size_ - offset)
        return {};
    Bytes bytes(size);
    size_t done = 0;
    while (done < bytes.size()) {
        // With its own offset a read leaves no position behind that other threads could trip over.
        const ssize_t count =
            pread(file_, bytes.data() + done, size - done, static_cast<off_t>(offset + done));
        if (count <= 0)
            return {};
        done += static_cast<size_t>(count);
    }
    return bytes;
}

Bytes Package::readBlock(uint64_t offset, uint32_t storedBytes, uint64_t unpackedBytes) const {
    Bytes stored = readAt(offset, storedBytes);
    if (!stored || storedBytes == unpackedBytes)
        return stored;
    if (!believable(storedBytes, unpackedBytes))
        return {};
    Bytes block(unpackedBytes);
    return block && unpack(stored.data(), stored.size(), block.data(), block.size()) ? std::move(block)
                                                                                     : Bytes();
}

Bytes Package::read(std::string_view name) const {
    const Entry* entry = find(name);
    if (!entry)
        return {};
    Bytes stored = readAt(entry->dataOffset, entry->storedBytes);
    if (!stored || stored.empty() || !(entry->entryFlags & Entry::Compressed))
        return stored;
    return unpackChunks(stored, *entry);
}

Bytes Package::unpackChunks(const Bytes& stored, const Entry& entry) const {
    const uint64_t chunkBytes = entry.entryChunkBytes ? entry.entryChunkBytes : header_.chunkBytes;
    const uint64_t count = (entry.unpackedBytes + chunkBytes - 1) / chunkBytes;
    if (!believable(stored.size(), entry.unpackedBytes))
        return {};
    Bytes file(entry.unpackedBytes);
    if (!file)
        return {};
    if (count <= 1)
        return unpack(stored.data(), stored.size(), file.data(), file.size()) ? std::move(file) : Bytes();

    // A table of where each chunk begins stands before the chunks.
    const uint64_t tableBytes = count * sizeof(uint32_t);
    if (tableBytes > stored.size() || tableBytes > entry.availableSize)
        return {};
    std::vector<uint32_t> begins(count);
    std::memcpy(begins.data(), stored.data(), tableBytes);
    begins.push_back(entry.storedBytes);
    if (begins[0] != tableBytes)
        return {};
    for (size_t i = 0; i < count; ++i) {
        if (begins[i] >= begins[i + 1] || begins[i + 1] > stored.size())
            return {};
        const size_t storedChunk = begins[i + 1] - begins[i];
        const size_t chunk = std::min(chunkBytes, entry.unpackedBytes - i * chunkBytes);
        const unsigned char* from = stored.data() + begins[i];
        unsigned char* to = file.data() + i * chunkBytes;
        if (storedChunk == chunk)
            std::memcpy(to, from, chunk);
        else if (!unpack(from, storedChunk, to, chunk))
            return {};
    }
    return file;
}

std::vector<std::string> Package::names() const {
    const Bytes block =
        readBlock(header_.nameBlockOffset, header_.nameBlockStoredBytes, header_.nameBlockBytes);
    std::vector<std::string> names = strings::split(block.text(), '\n');
    return names.size() == entries_.size() ? names : std::vector<std::string>();
}

} // namespace qelvo::zp
