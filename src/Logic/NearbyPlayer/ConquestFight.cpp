/*
 * Puts a decided attack on the screen and turns its end into a result. enterFight works out the
 * texts and copies the numbers from the fields of the present attack, then starts the fight. When
 * it ends, a win over an enemy with a conqueror first brings the offer of a second fight;
 * otherwise the result goes into lastResult, is announced, and the battle result may follow.
 * getFightResult reads that stored copy, which later attacks don't touch until a result of their
 * own is shown.
 */
#include "Core/Protocols/Messages/Fights/Fight.h"
#include "Foundation/Strings.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Fights/Result/UIBattleResult.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr size_t longestTitle = 127, longestLine = 255;

enum Answer { fightConqueror = 0, decline = 1 };

/// Opens again, with what has changed, the windows that are open now.
std::function<void()> reopen_windows() {
    // The open windows are noted now, while they can still be seen; the returned function runs
    // after the fight.
    std::vector<const char*> open;
    for (const char* window :
        {"mission_chapter", "rank", "nearby_player_avatar_panel", "social", "player_detail"})
        if (client().uiSystem.isWndOpening(window))
            open.push_back(window);

    return [open] {
        // Held as a string, so the comparisons below compare the text and not two pointers.
        for (const std::string window : open) {
            if (window == "mission_chapter")
                client().getWorldBroadcast()->onReturnFromFight();
            else if (window == "player_detail")
                client().nearbyPlayerManager.showLastDetailAgain();
            else
                client().uiSystem.openWnd(window);
        }
    };
}

} // namespace

bool Conquest::enterFight(const ResponseFightBody& script) {
    // Drawn only once: the fight against a conqueror finds the number set and stays on the same
    // map.
    if (fightMapIndex == 0)
        fightMapIndex = random_fight_map();

    // All of it is worked out now: another attack may be decided while this fight is on the screen.
    const bool won = script.isWon();
    const Result result{won, resultLine(won), curEnemyId, powerDelta, creditDelta, sacralPoint};
    // A lost fight carries an empty offer, so its end goes straight to the result.
    const auto end = [this, result, offer = won ? conquerorOffer() : ""](const std::function<void()>& goOn) {
        const auto showResult = [this, result, goOn] {
            lastResult = result;
            onConquestFightResult(result.win, result.line);
            goOn();
        };
        // The result waits for the answer. Declining shows it; accepting drops it, and the second
        // fight brings its own.
        if (!offer.empty())
            return offerConqueror(offer, result.enemyId, showResult);
        curEnemyId = 0;
        showResult();
    };
    const FightPlan plan{.script = script,
        .mapId = fightMapIndex,
        .info = {.title = fightTitle()},
        .beforeResult = end,
        .result = {UIBattleResult::conquest},
        .souls = true,
        .onReturn = reopen_windows()};
    const bool begun = client().getFightManager()->start(plan, LogPlace("NearbyPlayerManager"));
    if (begun)
        client().uiSystem.closeWnd("player_detail"); // else the news of this attack ask for it anew
    return begun;
}

std::string Conquest::fightTitle() const {
    // If A is challenged and fought, the title names A alone. If B is fought for A, the names
    // differ and the title holds both.
    const bool direct = fightName == enemyName;
    return cut_utf8(
        direct ? text_format("VS %s", fightName) : text("NEARBY_VS_CONQUEROR", fightName, enemyName),
        longestTitle);
}

std::string Conquest::resultLine(bool won) const {
    // Stays empty without a conqueror or with less than 1 to give; the texts below then get an
    // empty part in its place.
    std::string given; // to the player's conqueror
    if (!conquerorName.empty() && sacralPoint >= 1)
        given = text("NEARBY_GIVE_POWER_VALUE", as_typed(conquerorName), sacralPoint);

    std::string line;
    // A lost fight can still bring power: a change of 5 takes the first text, a change of 0 the
    // plain failure.
    if (!won)
        line = powerDelta >= 1 ? text("NEARBY_LOSE_GET_POWER", enemyName, given)
                               : text("NEARBY_CONQUER_FAILED", enemyName);
    else if (isCounterattack)
        line = text("NEARBY_WIN_GET_POWER", enemyName, powerDelta);
    else if (enemyConquerorName.empty())
        line = text("NEARBY_WIN_POWER_CONQUEROR", enemyName, enemyName, given);
    else
        line = text("NEARBY_WIN_BUT_NOSELECT", enemyName, given);
    return cut_utf8(line, longestLine);
}

std::string Conquest::conquerorOffer() const {
    if (enemyConquerorName.empty())
        return "";
    return cut_utf8(text("NEARBY_FIGHT_CONQUEROR", enemyName, enemyConquerorName,
                        client().player.getFightPoint(), enemyConquerorFightPoint),
        longestLine);
}

/// The reply to the second fight closes the dialog.
void Conquest::offerConqueror(const std::string& offer, long long enemyId, std::function<void()> onDecline) {
    // The window is opened before the event, so that the dialog is there to receive the offer.
    client().uiSystem.openWnd("fight_enemy_conqueror");
    onConquerorDialog(offer, [this, enemyId, onDecline = std::move(onDecline)](int answer) {
        if (answer == fightConqueror)
            requestConquerPlayer(enemyId);
        if (answer == decline && onDecline)
            onDecline();
        // After accepting, false keeps the dialog open while the request is under way.
        return answer != fightConqueror;
    });
}

// Before a first result this gives the defaults, a lost fight with an empty line, and still
// returns true.
bool Conquest::getFightResult(
    bool& win, std::string& line, int& credit, int& power, int& sacral, long long& enemyId) const {
    win = lastResult.win;
    line = lastResult.line;
    credit = lastResult.credit;
    power = lastResult.power;
    sacral = lastResult.sacralPoint;
    enemyId = lastResult.enemyId;
    return true;
}

} // namespace qelvo
