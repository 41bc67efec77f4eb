#include "Core/Package/PackageWriter.h"

#include <algorithm>
#include <climits>
#include <zlib.h>

namespace qelvo::zp {

namespace {

template<class T> std::string_view bytes(const T* values, size_t count) {
    return {reinterpret_cast<const char*>(values), count * sizeof(T)};
}

/// A zlib stream of the data, or the data as it is when that is no smaller.
std::string deflated(std::string_view data) {
    std::string packed(compressBound(data.size()), '\0');
    uLongf size = packed.size();
    const auto* source = reinterpret_cast<const Bytef*>(data.data());
    if (compress(reinterpret_cast<Bytef*>(packed.data()), &size, source, data.size()) != Z_OK ||
        size >= data.size())
        return std::string(data);
    packed.resize(size);
    return packed;
}

} // namespace

PackageWriter::PackageWriter(const std::string& path, uint32_t chunkBytes)
    : file_(path, std::ios::binary | std::ios::trunc) {
    header_.chunkBytes = std::max(chunkBytes, minChunkBytes);
    file_.seekp(sizeof(Header));
}

bool PackageWriter::write(std::string_view data) {
    position_ += data.size();
    return bool(file_.write(data.data(), static_cast<std::streamsize>(data.size())));
}

/// Sets the entry's flag and size with it.
std::string PackageWriter::packed(std::string_view content, Entry& entry) const {
    const size_t count = (content.size() + header_.chunkBytes - 1) / header_.chunkBytes;
    entry.unpackedBytes = static_cast<uint32_t>(content.size());
    if (count <= 1) {
        std::string data = deflated(content);
        if (data.size() < content.size())
            entry.entryFlags = Entry::Compressed;
        return data;
    }

    std::vector<uint32_t> begins;
    std::string data(count * sizeof(uint32_t), '\0');
    for (; !content.empty(); content.remove_prefix(std::min<size_t>(header_.chunkBytes, content.size()))) {
        begins.push_back(static_cast<uint32_t>(data.size()));
        data += deflated(content.substr(0, header_.chunkBytes));
    }
    const std::string_view table = bytes(begins.data(), count);
    std::copy(table.begin(), table.end(), data.begin());
    entry.entryFlags = Entry::Compressed;
    return data;
}

bool PackageWriter::add(std::string_view name, std::string_view content) {
    Entry entry;
    entry.nameHash = stringHash(name);
    if (name.empty() || name.size() > maxNameLength || name.find('\n') != name.npos ||
        content.size() > INT_MAX || entries_.size() == maxFiles || !hashes_.insert(entry.nameHash).second)
        return false;

    const std::string data = packed(content, entry);
    entry.dataOffset = position_;
    entry.storedBytes = entry.availableSize = static_cast<uint32_t>(data.size());
    entries_.push_back(entry);
    names_.append(name) += '\n';
    return write(data);
}

bool PackageWriter::finish() {
    const std::string table = deflated(bytes(entries_.data(), entries_.size())), names = deflated(names_);
    header_.fileCount = static_cast<uint32_t>(entries_.size());
    header_.entryTableOffset = position_;
    header_.entryTableStoredBytes = static_cast<uint32_t>(table.size());
    header_.nameBlockOffset = position_ + table.size();
    header_.nameBlockStoredBytes = static_cast<uint32_t>(names.size());
    header_.nameBlockBytes = static_cast<uint32_t>(names_.size());
    write(table);
    write(names);

    // Last, so that a package broken off half way has no header.
    Header scrambled = header_;
    encodeHeader(scrambled);
    file_.seekp(0);
    write(bytes(&scrambled, 1));
    file_.close();
    return bool(file_);
}

} // namespace qelvo::zp
