/*
 * Reads one file of a package as a stream of bytes, whether it is stored plain or in chunks packed
 * one by one. `Package::openFile` calls `findChunks` for compressed files before handing them out,
 * and `readChunks` relies on the `begins_` it fills. Whole chunks are unpacked straight into the
 * caller's buffer; those read in part are kept.
 */
#include "Core/Package/ReadFile.h"

#include "Core/Package/Package.h"

#include <algorithm>
#include <cstring>

namespace qelvo::zp {

ReadFile::ReadFile(const Package& package, const Entry& entry, uint32_t chunkBytes)
    : package_(package), entry_(entry),
      chunkBytes_(entry.entryChunkBytes ? entry.entryChunkBytes : chunkBytes),
      size_(isCompressed() ? entry.unpackedBytes : entry.storedBytes) {}

bool ReadFile::findChunks() {
    const uint64_t count = (uint64_t{size_} + chunkBytes_ - 1) / chunkBytes_;
    if (count <= 1) {
        begins_ = {0, entry_.storedBytes};
        return true;
    }

    // A table of where each chunk begins stands before the chunks.
    const uint64_t tableBytes = count * sizeof(uint32_t);
    // Checked before memory is taken for the table.
    if (tableBytes > entry_.storedBytes || tableBytes > entry_.availableSize)
        return false;
    // The last element stays the stored size, the end of the last chunk. As the values must rise
    // strictly up to it, each chunk has at least one byte and lies within the file.
    begins_.assign(count + 1, entry_.storedBytes);
    return package_.readAt(entry_.dataOffset, begins_.data(), tableBytes) && begins_[0] == tableBytes &&
           std::adjacent_find(begins_.begin(), begins_.end(), std::greater_equal()) == begins_.end();
}

uint32_t ReadFile::read(unsigned char* buffer, uint32_t count) {
    count = std::min(count, size_ - position_);
    // A failure leaves the position alone, though the buffer may be partly filled.
    if (!(isCompressed() ? readChunks(buffer, count)
                         : package_.readAt(entry_.dataOffset + position_, buffer, count)))
        return 0;
    position_ += count;
    return count;
}

bool ReadFile::readChunks(unsigned char* buffer, uint32_t count) {
    for (size_t done = 0; done < count;) {
        // With chunks of 4096, reading 10000 bytes at 5000 of a 20000 byte file takes 3192 from
        // chunk 1, all of chunk 2 and 2712 from chunk 3.
        const size_t index = (position_ + done) / chunkBytes_, skipped = (position_ + done) % chunkBytes_;
        const size_t length = std::min<size_t>(chunkBytes_, size_ - index * chunkBytes_);
        const size_t taken = std::min(length - skipped, count - done);
        if (taken == length) {
            if (!unpackChunk(index, buffer + done, length))
                return false;
        } else {
            // Kept so that many small reads unpack a chunk once; it goes with the `ReadFile`.
            if (!chunks_.contains(index)) {
                engine::Bytes chunk(length);
                if (!chunk || !unpackChunk(index, chunk.data(), length))
                    return false;
                chunks_[index] = std::move(chunk);
            }
            std::memcpy(buffer + done, chunks_[index].data() + skipped, taken);
        }
        done += taken;
    }
    return true;
}

bool ReadFile::unpackChunk(size_t index, unsigned char* target, size_t length) const {
    const uint64_t offset = entry_.dataOffset + begins_[index];
    const uint32_t stored = begins_[index + 1] - begins_[index];
    // Of several chunks, one that didn't shrink is stored as it is.
    if (stored == length && begins_.size() > 2)
        return package_.readAt(offset, target, length);
    // A lone chunk comes here even at equal sizes, as the writer flags it only when it shrank.
    return package_.unpackAt(offset, stored, target, length);
}

} // namespace qelvo::zp
