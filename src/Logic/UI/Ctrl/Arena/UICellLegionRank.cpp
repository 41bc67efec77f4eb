/*
 * Fills a table row with two players, one per legion. The constructor binds the row's nodes by
 * name into two equal halves, and setContent passes a player to each; the halves don't affect each
 * other.
 */
#include "Logic/UI/Ctrl/Arena/UICellLegionRank.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/TextFormat.h"
#include "Logic/Managers/Arena/LegionWarData.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

UICellLegionRank::UICellLegionRank() {
    bind("sprBack", sprBack);
    bind("lblRank", allied.lblRank);
    bind("lblName", allied.lblName);
    bind("lblScore", allied.lblScore);
    bind("lblEnemyRank", enemy.lblRank);
    bind("lblEnemyName", enemy.lblName);
    bind("lblEnemyScore", enemy.lblScore);
}

void UICellLegionRank::setContent(const PlayerInfo& alliedPlayer, const PlayerInfo& enemyPlayer) {
    // The allied rank alone picks the background, so rows alternate with odd and even ranks.
    const char* stripe = alliedPlayer.rank % 2 != 0 ? "LEGION_WAR_BACK_B" : "LEGION_WAR_BACK_A";
    load_picture(*sprBack, image_path(stripe));
    allied.show(alliedPlayer);
    enemy.show(enemyPlayer);
}

// Three values stand for "nothing to show": rank 0, an empty name and score -1. A score of 0 is a
// real one and stays visible.
void UICellLegionRank::Half::show(const PlayerInfo& player) const {
    lblRank->setString(text_format("%d.", player.rank));
    lblRank->setVisible(player.rank != 0);
    lblName->setString(as_typed(player.name));
    lblName->setVisible(!player.name.empty());
    lblScore->setString(std::to_string(player.score));
    lblScore->setVisible(player.score != -1);
}

} // namespace qelvo
