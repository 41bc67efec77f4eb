#pragma once

#include "Core/Package/Format.h"
#include "Engine/Files/Bytes.h"

#include <map>
#include <vector>

namespace qelvo::zp {

class Package;

/// One file of a package, read from any position. The package must outlive it; one thread at a time.
class ReadFile {
public:
    uint32_t size() const { return size_; }
    uint32_t availableSize() const { return entry_.availableSize; }
    uint32_t flag() const { return entry_.entryFlags; }

    /// At most to the end.
    void seek(uint32_t position) { position_ = std::min(position, size_); }
    uint32_t tell() const { return position_; }
    /// How many bytes it has read: fewer at the end, 0 when the data is damaged.
    uint32_t read(unsigned char* buffer, uint32_t count);

private:
    friend class Package;
    ReadFile(const Package& package, const Entry& entry, uint32_t chunkBytes);

    bool isCompressed() const { return (entry_.entryFlags & Entry::Compressed) && entry_.storedBytes > 0; }
    /// False when the table of chunks breaks the rules.
    bool findChunks();
    bool readChunks(unsigned char* buffer, uint32_t count);
    bool unpackChunk(size_t index, unsigned char* target, size_t length) const;

    const Package& package_;
    const Entry& entry_;
    uint32_t chunkBytes_, size_, position_ = 0;
    std::vector<uint32_t> begins_;           // of each chunk, and the end of the last
    std::map<size_t, engine::Bytes> chunks_; // those that were read in part
};

} // namespace qelvo::zp
