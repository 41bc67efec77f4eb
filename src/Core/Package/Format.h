#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <string_view>

/// The package file: a header, the files' data, a table of entries and a block with their names.
/// All numbers are little-endian, as on every device we run on.
namespace qelvo::zp {

static_assert(std::endian::native == std::endian::little);

struct Header {
    char magic[4] = {'Z', 'P', 'A', 'K'};
    char formatVersion[4] = {'0', '3', '0', '0'};
    uint32_t headerBytes = 128;
    uint32_t fileCount = 0;
    uint64_t entryTableOffset = 128;
    uint64_t nameBlockOffset = 128;
    uint32_t entryTableStoredBytes = 0;
    uint32_t nameBlockStoredBytes = 0;
    uint32_t nameBlockBytes = 0;
    uint32_t chunkBytes = 0;
    uint32_t packageFlags = 0;
    uint32_t entryBytes = 48; // more than an Entry when files carry data of their user
    unsigned char reserved[72] = {};
};
static_assert(sizeof(Header) == 128);

struct Entry {
    uint64_t dataOffset = 0;
    uint64_t nameHash = 0;
    uint32_t storedBytes = 0;
    uint32_t unpackedBytes = 0;
    uint32_t entryFlags = 0;
    uint32_t entryChunkBytes = 0; // 0: the header's
    uint64_t contentHash = 0;     // not checked
    uint32_t availableSize = 0;
    uint32_t reserved = 0;

    enum Flag : uint32_t { Deleted = 1, Compressed = 2 };
};
static_assert(sizeof(Entry) == 48);

constexpr size_t maxFiles = 262'144;
constexpr size_t maxNameLength = 1023;
constexpr uint32_t minChunkBytes = 4096;

/// Scrambles the header, or brings it back.
void encodeHeader(Header& header);

/// Names match without regard to ASCII case and to the kind of slash.
uint64_t stringHash(std::string_view name);

} // namespace qelvo::zp
