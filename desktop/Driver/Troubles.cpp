/*
 * Makes steps that trouble the game: from the phone's side through the clock, the window and the
 * host, and from the server's side through faults, updates, fights and the player's account. Both
 * readers give an empty Step when the verb or its words don't fit. What a step does waits until it
 * is run, and the lambdas hold world and window without owning them, so these have to outlive the
 * steps.
 */
#include "desktop/Driver/Troubles.h"

#include "Core/Protocols/Messages/PlayerSync.h"
#include "Core/Protocols/Post.h"
#include "Engine/Base/Clock.h"
#include "Engine/Base/MainQueue.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/Desktop/Window.h"
#include "Engine/Host/Host.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/GameServer.h"
#include "desktop/Server/Nonsense.h"
#include "desktop/Server/Updates.h"
#include "desktop/Server/World/Fights/Exhibition.h"
#include "desktop/Server/World/Tasks/Tasks.h"
#include "desktop/Server/World/Time.h"
#include "desktop/Server/World/World.h"

#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <optional>
#include <sstream>

namespace engine = qelvo::engine;
using qelvo::desktop::Account;
using qelvo::desktop::GameReply;
using qelvo::desktop::GameServer;
using qelvo::desktop::World;

namespace desktop {

namespace {

std::optional<GameServer::Fault> read_fault(const std::string& text) {
    std::istringstream words(text);
    std::string name;
    double number = 0;
    // Reads two words and no more, so paths may follow. A missing number leaves 0.
    words >> name >> number;

    // A name that begins with a number other than 0 is an error code; for the other names atoi
    // gives 0.
    if (const int code = std::atoi(name.c_str()))
        return [code](GameReply& reply) { reply.errorCode = code; };
    if (name == "status")
        return [status = static_cast<int>(number)](GameReply& reply) { reply.transport.status = status; };
    if (name == "late")
        return [late = std::chrono::milliseconds(std::lround(number * 1000))](
                   GameReply& reply) { reply.transport.late = late; };
    if (name == "silent")
        return [](GameReply& reply) { reply.transport.never = true; };
    if (name == "cut")
        return [](GameReply& reply) { reply.transport.cutAfter = 10; };
    if (name == "rubbish")
        return [](GameReply& reply) { reply.transport.body = "<html>Bad gateway</html>"; };
    if (name == "nonsense")
        return qelvo::desktop::nonsense(static_cast<int>(number));
    // Holds an empty Fault, which read_world_step accepts as understood, unlike the empty optional
    // below.
    if (name == "well")
        return GameServer::Fault();
    return {};
}

/// The files VERSION.zip of a folder, by name.
std::vector<qelvo::desktop::GameVersion> read_versions(const std::filesystem::path& folder) {
    // Sorted by name as text, whatever order the folder is read in: 1.10 comes before 1.9.
    std::map<std::string, std::string> packages;
    // With it a folder that can't be opened has no entries instead of throwing.
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing)) {
        std::ifstream file(entry.path(), std::ios::binary);
        packages[entry.path().stem()].assign(std::istreambuf_iterator(file), {});
    }
    std::vector<qelvo::desktop::GameVersion> versions;
    for (auto& [name, package] : packages)
        versions.push_back({name, {.body = std::move(package)}});
    return versions;
}

/// As any other fault, inside a frame.
void crash() {
    // The volatile makes the compiler read the pointer at each use, so it can't foresee the bad
    // write and leave it out.
    static int* volatile nowhere = reinterpret_cast<int*>(8);
    engine::MainQueue::instance().post([] { *nowhere = 1; });
}

/// The date and the game's timers move on; animations don't have to make up for it.
void skip(double seconds) {
    engine::Clock::instance().advance(seconds);
    engine::Director::instance().startAnimation();
}

void skip_to_time_of_day(int hour, int minute) {
    constexpr int day = 24 * 60 * 60;
    const std::time_t now = qelvo::desktop::now();
    std::tm local{};
    localtime_r(&now, &local);
    const int seconds = ((hour - local.tm_hour) * 60 + minute - local.tm_min) * 60 - local.tm_sec;
    // Leads to the next such time, from 1 second to a whole day ahead. At 23:50:10 the goal 0:10
    // gives -85210 above, and (-85210 + 86399) % 86400 + 1 = 1190 seconds. At the goal itself it
    // is 86400, not 0.
    skip((seconds + day - 1) % day + 1);
}

/// Changes the player's account, and waits until the game has heard of it.
Step have(World& world, const std::string& name, int amount) {
    static const std::map<std::string, int Account::*> amounts = {{"coin", &Account::coin},
        {"diamond", &Account::diamond}, {"vp", &Account::vp}, {"cp", &Account::cp},
        {"sp", &Account::skillPoints}, {"credit", &Account::credit}};
    if (!amounts.contains(name) && name != "story")
        return {};
    return {[&world, name, amount, asked = false](double seconds) mutable {
        Account* account = world.find(static_cast<long long>(qelvo::client().player.getPlayerId()));
        // The account is looked for before each frame until it is there; the change is then made
        // once, as the exchange isn't reached without an account.
        if (account && !std::exchange(asked, true)) {
            if (const auto member = amounts.find(name); member != amounts.end())
                account->*member->second = amount;
            else
                qelvo::desktop::turn_back_story(*account, amount);
            qelvo::post<qelvo::JsonObject>("/player/sync_data",
                qelvo::RequestSyncData().set_type(qelvo::RequestSyncData::newsOnly), {"Troubles"},
                [](qelvo::JsonObject&) {}, {}, {.busy = false});
        }
        return asked && seconds > 0.5;
    }};
}

void show_exhibition(int seed) {
    // Seeds 0 to 9 give maps 1 to 10, and 10 begins with 1 again.
    constexpr int maps = 10;
    const auto outcome = qelvo::desktop::compute_fight(qelvo::desktop::exhibition(seed), seed);
    qelvo::client().getFightManager()->start(
        {.script = outcome.script, .mapId = 1 + seed % maps, .info = {.title = "Exhibition"}, .souls = true},
        {"Troubles"});
}

} // namespace

Step read_phone_step(const std::string& verb, const Words& words, engine::Window* window) {
    const std::string rest = join_words(words);
    if (const auto seconds = to_number(rest); verb == "skip" && seconds)
        return Step::once([seconds] { skip(*seconds); });
    if (int hour = 0, minute = 0; verb == "clock" && std::sscanf(rest.c_str(), "%d:%d", &hour, &minute) == 2)
        return Step::once([hour, minute] { skip_to_time_of_day(hour, minute); });
    // From here on the verbs stand alone, so tomorrow with a word behind it isn't understood.
    if (!words.empty())
        return {};

    if (verb == "tomorrow")
        return Step::once([] { skip(24 * 60 * 60); });
    if (verb == "leave")
        return Step::once(engine::host::pause);
    if (verb == "return")
        return Step::once(engine::host::resume);
    if (verb == "lose" && window)
        return Step::once([window] {
            // First the new context, so that it is there when the game hears of its surface.
            window->renewContext();
            engine::host::surface_created(0, 0, {});
        });
    if (verb == "crash")
        return Step::once(crash);
    return {};
}

Step read_world_step(const std::string& verb, const Words& words, World& world) {
    const std::string rest = join_words(words);
    Words paths = words;
    // From "server late 2 /login" this keeps /login, while read_fault takes late and 2.
    std::erase_if(paths, [](const std::string& word) { return !word.starts_with('/'); });
    if (const auto fault = read_fault(rest); verb == "server" && fault)
        return Step::once([&world, fault, paths] { world.getServer().spoil(*fault, paths); });
    if (verb == "server" && rest.starts_with("deaf"))
        return Step::once([&world, paths] { world.getServer().turnDeaf(paths); });
    // The words are joined again, so a folder may have blanks in its name. It is read when the
    // step runs.
    if (verb == "offer" && !words.empty())
        return Step::once([&world, rest] { offer_updates(world.getServer(), read_versions(rest)); });
    if (const auto seed = to_number(rest); verb == "exhibition" && seed)
        return Step::once([seed] { show_exhibition(static_cast<int>(*seed)); });
    // The stoi keeps the whole part, so 2.5 becomes 2.
    if (verb == "have" && words.size() == 2 && to_number(words[1]))
        return have(world, words[0], std::stoi(words[1]));
    return {};
}

} // namespace desktop
