// A large table read from its bytes, beside a plain loop that finds and reads the same numbers;
// and texts looked up by key, beside a hash map.
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Support/CountAllocations.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <malloc.h>
#include <random>
#include <unordered_map>

using namespace qelvo;

namespace {

// Compares the game's table reader and text dictionary with the simplest code that does the same
// work. The table is generated once and shared by both readers, which report their sums so that
// equal numbers show equal work. The two lookups likewise ask for the same keys in the same order.
// Memory settings have to be made in main before any benchmark runs.
constexpr int rowCount = 200'000, columnCount = 24;

std::string make_table() {
    // A fixed seed, so that every run reads the same numbers.
    std::mt19937 random(1);
    std::string text;
    for (int column = 0; column < columnCount; ++column)
        text += "column" + std::to_string(column) + (column + 1 < columnCount ? '\t' : '\n');
    for (int row = 0; row < rowCount; ++row)
        for (int column = 0; column < columnCount; ++column) {
            // Column 0 holds numbers up to 999,999, column 1 up to 99, column 2 up to 999 and
            // column 3 a single digit; then the pattern repeats.
            const unsigned size[] = {1'000'000, 100, 1000, 10};
            text += std::to_string(random() % size[column % 4]) + (column + 1 < columnCount ? '\t' : '\n');
        }
    return text;
}

const std::string& table_text() {
    static const std::string text = make_table();
    return text;
}

void table(benchmark::State& state) {
    long long sum = 0;
    size_t allocated = 0;
    for (auto _ : state) {
        state.PauseTiming();
        // Reading takes the string over, so each pass needs a fresh copy. The allocations are
        // counted from after this copy.
        std::string bytes = table_text();
        allocated = allocation_count;
        state.ResumeTiming();

        TabFile file;
        file.read(std::move(bytes));
        // Starts again in each pass, so that the counter shows the sum of one table however many
        // passes there are.
        sum = 0;
        file.forEach([&](TabRow& row) {
            for (int column = 0; column < columnCount; ++column)
                sum += row.getInt(column, 0);
        });
        allocated = allocation_count - allocated;
    }
    state.counters["sum"] = sum;
    state.counters["allocations"] = allocated;
}

void table_plain_loop(benchmark::State& state) {
    const std::string& text = table_text();
    long long sum = 0;
    for (auto _ : state) {
        sum = 0;
        int number = 0;
        // Starts behind the header line and stops at the string's closing zero. Every number ends
        // with a tab or a line break, so the last one is added too.
        for (const char* p = text.data() + text.find('\n') + 1; *p; ++p)
            if (*p == '\t' || *p == '\n') {
                sum += number;
                number = 0;
            } else {
                // The digits of 907 give 9, 90 and 907. The table has no signs or empty cells to
                // deal with.
                number = number * 10 + (*p - '0');
            }
        benchmark::DoNotOptimize(sum);
    }
    state.counters["sum"] = sum;
}

/// Ten thousand keys such as REWARD_MISSION_TITLE, in random order.
std::vector<std::string> make_keys() {
    const char* words[] = {"AWARD", "PET", "MISSION", "TITLE", "ERROR", "BUTTON", "TASK", "LEVEL", "DIAMOND",
        "FIGHT", "RANK", "SHOP", "MESSAGE", "CONFIRM", "SKILL", "LEGION", "ARENA", "CARNIVAL", "VIP", "MAP",
        "REPUTATION", "TICKET"};
    std::vector<std::string> keys;
    for (const char* first : words)
        for (const char* second : words)
            for (const char* third : words)
                keys.push_back(std::string(first) + '_' + second + '_' + third);
    // 22 words give 10,648 different keys. Shuffling before the cut spreads the 648 that are
    // dropped over all the words.
    std::shuffle(keys.begin(), keys.end(), std::mt19937(1));
    keys.resize(10'000);
    return keys;
}

void string_table(benchmark::State& state) {
    std::string text = "key\ttext\n";
    const std::vector<std::string> keys = make_keys();
    for (const std::string& key : keys)
        text += key + "\tThe text of " + key + '\n';
    TabFile file;
    file.read(text);
    LanguageDictionary dictionary;
    dictionary.read(file, 0, 1);
    for (auto _ : state)
        for (const std::string& key : keys)
            benchmark::DoNotOptimize(dictionary.forKey(key.c_str()));
    state.SetItemsProcessed(state.iterations() * keys.size());
}

void string_hash_map(benchmark::State& state) {
    const std::vector<std::string> keys = make_keys();
    // The map's keys only point into the vector above, which must stay unchanged as long as the
    // map is used.
    std::unordered_map<std::string_view, std::string> texts;
    for (const std::string& key : keys)
        texts[key] = "The text of " + key;
    for (auto _ : state)
        for (const std::string& key : keys)
            benchmark::DoNotOptimize(texts.find(key.c_str())->second.c_str());
    state.SetItemsProcessed(state.iterations() * keys.size());
}

} // namespace

BENCHMARK(table)->Unit(benchmark::kMillisecond);
BENCHMARK(table_plain_loop)->Unit(benchmark::kMillisecond);
BENCHMARK(string_table)->Unit(benchmark::kMicrosecond);
BENCHMARK(string_hash_map)->Unit(benchmark::kMicrosecond);

int main(int argc, char** argv) {
    // Tables are read one after the other in memory that the last one left.
    // Without this, most of the time would go into fresh pages from the kernel.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    // The table's text has at most 96 bytes a row, about 19 MB, so a copy stays below the first
    // threshold and comes from the heap.
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
