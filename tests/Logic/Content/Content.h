#pragma once

#include "Foundation/IO/File/TabFile/TabFile.h"

#include <functional>
#include <gtest/gtest.h>
#include <set>
#include <string>
#include <vector>

namespace qelvo {

/// A column of a table. The table is named by what follows `settings/`, without its ending: "npc/npc".
struct Column {
    std::string table, name;
};

/// What a pattern found, and in which file.
struct Mention {
    std::string file, name;
};

/// Reads the built content, and the sources that name things in it.
class ContentTest : public testing::Test {
protected:
    ContentTest();

    /// The content to check: that of the build, or the folder in TOVIK_CONTENT.
    static const std::string& folder();

    static TabFile open(const std::string& table);
    /// Fails, and tells an author the file, the row by its first cell, and what is wrong with it.
    static void report(const std::string& table, const TabRow& row, const std::string& fault);
    static void forEachCell(
        const Column& column, const std::function<void(const std::string& cell, const TabRow& row)>& visit);
    static std::vector<std::string> cellsOf(const Column& column);
    static std::set<std::string> valuesOf(const Column& column);
    /// The functions that the formula scripts define.
    static std::set<std::string> scriptFunctions();

    /// The first group of each match in the tables, layouts, scripts or code below a folder, which may be
    /// relative to the project's.
    /// Only lines that hold `clue` are searched, which is much quicker.
    static std::vector<Mention> mentions(
        const std::string& folder, const std::string& clue, const std::string& pattern);
    static std::set<std::string> namesOf(const std::vector<Mention>& mentions);
    /// Also fails without any mention: the pattern no longer fits the code then.
    static void expectKnown(const std::vector<Mention>& mentions, const std::set<std::string>& known);
};

} // namespace qelvo
