#pragma once

#include "Engine/Files/Files.h"
#include "Logic/Shortcuts.h"
#include "Support/Game.h"
#include "Support/ServerTalk.h"

#include <gtest/gtest.h>

namespace qelvo {

/// A game whose files can be replaced.
struct ArenaGame : testing::Test, Game {
    Game& game = *this;

    /// From now on the game finds this in place of its own file.
    void replaceFile(const std::string& name, const std::string& content) {
        replaced.write(name, content);
        engine::Files::instance().searchFirst(replaced.path());
        engine::Files::instance().forgetFound();
    }
    /// Until the replies that are on their way have come.
    void settle() { ASSERT_TRUE(play("wait 0.5")); }

private:
    TempDir replaced;
};

} // namespace qelvo
