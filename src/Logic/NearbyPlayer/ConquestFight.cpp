#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Fight/ServerFight.h"
#include "Logic/NearbyPlayer/Conquest.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Fights/Result/UIBattleResult.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr size_t longestTitle = 127;

enum Answer { fightConqueror = 0, decline = 1 };

constexpr const char* closedForFight[] = {
    "rank", "player_detail", "nearby_player_avatar_panel", "social", "papa_main", "mission_chapter"};

} // namespace

bool Conquest::enterFight() {
    if (fightMapIndex == 0)
        fightMapIndex = random_fight_map();

    ServerFight fight;
    if (!fight.start(fightBody, fightMapIndex, {.title = fightTitle()}, LogPlace("NearbyPlayerManager")))
        return false;
    fightEntered = fightOnScreen = true;
    fight.ownEnd(0, [this] { onFightEnd(); });

    reopenWindowsOnReturn(fight);
    for (const char* window : closedForFight)
        client().uiSystem.closeWnd(window);
    fight.enter();
    return true;
}

std::string Conquest::fightTitle() const {
    const bool direct = fightName == enemyName;
    return cut_utf8(
        direct ? text_format("VS %s", fightName) : text("NEARBY_VS_CONQUEROR", fightName, enemyName),
        longestTitle);
}

void Conquest::reopenWindowsOnReturn(ServerFight& fight) {
    const UISystem& windows = client().uiSystem;
    if (windows.isWndOpening("mission_chapter"))
        fight.reopenChapterOnReturn();
    for (const char* window : {"rank", "nearby_player_avatar_panel", "social"})
        if (windows.isWndOpening(window))
            fight.reopenOnReturn(window);
    if (windows.isWndOpening("player_detail"))
        fight.onReturn([this] { manager.showLastDetailAgain(); });
}

void Conquest::onFightEnd() {
    const long long enemyId = curEnemyId;
    if (enemyConquerorName.empty())
        curEnemyId = 0;

    std::string giveText;
    if (!conquerorName.empty() && sacralPoint >= 1)
        giveText = conquest_line(text("NEARBY_GIVE_POWER_VALUE", as_typed(conquerorName), sacralPoint));

    if (fightBody.get_fight_result() != 0) {
        const std::string lost = powerDelta >= 1 ? text("NEARBY_LOSE_GET_POWER", enemyName, giveText)
                                                 : text("NEARBY_CONQUER_FAILED", enemyName);
        return showResult(false, conquest_line(lost), enemyId);
    }
    if (curEnemyId == 0) {
        const std::string won = isCounterattack
                                    ? text("NEARBY_WIN_GET_POWER", enemyName, powerDelta)
                                    : text("NEARBY_WIN_POWER_CONQUEROR", enemyName, enemyName, giveText);
        return showResult(true, conquest_line(won), enemyId);
    }

    // The beaten enemy has a conqueror. The reply to `conquer` closes the dialog.
    const std::string declined = conquest_line(text("NEARBY_WIN_BUT_NOSELECT", enemyName, giveText));
    offerConqueror(conquerorOffer(), [this, declined, enemyId](int answer) {
        if (answer == decline)
            showResult(true, declined, enemyId);
        if (answer != fightConqueror)
            return true;

        conquer(enemyId);
        client().getFightManager()->getFightController()->reset();
        return false;
    });
}

std::string Conquest::conquerorOffer() const {
    return conquest_line(text("NEARBY_FIGHT_CONQUEROR", enemyName, enemyConquerorName,
        client().player.getFightPoint(), enemyConquerorFightPoint));
}

void Conquest::offerConqueror(const std::string& offer, std::function<bool(int answer)> onAnswer) {
    client().uiSystem.openWnd("fight_enemy_conqueror");
    manager.onConquerorDialog(offer, std::move(onAnswer));
}

void Conquest::showResult(bool win, const std::string& resultText, long long enemyId) {
    manager.onConquestFightResult(win, resultText);
    lastResultWin = win;
    lastResultText = resultText;
    lastResultEnemyId = enemyId;
    client().uiSystem.openWnd("battle_result", {UIBattleResult::conquest});
}

} // namespace qelvo
