// The fight for a seat in the arena.
#include "Core/Protocols/Messages/Arena/Arena.h"
#include "Core/Protocols/Post.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/DesignationSystem/TitleNews.h"
#include "Logic/Fight/ServerFight.h"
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

constexpr RetText challengeTexts[] = {{1, "ARENA_ERROR_CODE_A"}, {2, "ARENA_ERROR_CODE_B"},
    {3, "ARENA_ERROR_CODE_C"}, {4, "ARENA_ERROR_CODE_D"}, {5, "ARENA_ERROR_CODE_E"},
    {6, "ARENA_ERROR_CODE_F"}, {7, "ARENA_ERROR_CODE_G"}};

/// Closes the opponent's window, and tells whom it showed.
std::string close_opponent() {
    const auto* window = existing_window<UITeamDetail>(opponentWindow);
    std::string name = window ? window->getTeamName() : "";
    client().uiSystem.closeWnd(opponentWindow);
    return name;
}

} // namespace

void ArenaManager::challenge(int arenaId, long long nodeId, long long targetPlayerId) {
    const auto onReply = [this](ResponseArenaChallenge& reply) {
        if (!onChallengeReply(reply, close_opponent()))
            release_title_news();
    };
    const auto onEnd = [](bool answered) {
        if (answered)
            return;
        close_opponent();
        release_title_news();
    };
    post<ResponseArenaChallenge>("/arena/arena_challenge",
        RequestArenaChallenge()
            .set_arena_id(arenaId)
            .set_node_id(static_cast<int>(nodeId))
            .set_target_player_id(targetPlayerId),
        {"ArenaManager"}, onReply, {"ret"}, {.onEnd = onEnd});
}

/// True when a fight has begun.
bool ArenaManager::onChallengeReply(const ResponseArenaChallenge& reply, const std::string& opponent) {
    if (reply.get_ret() != 0) {
        processErrorCode(reply.get_ret());
        return false;
    }

    const bool begun = beginFight(reply.get_fight(), reply.get_map_id());
    if (begun)
        eventFightStarted();

    const std::string title = opponent.empty() ? "" : text_format("VS %s", as_typed(opponent));
    client().getFightManager()->setFightBaseInfo({.title = cut_utf8(title, titleBytes)});
    return begun;
}

void ArenaManager::processErrorCode(int ret) {
    toast_ret(ret, challengeTexts);
    eventChallengeFailed();
}

bool ArenaManager::beginFight(const ResponseFightBody& body, int mapId) {
    ServerFight fight;
    if (!fight.start(body, mapId, {}, {"ArenaManager"}))
        return false;
    fight.enter();
    return true;
}

} // namespace qelvo
