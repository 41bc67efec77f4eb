/*
 * Answers a client's questions about updates and serves the packages. Both questions go through
 * one search for the client's version in a list that runs from oldest to newest; the first reply
 * names all that follow, the second just the next. The handlers hold copies of the list, as they
 * are called after offer_updates has returned.
 */
#include "desktop/Server/Updates.h"

#include "Core/Protocols/Messages/Update.h"
#include "desktop/Server/GameServer.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

std::vector<GameVersion> newer_than(const std::string& request, const std::vector<GameVersion>& versions) {
    RequestUpdate client;
    client.parse(request);
    // With versions 1, 2 and 3, a client at 2 gets 3, one at 3 gets nothing, and one with an
    // unknown version gets all three.
    auto found = std::find_if(versions.begin(), versions.end(),
        [&](const GameVersion& version) { return version.name == client.get_version(); });
    return {found == versions.end() ? versions.begin() : found + 1, versions.end()};
}

} // namespace

void offer_updates(GameServer& server, const std::vector<GameVersion>& versions) {
    server.on("/update/update", [versions, address = server.address()](const GameCall& call) {
        ResponseUpdate reply;
        const auto newer = newer_than(call.body, versions);
        reply.set_ret(reply.supported).set_update(!newer.empty()).set_update_url(address + "/packages");
        for (const GameVersion& version : newer)
            reply.add_new_versions(VersionJsonObject()
                                       .set_version(version.name)
                                       .set_size(static_cast<long long>(version.package.body.size())));
        return GameReply{.body = reply.write()};
    });

    const std::string question = "/update/nextUpdate?req=";
    server.onPlain(question, [versions, question](const HttpCall& call) {
        const auto newer = newer_than(call.target.substr(question.size()), versions);
        return HttpAnswer{.body = newer.empty() ? "" : newer.front().name};
    });

    server.onPlain("/packages/", [versions](const HttpCall& call) {
        // The underscore keeps version 1.2 from matching a target that ends in 11.2.zip.
        for (const GameVersion& version : versions)
            if (call.target.ends_with("_" + version.name + ".zip"))
                return version.package;
        return HttpAnswer{.status = 404};
    });
}

} // namespace qelvo::desktop
