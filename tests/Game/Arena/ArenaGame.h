#pragma once

#include "Core/Protocols/HttpClient.h"
#include "Engine/Files/Files.h"
#include "Logic/Shortcuts.h"
#include "Support/Game.h"

#include <gtest/gtest.h>

namespace qelvo {

/// A game whose server can be made to say anything.
struct ArenaGame : testing::Test, Game {
    /// From now on the path gets this reply.
    void answer(const std::string& path, const std::string& json) {
        world.getServer().on(path, desktop::GameReply{.body = json});
    }
    static void tell(const std::string& key, const std::string& json) {
        HttpClient::getSingleton().notificationEvent(key, json);
    }
    /// From now on the game finds this in place of its own file.
    void replaceFile(const std::string& name, const std::string& content) {
        replaced.write(name, content);
        engine::Files::instance().searchFirst(replaced.path());
        engine::Files::instance().forgetFound();
    }
    /// Until the replies that are on their way have come.
    void settle() { ASSERT_TRUE(play("wait 0.5")); }

    /// The bodies of all requests to this path so far.
    std::vector<std::string> sent(const std::string& path) {
        std::vector<std::string> bodies;
        for (const desktop::GameCall& call : world.getServer().calls())
            if (call.path == path)
                bodies.push_back(call.body);
        return bodies;
    }

private:
    TempDir replaced;
};

} // namespace qelvo
