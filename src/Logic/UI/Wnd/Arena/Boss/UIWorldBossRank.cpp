/*
 * Fills one popup list with either of two rankings, chosen by the window's argument. The boss
 * ranking is requested on loading and drawn when the manager reports it, while the legion ranking
 * is drawn at once from what its manager holds. The row count and the cells both branch on the
 * same stored choice, so it has to be set before the table reloads.
 */
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossRank.h"

#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Arena/Boss/UICellWorldBossRank.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

UIWorldBossRank::UIWorldBossRank() : ListPopup("worldBossRankTableView", "flyNode", "spr9BgBossRank") {
    bind("lblRankTitle", lblRankTitle);
}

void UIWorldBossRank::onLoaded() {
    ListPopup::onLoaded();

    // The use isn't known before the window is shown, so the players are asked for in any case.
    WorldBossManager& boss = client().worldBossManager;
    // Both events are listened to for the window's whole life, so each handler first checks that
    // its ranking is the one on show.
    registerListenEvent(boss.rankInfoChanged, [this] {
        if (use == worldBoss)
            refresh();
    });
    registerListenEvent(client().legionWarManager.generalInfoEvent, [this] {
        if (use == legionWar)
            table->reloadData();
    });
    boss.requestRankInfo();
}

void UIWorldBossRank::onShow() {
    if (getWndArgs().size() != 1)
        return;

    use = static_cast<Use>(getWndArgs()[0]);
    popup.in();
    // The world boss's list waits for rankInfoChanged, the answer to the request made on loading.
    if (use != worldBoss)
        refresh();
}

void UIWorldBossRank::refresh() {
    if (use == worldBoss || use == legionWar)
        lblRankTitle->setString(text(use == worldBoss ? "LBL_WORLD_BOSS_RANK" : "LEGION_WAR_RANK"));
    table->reloadData(false);
    table->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

unsigned UIWorldBossRank::numberOfCellsInTableView(engine::TableView*) {
    if (use == worldBoss)
        return client().worldBossManager.getRankListSize();
    return use == legionWar ? client().legionWarManager.getLegionRanks().size() : 0;
}

void UIWorldBossRank::onCellAtIndex(engine::TableCell* tableCell, unsigned index) {
    auto* cell = dynamic_cast<UICellWorldBossRank*>(tableCell);
    // The count is 0 for a choice that is neither ranking, so such a cell stops here and the else
    // branch below can rely on legionWar.
    if (!cell || index >= numberOfCellsInTableView(table))
        return;

    if (use == worldBoss) {
        const auto& player = client().worldBossManager.getRankListAtindex(static_cast<int>(index));
        cell->initUI(WorldBossRankCellData{player.get_player_name(), player.get_level(), player.get_win_num(),
            player.get_round_num(), player.get_title_id(), player.get_avatar(), player.get_gender()});
    } else {
        const LegionRank& legion = client().legionWarManager.getLegionRanks()[index];
        cell->initUI(LegionWarRankCellData{legion.name, legion.win, legion.lose, legion.fight});
    }
}

} // namespace qelvo
