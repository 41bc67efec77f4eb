#pragma once

#include "Foundation/IO/File/TabFile/TabRow.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace qelvo {

/// A tab-separated table in memory: the bytes of its file, cut into zero-terminated cells where they lie.
/// The first line names the columns; empty lines don't count. `\n` in a cell stands for a line break.
class TextTabFile {
public:
    /// At most 4 GB.
    explicit TextTabFile(std::string bytes);
    TextTabFile(const TextTabFile&) = delete;

    unsigned getColumnSize() const { return static_cast<unsigned>(names.size()); }
    unsigned getRowSize() const { return static_cast<unsigned>(rows.size()) - 1; }
    /// -1 when there is none. Of two columns with one name the first has it.
    int getColumnIndex(std::string_view name) const;
    /// Empty when an earlier column has the name.
    const char* getColumnName(unsigned index) const;
    TabRow getRow(unsigned index) const;

private:
    size_t parseHeader(size_t start);
    void parseData(char* line, const char* end);

    std::string text;
    std::vector<const char*> names;
    std::unordered_map<std::string_view, unsigned> columns;
    std::unique_ptr<uint32_t[]> cells; // where each cell starts in the text, row after row
    std::vector<uint32_t> rows = {0};  // where each row starts in `cells`, and where the last one ends
};

} // namespace qelvo
