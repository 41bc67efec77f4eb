#include "Logic/UI/Ctrl/Arena/Boss/UICellWorldBossRank.h"

#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo {

namespace {

constexpr const char* medals[] = {"RANK_NUM_A", "RANK_NUM_B", "RANK_NUM_C"};
constexpr float avatarScale = 0.85f;
constexpr float legionTextX = 100;
constexpr size_t lineBytes = 49;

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
        const long long playerId =
            client().worldBossManager.getRankListAtindex(static_cast<int>(getIdx())).playerId;
        if (playerId != -1)
            client().nearbyPlayerManager.requestNearByPlayerDetail(playerId);
    });
}

void UICellWorldBossRank::initUI(const WorldBossRankCellData& player) {
    lblName->setString(as_typed(player.name));
    set_line(lblLevel, "LBL_WORLD_BOSS_RANK_LEVEL", player.level);
    set_line(lblWinNum, "LBL_WORLD_BOSS_RANK_WINNUM", player.winNum);
    set_line(lblRound, "LBL_WORLD_BOSS_RANK_ROUND", player.round);
    lblFightPower->setVisible(false);

    show_picture(sprRankTitle,
        text_format(client().imagePathConfig.getImageSrcPath("RANK_TITLE_SMALL_IMG_FORMAT"), player.titleId));
    portrait->setAvatar(player.titleId, player.avatar, player.gender);
    portrait->setLevel(player.level);
    portrait->setAvatarScale(avatarScale);
    showPlace();
}

void UICellWorldBossRank::initUI(const LegionWarRankCellData& legion) {
    lblName->setString(legion.name);
    set_line(lblFightPower, "LEGION_WAR_FIGHT_POWER", legion.fight);
    set_line(lblWinNum, "LEGION_WAR_FIGHT_RECORD", legion.win, legion.lose);
    for (UILabelTTF* label : {lblName, lblFightPower, lblWinNum})
        label->setPositionX(legionTextX);

    lblRound->setVisible(false);
    portrait->setVisible(false);
    sprRankTitle->setVisible(false);
    showPlace();
}

void UICellWorldBossRank::showPlace() {
    const unsigned row = getIdx();
    const bool hasMedal = row < std::size(medals);
    sprRankHigh->setVisible(hasMedal);
    sprRankNum->setVisible(hasMedal);
    sprRankLow->setVisible(!hasMedal);
    lblRankNum->setVisible(!hasMedal);

    if (hasMedal)
        load_picture_key(sprRankNum, medals[row]);
    else
        lblRankNum->setString(std::to_string(row + 1));
}

} // namespace qelvo
