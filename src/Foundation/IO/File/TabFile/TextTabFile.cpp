/*
 * Cuts the bytes of a table into cells by writing zeros over the tabs and line breaks. parseHeader
 * collects the names, then parseData notes where each cell starts and which cells belong to a row;
 * getRow hands out views of these arrays. Names, map keys and rows point into the text, so it must
 * not be reallocated after parsing.
 */
#include "Foundation/IO/File/TabFile/TextTabFile.h"

#include "Foundation/Log.h"
#include "Foundation/Values.h"

#include <bit>
#include <cstring>

namespace qelvo {

namespace {

constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";

constexpr size_t blockSize = 64;

/// One bit for each byte of the block that may end a cell: those up to '\r'. Eight bytes are tested at once.
uint64_t find_controls(const char* block) {
    // The first byte has to be the lowest, or bit i would not stand for byte i of the block.
    static_assert(std::endian::native == std::endian::little);
    constexpr uint64_t ones = ~0ull / 255;
    uint64_t controls = 0;
    for (size_t i = 0; i < blockSize; i += sizeof(uint64_t)) {
        uint64_t bytes;
        std::memcpy(&bytes, block + i, sizeof bytes);
        // Adding 0x72 to the low seven bits sets the top bit from 0x0E up: 0x0D gives 0x7F, 0x0E
        // gives 0x80. No sum passes 0xFF, so nothing carries into the next byte. `| bytes` covers
        // bytes from 0x80 up, as in UTF-8 text.
        const uint64_t above =
            ((bytes & ones * 0x7F) + ones * (0x7F - '\r')) | bytes; // in the top bit of each byte
        const uint64_t found = ~above >> 7 & ones;
        // The product moves the bit of byte k from place 8k to 56 + k, so the top byte holds the
        // eight in order.
        controls |= (found * 0x0102040810204080) >> 56 << i; // gathers the eight bits
    }
    return controls;
}

/// Calls `visit` with each block and its bits from find_controls.
template<class Visit> void for_each_block(char* p, const char* end, Visit visit) {
    for (; end - p >= static_cast<ptrdiff_t>(blockSize); p += blockSize)
        visit(p, find_controls(p));

    // The remainder is copied and padded, so that find_controls can read 64 bytes without passing
    // the end. Spaces set no bits. `visit` still gets the place in the real text, where it may
    // write.
    char rest[blockSize];
    std::memset(rest, ' ', blockSize);
    std::memcpy(rest, p, end - p);
    visit(p, find_controls(rest));
}

void put_line_breaks(char* p, const char* end) {
    while ((p = static_cast<char*>(std::memchr(p, '\\', end - p)))) {
        if (p[1] == 'n')
            std::memcpy(p, "\r\n", 2);
        ++p;
    }
}

} // namespace

TextTabFile::TextTabFile(std::string bytes) : text(std::move(bytes)) {
    const bool marked = text.size() > byteOrderMark.size() && text.starts_with(byteOrderMark);
    const size_t data = parseHeader(marked ? byteOrderMark.size() : 0);
    if (data < text.size())
        parseData(text.data() + data, text.data() + text.size());
}

/// Gives the place behind the line.
size_t TextTabFile::parseHeader(size_t start) {
    for (bool more = true; more;) {
        names.push_back(text.data() + start);
        // The end of the text needs no case of its own: text[size()] reads as zero and may be
        // overwritten with zero. The result is then size() + 1, which the constructor takes as no
        // data.
        const size_t end = std::min(text.find_first_of("\t\r\n", start), text.size());
        more = text[end] == '\t';
        text[end] = '\0';
        start = end + 1;
    }
    for (unsigned i = 0; i < names.size(); ++i)
        if (!columns.emplace(names[i], i).second)
            names[i] = "";
    return start;
}

void TextTabFile::parseData(char* line, const char* end) {
    // Counted first, so that all cells get their memory at once.
    size_t most = 1;
    // An upper bound: control characters that end no cell are counted too. The initial 1 is for a
    // last cell that only the end of the text closes.
    for_each_block(line, end, [&](char*, uint64_t controls) { most += std::popcount(controls); });
    cells = std::make_unique_for_overwrite<uint32_t[]>(most);

    char* const data = line;
    char* cell = line;
    uint32_t count = 0;
    const auto endCell = [&](char* p) {
        *p = '\0';
        // rows.back() is where the current row starts, as endLine adds its end later. Cells beyond
        // the header's columns are dropped.
        if (count - rows.back() < names.size())
            cells[count++] = static_cast<uint32_t>(cell - text.data());
        else
            LOG_LINE(WARN, LogPlace("TextTabFile", __LINE__, "readRows"),
                "row %d : column size out of range %d", getRowSize(), getColumnSize());
        cell = p + 1;
    };
    const auto endLine = [&](char* p) {
        // Skips empty lines, and with them the second half of a CR LF pair.
        if (p != line) {
            endCell(p);
            rows.push_back(count);
        }
        line = cell = p + 1;
    };

    for_each_block(data, end, [&](char* block, uint64_t controls) {
        // Clearing the lowest bit each time visits the bytes in the order of the text, which the
        // cell starts rely on.
        for (; controls; controls &= controls - 1) {
            char* p = block + std::countr_zero(controls);
            if (*p == '\t')
                endCell(p);
            else if (*p == '\n' || *p == '\r')
                endLine(p);
        }
    });
    // Closes a last row without a line break; its zero falls on the string's own terminator. After
    // a final line break this is an empty line and adds nothing.
    endLine(text.data() + text.size());

    // Only now: the cuts above would take the new line breaks for ends of rows.
    put_line_breaks(data, end);
}

int TextTabFile::getColumnIndex(std::string_view name) const {
    const auto* found = find_in(columns, name);
    return found ? static_cast<int>(*found) : -1;
}

const char* TextTabFile::getColumnName(unsigned index) const {
    if (index < names.size())
        return names[index];
    LOG_LINE(WARN, LogPlace("TextTabFile"), "out of range, columnSize : %d", getColumnSize());
    return "";
}

TabRow TextTabFile::getRow(unsigned index) const {
    // `rows` begins with 0 and gains one end per row, so index + 1 exists for the last row too.
    if (index < getRowSize())
        return {*this, text.data(), cells.get() + rows[index], rows[index + 1] - rows[index]};
    LOG_LINE(WARN, LogPlace("TextTabFile"), "out of range, rowSize : %d", getRowSize());
    return NULL_TAB_ROW;
}

} // namespace qelvo
