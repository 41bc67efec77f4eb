#include "desktop/Driver/Troubles.h"

#include "Engine/Base/MainQueue.h"
#include "Engine/Host/Desktop/Window.h"
#include "Engine/Host/Host.h"
#include "desktop/Server/GameServer.h"
#include "desktop/Server/Updates.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <optional>
#include <sstream>

namespace engine = qelvo::engine;
using qelvo::desktop::GameReply;
using qelvo::desktop::GameServer;

namespace desktop {

namespace {

std::optional<GameServer::Fault> read_fault(const std::string& text) {
    std::istringstream words(text);
    std::string name;
    int number = 0;
    words >> name >> number;

    if (const int code = std::atoi(name.c_str()))
        return [code](GameReply& reply) { reply.errorCode = code; };
    if (name == "status")
        return [number](GameReply& reply) { reply.transport.status = number; };
    if (name == "late")
        return [number](GameReply& reply) { reply.transport.late = std::chrono::seconds(number); };
    if (name == "silent")
        return [](GameReply& reply) { reply.transport.never = true; };
    if (name == "cut")
        return [](GameReply& reply) { reply.transport.cutAfter = 10; };
    if (name == "rubbish")
        return [](GameReply& reply) { reply.transport.body = "<html>Bad gateway</html>"; };
    if (name == "well")
        return GameServer::Fault();
    return {};
}

/// The files VERSION.zip of a folder, by name.
std::vector<qelvo::desktop::GameVersion> read_versions(const std::filesystem::path& folder) {
    std::map<std::string, std::string> packages;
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
    static int* volatile nowhere = reinterpret_cast<int*>(8);
    engine::MainQueue::instance().post([] { *nowhere = 1; });
}

} // namespace

std::function<bool()> read_trouble(
    const std::string& verb, const std::string& rest, engine::Window& window, GameServer& server) {
    const auto once = [](std::function<void()> trouble) {
        return [trouble = std::move(trouble)] {
            trouble();
            return true;
        };
    };
    if (verb == "server")
        if (const auto fault = read_fault(rest))
            return once([&server, fault = *fault] { server.spoil(fault); });
    if (verb == "offer" && !rest.empty())
        return once([&server, rest] { offer_updates(server, read_versions(rest)); });
    if (!rest.empty())
        return nullptr;
    if (verb == "leave")
        return once(engine::host::pause);
    if (verb == "return")
        return once(engine::host::resume);
    if (verb == "lose")
        return once([&window] {
            window.renewContext();
            engine::host::surface_created(0, 0, {});
        });
    if (verb == "crash")
        return once(crash);
    return nullptr;
}

} // namespace desktop
