// Loads the game with tables as large as those of a game that has grown for years, in fresh processes on one
// core, and prints the time and the memory that it takes. The splash and the formula scripts, which the Java
// side runs, don't count.

#include "BuildPaths.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Rendering/Renderer.h"
#include "Foundation/IO/File/PropertiesFile.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Logic/Client.h"
#include "Logic/GameMain/GameLogic.h"
#include "Support/Files/TempDir.h"
#include "Support/Pets.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <malloc.h>
#include <map>
#include <sched.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace qelvo;

namespace {

constexpr double limit = 0.5; // seconds
constexpr int runs = 7;

constexpr char dictionary[] = "client/settings/dictionary.txt";

/// How many rows a table has grown to, where that isn't `otherRows`.
const std::map<std::string, int> grown_rows = {{"dictionary", 20'000}, {"npc", 2'000}, {"npc_figure", 2'000},
    {"skills", 3'000}, {"active_skill_represents", 3'000}, {"animations", 10'000}, {"effects", 3'000},
    {"image_path", 3'000}, {"mission", 2'000}, {"phase", 5'000}, {"team", 5'000}, {"star", 6'000},
    {"reward", 3'000}, {"task", 5'000}, {"task_reward", 5'000}, {"accept_condition", 5'000},
    {"accomplish_condition", 5'000}, {"dialog", 10'000}, {"trigger_out", 2'000}, {"incident", 1'000},
    {"incident_step", 3'000}, {"designation", 500}, {"designation_condition", 1'000}};
constexpr int otherRows = 200;

/// Keys of the string table have no digits.
std::string letters(int number) {
    std::string text;
    for (; number > 0; number /= 26)
        text += static_cast<char>('A' + number % 26);
    return text;
}

/// The id of a row's copy.
std::string id_in_round(const std::string& id, int round) {
    if (round == 0 || id.empty())
        return id;
    const bool isNumber = id.find_first_not_of("0123456789") == id.npos;
    return isNumber ? std::to_string(std::stoll(id) + round * 100'000) : id + "_" + letters(round);
}

/// The sample table, its rows repeated under ids of their own until there are so many.
std::string grown(std::istream& sample, int rowCount) {
    std::string table;
    std::getline(sample, table);
    table += '\n';
    std::vector<std::string> rows;
    for (std::string row; std::getline(sample, row);)
        rows.push_back(row);
    const int sampleCount = static_cast<int>(rows.size());
    for (int i = 0; sampleCount > 0 && i < std::max(rowCount, sampleCount); ++i) {
        const std::string& row = rows[static_cast<size_t>(i % sampleCount)];
        const size_t end = std::min(row.find('\t'), row.size());
        table += id_in_round(row.substr(0, end), i / sampleCount) + row.substr(end) + '\n';
    }
    return table;
}

/// Every table of the sample game.
void write_tables(const TempDir& content) {
    const std::filesystem::path samples = BUILD_DIR "/content";
    for (const auto& file : std::filesystem::recursive_directory_iterator(samples)) {
        if (file.path().extension() != ".txt")
            continue;
        const auto rows = grown_rows.find(file.path().stem());
        std::ifstream sample(file.path());
        content.write(file.path().lexically_relative(samples).string(),
            grown(sample, rows == grown_rows.end() ? otherRows : rows->second));
    }
}

struct Cost {
    double seconds = 0;
    double megabytes = 0;
};

Cost load() {
    engine::Director::instance().renderer().setGLEnabled(false);
    engine::Director::instance().setFrameSize({1136, 640});
    engine::Director::instance().setDesignResolution({1136, 640}, engine::Director::Fit::showAll);
    add_up_formulas();
    Client& client = Client::getSingleton();

    const auto seconds = [] {
        rusage usage;
        getrusage(RUSAGE_SELF, &usage);
        const auto in = [](const timeval& time) {
            return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_usec) / 1e6;
        };
        return in(usage.ru_utime) + in(usage.ru_stime);
    };
    const auto memory = [] {
        const auto info = mallinfo2();
        return static_cast<double>(info.uordblks + info.hblkhd) / (1 << 20);
    };
    const Cost before{seconds(), memory()};
    client.dictionary.open(dictionary, 0, 2);
    PropertiesFile settings;
    settings.open("client/properties/settings.properties");
    initGameLogics();
    initScenes();
    initOthers(settings);
    const Cost cost{seconds() - before.seconds, memory() - before.megabytes};

    const bool whole = client.npcModule.getNpcTypeById(100'101).type_id == 100'101 &&
                       client.skillModule.getActiveSkillType(100'011) &&
                       *client.dictionary.forKey("BUTTON_OK_B");
    return whole ? cost : Cost{.seconds = 1e9};
}

/// In a process of its own, since a process loads the game once.
Cost load_elsewhere() {
    int ends[2];
    if (pipe(ends) != 0)
        return {};
    if (fork() == 0) {
        std::freopen("/dev/null", "w", stdout);
        const Cost cost = load();
        _exit(write(ends[1], &cost, sizeof cost) == sizeof cost ? 0 : 1);
    }
    close(ends[1]);
    Cost cost;
    const bool read = ::read(ends[0], &cost, sizeof cost) == sizeof cost;
    close(ends[0]);
    wait(nullptr);
    return read ? cost : Cost{.seconds = 1e9};
}

} // namespace

int main() {
    cpu_set_t oneCore;
    CPU_ZERO(&oneCore);
    CPU_SET(sched_getcpu(), &oneCore);
    sched_setaffinity(0, sizeof oneCore, &oneCore);

    TempDir content;
    write_tables(content);
    engine::Files::instance().setSearchPaths({content.path(), BUILD_DIR "/content"});

    Cost best{.seconds = 1e9};
    for (int i = 0; i < runs; ++i)
        if (const Cost cost = load_elsewhere(); cost.seconds < best.seconds)
            best = cost;
    std::printf("loading: %.3f s (limit %.1f s), %.1f MB\n", best.seconds, limit, best.megabytes);
    return best.seconds < limit ? 0 : 1;
}
