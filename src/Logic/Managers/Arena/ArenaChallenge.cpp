// The fight for a seat in the arena.
#include "Core/Protocols/Messages/Arena/Arena.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/RequestFight.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/Managers/Arena/ArenaManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Arena/Ladder/UITeamDetail.h"

namespace qelvo {

namespace {

constexpr char opponentWindow[] = "team_detail";
constexpr size_t titleBytes = 127;

using Ret = ResponseArenaChallenge::Ret;

constexpr RetText challengeTexts[] = {{Ret::noSuchSeat, "ARENA_ERROR_CODE_A"},
    {Ret::noChallenges, "ARENA_ERROR_CODE_B"}, {Ret::outOfRange, "ARENA_ERROR_CODE_C"},
    {Ret::layerLocked, "ARENA_ERROR_CODE_D"}, {Ret::otherHolder, "ARENA_ERROR_CODE_E"},
    {Ret::ownSeat, "ARENA_ERROR_CODE_F"}, {Ret::noPets, "ARENA_ERROR_CODE_G"}};

} // namespace

// Sends the challenge and leaves the reply to onChallengeReply. The opponent's window is closed
// while the arguments for that call are made, so it is gone before a fight starts, and its team
// name is still at hand for the title.
void ArenaManager::challenge(int arenaId, long long nodeId, long long targetPlayerId) {
    // The window stays when the network fails, and closes after any answer.
    const auto failed = std::make_shared<bool>(false);
    // onFail and onEnd are separate closures, so they share the flag through a pointer. Each holds
    // a share, which keeps it alive after this method has returned.
    request_fight<ResponseArenaChallenge>("/arena/arena_challenge",
        RequestArenaChallenge()
            .set_arena_id(arenaId)
            .set_node_id(static_cast<int>(nodeId))
            .set_target_player_id(targetPlayerId),
        {"ArenaManager"},
        [this, arenaId](
            ResponseArenaChallenge& reply) { return onChallengeReply(reply, arenaId, closeOpponent()); },
        {"ret"},
        {.onFail = [failed] { *failed = true; },
            .onEnd =
                [failed, askForSeats = after_loss([this] { eventChallengeFailed(); })](bool answered) {
                    // Neither answered nor failed means that something came back which couldn't be
                    // used. The reply handler hasn't closed the window then, so it is done here.
                    if (!answered && !*failed)
                        closeOpponent();
                    // Called whatever the outcome, since after_loss looks at `answered` itself.
                    askForSeats(answered);
                }});
}

/// True when a fight has begun.
bool ArenaManager::onChallengeReply(
    const ResponseArenaChallenge& reply, int arenaId, const std::string& opponent) {
    if (reply.get_ret() != Ret::ok) {
        processErrorCode(reply.get_ret());
        return false;
    }

    // The name is empty when the opponent's window wasn't there. The title then stays empty too,
    // instead of a bare "VS ".
    const std::string title = opponent.empty() ? "" : text_format("VS %s", as_typed(opponent));
    const FightPlan plan{.script = reply.get_fight(),
        .mapId = reply.get_map_id(),
        .info = {.title = cut_utf8(title, titleBytes)},
        .onReturn = [arenaId] {
            client().uiSystem.openWnd("arena_enter");
            client().uiSystem.openWnd("arena", {arenaId});
        }};
    const bool begun = client().getFightManager()->start(plan, {"ArenaManager"});
    // Listeners hear of a fight only when the manager has really started it. A false result goes
    // back to request_fight as well.
    if (begun)
        eventFightStarted();
    return begun;
}

std::string ArenaManager::closeOpponent() {
    // The name is copied before closeWnd, as the window may not outlive that call.
    const auto* window = existing_window<UITeamDetail>(opponentWindow);
    std::string name = window ? window->getTeamName() : "";
    client().uiSystem.closeWnd(opponentWindow);
    return name;
}

void ArenaManager::processErrorCode(int ret) {
    // The event follows each refusal, because one such as otherHolder means that the seats on show
    // are out of date.
    toast_ret(ret, challengeTexts);
    eventChallengeFailed();
}

} // namespace qelvo
