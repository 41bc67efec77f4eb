/*
 * Gives content tests two ways to look: at tables, opened through the engine's search path, and at
 * names, found by a pattern in files on disk. The constructor sets the search path, so tables can
 * be opened only once a test object exists. cellsOf() and valuesOf() rest on forEachCell(), and
 * the mentions that a search finds go on to namesOf() or expectKnown().
 */
#include "Content.h"
#include "BuildPaths.h"

#include "Engine/Files/Files.h"

#include <filesystem>
#include <fstream>
#include <regex>

namespace qelvo {

// The variable is read once, at the first call. The path is made absolute because mentions()
// appends it to the source folder, and appending an absolute path replaces what stands before it.
const std::string& ContentTest::folder() {
    static const char* const other = std::getenv("TOVIK_CONTENT");
    static const std::string folder = std::filesystem::absolute(other ? other : BUILD_DIR "/content");
    return folder;
}

ContentTest::ContentTest() {
    engine::Files::instance().setSearchPaths({folder()});
}

// A table in neither folder gets the client path, which then fails to open.
static std::string path_of(const std::string& table) {
    const std::string path = "common/settings/" + table + ".txt";
    return engine::Files::instance().exists(path) ? path : "client/settings/" + table + ".txt";
}

TabFile ContentTest::open(const std::string& table) {
    TabFile file;
    // Doesn't end the test: the caller goes on with the table that couldn't be opened.
    EXPECT_TRUE(file.open(path_of(table).c_str())) << table;
    return file;
}

void ContentTest::report(const std::string& table, const TabRow& row, const std::string& fault) {
    // -1 because no line is known; the message names the row instead.
    ADD_FAILURE_AT(("content/" + path_of(table)).c_str(), -1)
        << "row " << row.getString(0, "") << ": " << fault;
}

void ContentTest::forEachCell(
    const Column& column, const std::function<void(const std::string& cell, const TabRow& row)>& visit) {
    const TabFile table = open(column.table);
    // Without this check a misspelt column would only look like empty cells.
    EXPECT_GE(table.getColumnIndex(column.name.c_str()), 0) << column.table << " has no " << column.name;
    table.forEach([&](const TabRow& row) { visit(row.getString(column.name, ""), row); });
}

std::vector<std::string> ContentTest::cellsOf(const Column& column) {
    std::vector<std::string> cells;
    forEachCell(column, [&cells](const std::string& cell, const TabRow&) { cells.push_back(cell); });
    return cells;
}

std::set<std::string> ContentTest::valuesOf(const Column& column) {
    const std::vector<std::string> cells = cellsOf(column);
    return {cells.begin(), cells.end()};
}

// The pattern is tied to the start of the line, so indented functions and variables don't count.
std::set<std::string> ContentTest::scriptFunctions() {
    std::set<std::string> names;
    for (const char* scripts : {"/client/scripts", "/common/scripts"})
        names.merge(namesOf(mentions(folder() + scripts, "", R"(^(?:function|var) (\w+))")));
    return names;
}

// The pattern needs a group, since the first one is what is kept. A folder that doesn't exist
// throws.
std::vector<Mention> ContentTest::mentions(
    const std::string& folder, const std::string& clue, const std::string& pattern) {
    static const std::set<std::filesystem::path> endings = {".txt", ".ccbi", ".js", ".h", ".cpp"};
    const std::regex expression(pattern);
    std::vector<Mention> found;
    for (const auto& entry :
        std::filesystem::recursive_directory_iterator(std::filesystem::path(SOURCE_DIR) / folder)) {
        if (!endings.contains(entry.path().extension()))
            continue;
        std::ifstream file(entry.path());
        for (std::string line; std::getline(file, line);) {
            // Cuts off a comment, or else the carriage return of a Windows line end. Without a
            // comment find() gives npos, so the other length is the smaller. Two slashes without a
            // blank after them are kept.
            line.resize(std::min(line.find("// "), line.size() - line.ends_with('\r')));
            if (line.starts_with("#include") || line.find(clue) == std::string::npos)
                continue;
            for (std::sregex_iterator match(line.begin(), line.end(), expression), end; match != end; ++match)
                found.push_back({entry.path().filename(), (*match)[1]});
        }
    }
    return found;
}

std::set<std::string> ContentTest::namesOf(const std::vector<Mention>& mentions) {
    std::set<std::string> names;
    for (const Mention& mention : mentions)
        names.insert(mention.name);
    return names;
}

void ContentTest::expectKnown(const std::vector<Mention>& mentions, const std::set<std::string>& known) {
    EXPECT_FALSE(mentions.empty());
    for (const auto& [file, name] : mentions)
        if (!known.contains(name))
            ADD_FAILURE() << file << " names " << name << ", which is missing";
}

} // namespace qelvo
