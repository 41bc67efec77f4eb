// Loads the game with tables as large as those of a game that has grown for years, in fresh processes on one
// core, and prints the time and the memory that it takes. The splash and the formula scripts, which the Java
// side runs, don't count.

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Rendering/Renderer.h"
#include "Foundation/IO/File/PropertiesFile.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/Client.h"
#include "Logic/GameMain/GameLogic.h"
#include "Support/Files/TempDir.h"
#include "Support/Pets.h"

#include <cstdio>
#include <malloc.h>
#include <sched.h>
#include <sstream>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace qelvo;

namespace {

constexpr double limit = 0.5; // seconds
constexpr int runs = 7;

constexpr char dictionary[] = "client/settings/dictionary.txt";
constexpr char tasks[] = "common/settings/task/task.txt"; // nobody reads it yet, so it is only opened

/// Keys of the string table have no digits.
std::string letters(int number) {
    std::string text;
    for (; number > 0; number /= 26)
        text += static_cast<char>('A' + number % 26);
    return text;
}

/// The sample table, its rows repeated under ids of their own until there are so many.
void grow(const TempDir& content, const std::string& path, int rowCount, auto idOf) {
    std::istringstream sample(std::string(engine::Files::instance().read(path).text()));
    std::string header, grown;
    std::getline(sample, header);
    std::vector<std::string> rows;
    for (std::string row; std::getline(sample, row);)
        rows.push_back(row);
    grown = header + '\n';
    for (int i = 0; i < rowCount; ++i) {
        const std::string& row = rows[static_cast<size_t>(i) % rows.size()];
        const size_t end = row.find('\t');
        grown += idOf(row.substr(0, end), i / static_cast<int>(rows.size())) + row.substr(end) + '\n';
    }
    content.write(path, grown);
}

void write_tables(const TempDir& content) {
    const auto newNumber = [](const std::string& id, int round) {
        return std::to_string(std::stoi(id) + round * 100'000);
    };
    grow(content, "common/settings/npc/npc.txt", 2'000, newNumber);
    grow(content, "client/settings/represent/npc_figure.txt", 2'000, newNumber);
    grow(content, "common/settings/skill/skills.txt", 3'000, newNumber);
    grow(content, dictionary, 20'000,
        [](const std::string& key, int round) { return round == 0 ? key : key + "_" + letters(round); });

    std::string table = "id";
    for (int column = 1; column < 24; ++column)
        table += "\tcolumn" + std::to_string(column);
    for (int task = 1; task <= 5'000; ++task) {
        table += '\n' + std::to_string(task) + "\t@Str{BUTTON_OK}\tclient/images/star.png";
        for (int column = 3; column < 24; ++column)
            table += '\t' + std::to_string(task * column);
    }
    content.write(tasks, table);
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
    TabFile table;
    table.open(tasks);
    const Cost cost{seconds() - before.seconds, memory() - before.megabytes};

    const bool whole = client.npcModule.getNpcTypeById(100'101).type_id == 100'101 &&
                       client.skillModule.getActiveSkillType(100'011) &&
                       *client.dictionary.forKey("BUTTON_OK_B") && table.getRowSize() == 5'000;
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
    engine::Files::instance().setSearchPaths({BUILD_DIR "/content"});
    write_tables(content);
    engine::Files::instance().setSearchPaths({content.path(), BUILD_DIR "/content"});

    Cost best{.seconds = 1e9};
    for (int i = 0; i < runs; ++i)
        if (const Cost cost = load_elsewhere(); cost.seconds < best.seconds)
            best = cost;
    std::printf("loading: %.3f s (limit %.1f s), %.1f MB\n", best.seconds, limit, best.megabytes);
    return best.seconds < limit ? 0 : 1;
}
