/*
 * Builds and edits a package by appending. New contents go to `end_` through `store`, while
 * entries, names and user data are kept in memory until `flush` writes fresh tables behind them
 * and then the header that points there. Replaced and removed files are only marked, so their
 * bytes and older tables stay as gaps until `defrag` copies the live files into a new package. A
 * `WriteFile` goes round all this and overwrites a file's bytes directly through the writer's
 * stream.
 */
#include "Core/Package/PackageWriter.h"

#include "Core/Package/Package.h"
#include "Foundation/Values.h"

#include <algorithm>
#include <climits>
#include <cstdio>
#include <zlib.h>

namespace qelvo::zp {

namespace {

// Without `trunc` these modes open only a file that exists, and keep its contents.
constexpr std::ios::openmode readAndWrite = std::ios::binary | std::ios::in | std::ios::out;

// The entry's own chunk size stays 0, so readers use the header's, the one that
// `writeCompressFile` cuts by.
Entry entry_of(std::string_view name, size_t size) {
    return {.nameHash = stringHash(name), .unpackedBytes = static_cast<uint32_t>(size)};
}

template<class T> std::string_view bytes(const T* values, size_t count) {
    return {reinterpret_cast<const char*>(values), count * sizeof(T)};
}

/// A zlib stream of the data, or the data as it is when that is no smaller.
std::string deflated(std::string_view data) {
    std::string packed(compressBound(data.size()), '\0');
    uLongf size = packed.size();
    const auto* source = reinterpret_cast<const Bytef*>(data.data());
    // Equal size counts as no gain too: readers take equal sizes as a sign of plain data.
    if (compress(reinterpret_cast<Bytef*>(packed.data()), &size, source, data.size()) != Z_OK ||
        size >= data.size())
        return std::string(data);
    packed.resize(size);
    return packed;
}

} // namespace

uint32_t WriteFile::write(std::string_view data) {
    // Clipped to the file's end, since other data may follow right behind it.
    data = data.substr(0, size_ - position_);
    if (!package_.writeAt(offset_ + position_, data) || !package_.stream_.flush())
        return 0;
    position_ += static_cast<uint32_t>(data.size());
    return static_cast<uint32_t>(data.size());
}

PackageWriter::PackageWriter(const std::string& path, uint32_t chunkBytes, uint32_t userDataBytes)
    : path_(path), stream_(path, readAndWrite | std::ios::trunc) {
    // The same lower bound that `Package::load` demands.
    header_.chunkBytes = std::max(chunkBytes, minChunkBytes);
    header_.entryBytes += userDataBytes;
}

std::unique_ptr<PackageWriter> PackageWriter::open(const std::string& path) {
    const auto package = Package::open(path);
    if (!package || !std::ranges::equal(package->header_.formatVersion, Header().formatVersion))
        return nullptr;

    std::unique_ptr<PackageWriter> writer(new PackageWriter);
    writer->path_ = path;
    writer->stream_.open(path, readAndWrite);
    // New data begins behind everything there, the current tables included, so these stay readable
    // until the header changes.
    writer->end_ = package->size_;
    writer->header_ = package->header_;
    writer->dirty_ = false;
    for (size_t i = 0; i < package->getFileCount(); ++i) {
        const Entry& entry = package->entries_[i];
        if (entry.entryFlags & Entry::Deleted)
            continue;
        // An entry that reaches past the end would come to cover data appended later.
        if (!package->holds(entry))
            return nullptr;
        writer->indexes_[entry.nameHash] = writer->files_.size();
        writer->files_.push_back({entry, package->names_[i], std::string(package->userDataOf(entry))});
    }
    return writer->stream_ ? std::move(writer) : nullptr;
}

// Files

bool PackageWriter::addFile(std::string_view name, std::string_view content) {
    return hasRoomFor(name, content.size()) &&
           writeCompressFile({entry_of(name, content.size()), std::string(name), {}}, content);
}

std::unique_ptr<WriteFile> PackageWriter::createFile(std::string_view name, uint32_t size) {
    // `store` leaves the compressed flag unset, without which `openFileToWrite` would refuse the
    // file.
    const bool made = hasRoomFor(name, size) &&
                      store({entry_of(name, size), std::string(name), {}}, std::string(size, '\0'));
    return made ? openFileToWrite(name) : nullptr;
}

std::unique_ptr<WriteFile> PackageWriter::openFileToWrite(std::string_view name) {
    const File* file = find(name);
    if (!file || file->entry.entryFlags & Entry::Compressed)
        return nullptr;
    return std::unique_ptr<WriteFile>(new WriteFile(*this, file->entry));
}

bool PackageWriter::removeFile(std::string_view name) {
    if (!hasFile(name))
        return false;
    remove(stringHash(name));
    return true;
}

bool PackageWriter::writeFileUserData(std::string_view name, std::string_view data) {
    File* file = find(name);
    if (!file || data.size() > header_.entryBytes - sizeof(Entry))
        return false;
    // Only kept in memory here; `flush` writes it and fills up the rest of its room with zeros.
    file->userData = data;
    dirty_ = true;
    return true;
}

PackageWriter::File* PackageWriter::find(std::string_view name) {
    const auto* found = find_in(indexes_, stringHash(name));
    return found ? &files_[*found] : nullptr;
}

bool PackageWriter::hasRoomFor(std::string_view name, size_t size) const {
    // `flush` separates names by line breaks, so one inside a name would shift all that follow. A
    // full package still takes a replacement.
    return !name.empty() && name.size() <= maxNameLength && name.find('\n') == name.npos && size <= INT_MAX &&
           (indexes_.size() < maxFiles || hasFile(name));
}

bool PackageWriter::writeCompressFile(File file, std::string_view content) {
    // Rounded up: 600000 bytes in chunks of 262144 make 3, the last of 75712. Their table takes 12
    // bytes, so the first chunk begins at 12.
    const size_t count = (content.size() + header_.chunkBytes - 1) / header_.chunkBytes;
    // One chunk has no table before it. If it doesn't shrink, it is stored as a plain file without
    // the flag.
    if (count <= 1) {
        const std::string data = deflated(content);
        if (data.size() < content.size())
            file.entry.entryFlags = Entry::Compressed;
        return store(std::move(file), data);
    }

    std::vector<uint32_t> begins;
    std::string data(count * sizeof(uint32_t), '\0');
    for (; !content.empty(); content.remove_prefix(std::min<size_t>(header_.chunkBytes, content.size()))) {
        // Counted from the start of the file's own data, so `defrag` can move the file without
        // changing its table.
        begins.push_back(static_cast<uint32_t>(data.size()));
        data += deflated(content.substr(0, header_.chunkBytes));
    }
    std::ranges::copy(bytes(begins.data(), count), data.begin());
    // Set even if no chunk shrank, because the table is there and has to be read.
    file.entry.entryFlags = Entry::Compressed;
    return store(std::move(file), data);
}

bool PackageWriter::store(File file, std::string_view data) {
    file.entry.dataOffset = end_;
    file.entry.storedBytes = file.entry.availableSize = static_cast<uint32_t>(data.size());
    // Appended before the old file is given up, so a failed write leaves that one in place.
    if (!append(data))
        return false;
    remove(file.entry.nameHash);
    indexes_[file.entry.nameHash] = files_.size();
    files_.push_back(std::move(file));
    dirty_ = true;
    return true;
}

void PackageWriter::remove(uint64_t nameHash) {
    if (const auto removed = indexes_.extract(nameHash)) {
        // Marked and not erased, because `indexes_` holds positions in `files_`.
        files_[removed.mapped()].entry.entryFlags |= Entry::Deleted;
        dirty_ = true;
    }
}

// The package as a whole

bool PackageWriter::flush() {
    if (!dirty_)
        return true;

    std::string entries, names;
    // One loop fills both tables, as `Package::load` pairs entries and names by their order.
    for (const File& file : files_) {
        if (file.entry.entryFlags & Entry::Deleted)
            continue;
        std::string record = std::string(bytes(&file.entry, 1)) + file.userData;
        record.resize(header_.entryBytes);
        entries += record;
        names += file.name + '\n';
    }
    const std::string entryTable = deflated(entries), nameBlock = deflated(names);
    header_.fileCount = static_cast<uint32_t>(indexes_.size());
    header_.entryTableOffset = end_;
    header_.entryTableStoredBytes = static_cast<uint32_t>(entryTable.size());
    header_.nameBlockOffset = end_ + entryTable.size();
    header_.nameBlockStoredBytes = static_cast<uint32_t>(nameBlock.size());
    header_.nameBlockBytes = static_cast<uint32_t>(names.size());

    // A copy is scrambled, since `header_` is still needed in readable form.
    Header scrambled = header_;
    encodeHeader(scrambled);
    // The header is written only after both tables. On failure the package stays dirty, so `flush`
    // can be called again.
    dirty_ =
        !(append(entryTable) && append(nameBlock) && writeAt(0, bytes(&scrambled, 1)) && stream_.flush());
    return !dirty_;
}

bool PackageWriter::defrag() {
    // The chunk size must be the same: entries that name none of their own rely on the header's.
    PackageWriter copy(path_ + ".new", header_.chunkBytes, header_.entryBytes - sizeof(Entry));
    const auto carryOver = [&](const File& file) {
        if (file.entry.entryFlags & Entry::Deleted)
            return true;
        std::string data(file.entry.storedBytes, '\0');
        stream_.seekg(static_cast<std::streamoff>(file.entry.dataOffset));
        // Data is carried over as stored, without unpacking. `store` gives the copied entry its
        // new offset and keeps its flags and user data.
        return stream_.read(data.data(), std::ssize(data)) && copy.store(file, data);
    };
    if (!std::ranges::all_of(files_, carryOver) || !copy.flush() ||
        std::rename(copy.path_.c_str(), path_.c_str()) != 0) {
        std::remove(copy.path_.c_str());
        return false;
    }
    // The copy's stream is already open on the renamed file, so only its path needs changing
    // before it takes over.
    copy.path_ = path_;
    *this = std::move(copy);
    return true;
}

bool PackageWriter::append(std::string_view data) {
    if (!writeAt(end_, data))
        return false;
    // Moved only after a successful write, so a failed one is written over by the next.
    end_ += data.size();
    return true;
}

bool PackageWriter::writeAt(uint64_t offset, std::string_view data) {
    // An `fstream` has one position for reading and writing, which `defrag` and `flush` move
    // about, so each write seeks first.
    return stream_.seekp(static_cast<std::streamoff>(offset)) && stream_.write(data.data(), std::ssize(data));
}

} // namespace qelvo::zp
