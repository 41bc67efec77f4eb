// The social window with all the messages that the game holds, none of them measured yet. Limit: 16 ms.

#include "Core/Protocols/Messages/Social/Social.h"
#include "Logic/Managers/Social/MessageManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Texts/StyledTexts.h"
#include "Logic/UI/UISystem.h"
#include "Support/Game.h"

#include <benchmark/benchmark.h>

using namespace qelvo;

namespace {

/// No two are alike, and every tenth has several lines.
qelvo::desktop::GameReply full_mailbox() {
    // The whole reply is built once for each benchmark, when the handler is registered, so
    // building it isn't part of the time measured.
    ResponseMessageList list;
    for (int id = 1; id <= static_cast<int>(MessageManager::capacity); ++id) {
        ResponseMessageBody message;
        // The types run from 1 to 10: message 9 gets type 10 and message 10 type 1.
        message.set_message_id(id).set_occur_time(id).set_message_type(1 + id % 10);
        // Messages 2, 12, 22 and so on get the long text. All of these have type 3, as the type
        // comes from the same digit.
        const char* rest = id % 10 == 2
                               ? "The ferry to Frost Isle is sailing again. Dress your pets warmly, and "
                                 "don't feed the otters on the way."
                               : "has attacked you.";
        message.set_content(text_format("<color=36,104,196>No. %d<> %s", id, rest));
        list.add_messages(message);
    }
    return {.body = list.write()};
}

void open_social_window(benchmark::State& state) {
    static Game game;
    MessageManager& messages = client().messageManager;
    game.world.getServer().on("/message/message_list", full_mailbox());
    messages.requestRefreshMessageList();
    // Without this wait the window could open on a list that is still empty or half full.
    if (!game.playUntil([&] { return messages.getAllMessages().size() == MessageManager::capacity; }))
        return state.SkipWithError("the messages didn't come");

    for (auto _ : state) {
        client().uiSystem.openWnd("social");

        // Closing and clearing stay outside the measured time. Both stores are emptied so that the
        // next opening can't use the sizes and texts of the last.
        state.PauseTiming();
        game.play("wait 1");
        client().uiSystem.closeWnd("social");
        game.frame();
        messages.getCellSizeMap().clear();
        StyledTexts::getSingleton().clear();
        state.ResumeTiming();
    }
}

// Registered first because benchmarks run in this order and share one static game: the 20 openings
// below would otherwise have warmed it up.
BENCHMARK(open_social_window)
    ->Name("open_social_window_the_first_time")
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
BENCHMARK(open_social_window)->Iterations(20)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
