/*
 * Shows one place of a ranking, with one initUI for players and one for legions. Both write their
 * own texts and then call showPlace, which derives the place from the row's index. The index must
 * therefore be set before initUI is called. The data passed in holds no player id, so a tap on the
 * portrait asks the boss manager for it.
 */
#include "Logic/UI/Ctrl/Arena/Boss/UICellWorldBossRank.h"

#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Ranks/RankLooks.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"

namespace qelvo {

namespace {

constexpr float legionTextX = 100;
// A limit in bytes for the finished line, numbers included; cut_utf8 is there so that a cut does
// not split a character.
constexpr size_t lineBytes = 49;

// Takes as many numbers as the text behind the key has places for: one for a level, two for wins
// and losses.
template<class... Numbers> void set_line(UILabelTTF* label, const char* key, Numbers... numbers) {
    label->setString(cut_utf8(text(key, numbers...), lineBytes));
}

} // namespace

UICellWorldBossRank::UICellWorldBossRank() {
    bind("portrait", portrait);
    bind("sprRankHigh", sprRankHigh);
    bind("sprRankLow", sprRankLow);
    bind("sprRankNum", sprRankNum);
    bind("sprRankTitle", sprRankTitle);
    bind("lblRankNum", lblRankNum);
    bind("lblName", lblName);
    bind("lblLevel", lblLevel);
    bind("lblWinNum", lblWinNum);
    bind("lblRound", lblRound);
    bind("lblFightPower", lblFightPower);
}

void UICellWorldBossRank::setPortraitCallBack() {
    portrait->setOnClick([this](UIPlayerPortrait*) {
        // The index is read at the tap, not when the callback is set, so one callback set in
        // onLoaded stays right when the row moves to another place.
        const long long playerId =
            client().worldBossManager.getRankListAtindex(static_cast<int>(getIdx())).get_player_id();
        // An id of -1 stands for no player, and nothing is requested then.
        if (playerId != -1)
            client().nearbyPlayerManager.requestNearByPlayerDetail(playerId);
    });
}

void UICellWorldBossRank::initUI(const WorldBossRankCellData& player) {
    // Players' names pass through as_typed before they reach the label; the legion's name below is
    // set as it is.
    lblName->setString(as_typed(player.name));
    set_line(lblLevel, "LBL_WORLD_BOSS_RANK_LEVEL", player.level);
    set_line(lblWinNum, "LBL_WORLD_BOSS_RANK_WINNUM", player.winNum);
    set_line(lblRound, "LBL_WORLD_BOSS_RANK_ROUND", player.round);
    lblFightPower->setVisible(false);

    show_picture(sprRankTitle, image_path("RANK_TITLE_SMALL_IMG_FORMAT", player.titleId));
    portrait->setPlayerInRow(player.titleId, player.avatar, player.gender, player.level);
    showPlace();
}

void UICellWorldBossRank::initUI(const LegionWarRankCellData& legion) {
    lblName->setString(legion.name);
    set_line(lblFightPower, "LEGION_WAR_FIGHT_POWER", legion.fight);
    set_line(lblWinNum, "LEGION_WAR_FIGHT_RECORD", legion.win, legion.lose);
    // The player version undoes neither this shift nor the hiding below, so a row should stay with
    // one kind of content.
    for (UILabelTTF* label : {lblName, lblFightPower, lblWinNum})
        label->setPositionX(legionTextX);

    lblRound->setVisible(false);
    portrait->setVisible(false);
    sprRankTitle->setVisible(false);
    showPlace();
}

void UICellWorldBossRank::showPlace() {
    // Indices start at 0 and places at 1: the row with index 0 is place 1.
    const int place = static_cast<int>(getIdx()) + 1;
    show_medal(*sprRankNum, place);

    // show_medal decides which places have a medal, and its choice is read back from the sprite.
    // It must run first, or the row would follow the visibility left by its former place.
    const bool hasMedal = sprRankNum->isVisible();
    sprRankHigh->setVisible(hasMedal);
    set_visible({sprRankLow, lblRankNum}, !hasMedal);
    if (!hasMedal)
        lblRankNum->setString(std::to_string(place));
}

} // namespace qelvo
