/*
 * Draws a duel of two legions and lets the player fight in it. askForWar and the refresh button
 * send requests to LegionWarManager; its detailEvent then leads to refreshUI, which reads the
 * manager's data and fills both sides, the score bar, the rank table and the player's own part.
 * The table's rows come from the copies in the two sides, so these must be filled before it
 * reloads. Whether the player appears as fighter or onlooker hangs on the legion that was selected
 * on entering.
 */
#include "Logic/UI/Wnd/Arena/Legion/UILegionWar.h"

#include "Core/Protocols/Messages/Arena/LegionWar.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Time/Calendar.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/Managers/Missions/BuffTexts.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/NearbyPlayer/CharacterInfo.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Arena/UICellLegionRank.h"
#include "Logic/UI/Ctrl/Missions/UIMissionBuffIcon.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

// The least time between two uses of the refresh button; askForWar isn't bound by it.
constexpr long long millisBetweenRefreshes = 5000;
constexpr int onlookerBuff = 20; // percent

struct FightButton {
    LegionFightType type;
    const char* titleKey;
    float titleSize;
};
constexpr FightButton fightButtons[] = {{LEGION_FIGHT_PLAYER, "LEGION_WAR_FIGHT", 30},
    {LEGION_FIGHT_LEADER, "LEGION_WAR_CHALLENGE_LEADER", 22},
    {LEGION_FIGHT_LEADER_AGAIN, "LEGION_WAR_CHALLENGE_AGAIN", 22}};

std::string points_text(int score) {
    // Zero and negative scores both read as no score.
    return score < 1 ? text("LEGION_WAR_NO_SCORE") : text("LEGION_WAR_SCORE_POINT", score);
}

/// A tap opens the player's card. A deputy, with id -1, has none.
void show_player(UIPlayerPortrait& portrait, long long id, int title, const std::string& avatar, int gender) {
    portrait.setAvatar(title, avatar, gender);
    portrait.showLevelLabel(false);
    portrait.setOnClick([id](UIPlayerPortrait*) {
        if (id != -1)
            client().nearbyPlayerManager.requestNearByPlayerDetail(id);
    });
}

} // namespace

float allied_share(int alliedScore, int enemyScore) {
    // Adding as double keeps two large scores from overflowing an int. Scores of 300 and 100 give
    // 0.75, 1000 and 0 give 1 and are cut to 0.95, and 0 and 0 would divide by zero, so they share
    // the bar evenly.
    const double total = static_cast<double>(alliedScore) + enemyScore;
    return total == 0 ? 0.5f : std::clamp(static_cast<float>(alliedScore / total), 0.05f, 0.95f);
}

UILegionWar::UILegionWar() {
    bind("flyContainer", flyContainer);
    bind("rankView", rankView);
    bind("lblLegionWarInfo", lblLegionWarInfo);

    bindSide(allied, "Allied");
    bind("alliedChiefPortrait", allied.chiefPortrait);
    bind("lblSelfBuff", allied.lblBuff);
    bind("sprProgressBlue", allied.sprProgress);
    bindSide(enemy, "Enemy");
    bind("enemyChiefPortrait", enemy.chiefPortrait);
    bind("lblEnemyBuff", enemy.lblBuff);
    bind("sprProgressRed", enemy.sprProgress);

    bind("selfPortrait", selfPortrait);
    bind("selfInfoNode", selfInfoNode);
    bind("lblPlayerName", lblPlayerName);
    bind("lblPlayerScore", lblPlayerScore);
    bind("lblRecord", lblRecord);
    bind("lblLeftTime", lblLeftTime);
    bind("lblFightLeaderBuff", lblFightLeaderBuff);
    bind("buffIcon", buffIcon);
    bind("btnLegionWarFight", btnLegionWarFight);

    on("onBtnBackClicked", [this] { popup.out(); });
    on("onBtnRewardClicked", &UILegionWar::onBtnRewardClicked);
    on("onBtnRefreshClicked", &UILegionWar::requestRefreshLegionInfo);
    on("onBtnLegionWarFight", &UILegionWar::onBtnLegionWarFight);
}

// Covers the labels whose names differ only in the prefix: "Allied" gives "lblAlliedChiefName".
// The portrait, buff and bar of a side follow no such pattern, and the constructor binds them one
// by one.
void UILegionWar::bindSide(Side& side, const char* prefix) {
    bind(text_format("lbl%sChiefName", prefix), side.lblChiefName);
    bind(text_format("lbl%sChiefScore", prefix), side.lblChiefScore);
    bind(text_format("lbl%sLegionRank", prefix), side.lblLegionRank);
    bind(text_format("lbl%sLegionName", prefix), side.lblLegionName);
}

void UILegionWar::initUI() {
    attachTo(*rankView);
    popup.init(*this, flyContainer);
    registerListenEvent(client().legionWarManager.detailEvent, [this] { refreshUI(); });
    afterEachReturn([this] { askForWar(); }); // a new day brings new duels
}

void UILegionWar::onEnter() {
    UIWndBase::onEnter();
    // Read once on entering. refreshSelfInfo goes by this copy, whereas refreshLegionInfo asks the
    // manager for its present selection.
    selectedLegionId = client().legionWarManager.getSelectedLegionId();
    popup.in();
    rankView->reloadData();
    // Shows what the manager already holds, until the answer to askForWar brings newer data
    // through detailEvent.
    refreshUI();
}

void UILegionWar::onShow() {
    // "Fight" may stand where the player still taps on a throne or on the last result.
    client().busyManager.waitForRest();
    askForWar();
}

void UILegionWar::askForWar() {
    // The callback is for a refusal; success arrives through detailEvent. The choice of buffs goes
    // too, since it belongs to the war that is being closed.
    client().legionWarManager.requestEnterLegionWar(alive.only([this] {
        client().uiSystem.closeWnd("legion_select_buff");
        hide();
    }));
}

void UILegionWar::refreshUI() {
    const std::vector<LegionWarDetail>& legions = client().legionWarManager.getLegionWarDetail();
    // A duel needs exactly two legions. With any other number the window keeps what it shows.
    if (legions.size() != 2)
        return;

    refreshLegionInfo(legions[0], legions[1]);
    refreshSelfInfo();
}

// The two legions

void UILegionWar::refreshLegionInfo(const LegionWarDetail& first, const LegionWarDetail& second) {
    // In a war of others, the legion that the player has tapped takes the allies' side.
    const LegionWarManager& war = client().legionWarManager;
    const int own = war.getCurrentLegionId();
    // The player's own legion comes before the tapped one. With own legion 3 and legion 5 tapped,
    // the pair (8, 5) puts the second on the allies' side, and so does (5, 3), but (3, 5) keeps
    // the first. If neither matches, the first is taken.
    const bool secondIsAllied =
        first.legionId != own && (second.legionId == own || second.legionId == war.getSelectedLegionId());
    const LegionWarDetail& allies = secondIsAllied ? second : first;
    const LegionWarDetail& enemies = secondIsAllied ? first : second;

    allied.show(allies);
    enemy.show(enemies);
    const float share = allied_share(allies.score, enemies.score);
    allied.sprProgress->setScaleX(share);
    // The two scales add up to 1: a share of 0.75 leaves 0.25 for the enemy.
    enemy.sprProgress->setScaleX(1 - share);

    showOwnPortrait();
    lblLegionWarInfo->setString(war.getLegionWarInfo());
    // Both rank lists have just been replaced, so the table must count and fill its rows again.
    rankView->reloadData();
}

void UILegionWar::Side::show(const LegionWarDetail& legion) {
    lblChiefName->setString(as_typed(legion.leaderName));
    lblChiefScore->setString(points_text(legion.leaderScore));
    show_player(*chiefPortrait, legion.leaderPlayerId, legion.leaderTitleId, legion.leaderAvatar,
        legion.leaderGender);

    lblLegionRank->setString(text("LEGION_WAR_LEGION_RANK", legion.rank));
    lblLegionName->setString(client().legionWarManager.getLegionName(legion.legionId));
    lblBuff->setString(buff_text(legion.buff.buffType, legion.buff.value));
    // A legion whose buff yields no text shows no label at all.
    lblBuff->setVisible(!lblBuff->getString().empty());
    // A copy, so that the table can ask for rows at any time without reaching into the manager's
    // data.
    ranks = legion.rankList;
}

unsigned UILegionWar::numberOfCellsInTableView(engine::TableView*) {
    // The longer list decides. With 7 and 4 players there are 7 rows, and the last three ask
    // value_at for an index beyond the shorter list.
    return std::max(allied.ranks.size(), enemy.ranks.size());
}

void UILegionWar::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* row = dynamic_cast<UICellLegionRank*>(cell))
        row->setContent(value_at(allied.ranks, index), value_at(enemy.ranks, index));
}

// The player

void UILegionWar::showOwnPortrait() {
    // The portrait draws on two sources: avatar and gender from the character info, the title from
    // the player's rank.
    CharacterInfo own;
    client().getPlayerManager()->getCharacterInfo(own);
    show_player(*selfPortrait, static_cast<long long>(client().player.getPlayerId()),
        client().rankManager.getMyRankInfo().title, own.avatar, own.gender);
}

void UILegionWar::refreshSelfInfo() {
    const LegionWarManager& war = client().legionWarManager;
    const LegionWarSelf& self = war.getLegionWarSelfInfo();
    lblPlayerName->setString(as_typed(client().player.getPlayerName()));
    lblPlayerScore->setString(points_text(self.get_score()));

    // Only the legion paired with the player's own counts as the enemy. The throne of the own
    // legion, or of any other, makes the player an onlooker.
    if (selectedLegionId == war.getEnemyLegionId(war.getCurrentLegionId()))
        showAsFighter(self);
    else
        showAsOnlooker(self);
}

void UILegionWar::showAsOnlooker(const LegionWarSelf& self) {
    selfInfoNode->setVisible(false);
    // The type is that of the player's buff, but the percentage is the fixed one and not the
    // buff's value.
    showBuff(self.get_buff().get_buff_type(), onlookerBuff);
    // The callback tells the player why the button doesn't fight.
    btnLegionWarFight->setEnabled(false, [] { toast("LEGION_WAR_CANNOT_FIGHT"); });
}

void UILegionWar::showAsFighter(const LegionWarSelf& self) {
    for (const FightButton& look : fightButtons) {
        // A fight type that isn't in the table leaves title and size as they were.
        if (look.type == self.get_fight_type()) {
            btnLegionWarFight->setTitleLabelString(text(look.titleKey));
            btnLegionWarFight->setTitleTTFSize(look.titleSize);
        }
    }
    btnLegionWarFight->setEnabled(true);
    selfInfoNode->setVisible(true);

    const int won = self.get_win(), lost = self.get_lose(), left = self.get_remain();
    // A negative count of wins or losses means that there is no record, and then no fights are
    // counted as fought.
    const bool hasRecord = won >= 0 && lost >= 0;
    const long long fought = hasRecord ? 0LL + won + lost : 0;
    // The second number is the full allowance: 3 tries left after 2 wins and 1 loss read as 3 of
    // 6.
    lblLeftTime->setString(text("LEGION_WAR_LEFT_TIME", left, left + fought));
    lblRecord->setString(text("LEGION_WAR_FIGHT_SCORE", hasRecord ? won : 0, lost));

    const LegionWarBuff buff = self.get_buff();
    // A value of 0 means no buff, and then icon and label are both hidden.
    const bool hasBuff = buff.get_value() != 0;
    buffIcon->setVisible(hasBuff);
    lblFightLeaderBuff->setVisible(hasBuff);
    if (hasBuff)
        showBuff(buff.get_buff_type(), buff.get_value());
}

void UILegionWar::showBuff(int buffType, int percent) {
    buffIcon->showBuffIcon(buff_icon_type(buffType), text("LEGION_WAR_BUFF_FORMAT", percent).c_str());
}

// Buttons

void UILegionWar::requestRefreshLegionInfo() {
    LegionWarManager& war = client().legionWarManager;
    const MilliSeconds now = Calendar().getTimeInMillis();
    // After 4999 ms the tap is still refused, after 5000 it goes through. The time is kept in the
    // manager, so opening the window again doesn't shorten the wait.
    if (now.value() - war.getLastRequestRefreshTime().value() < millisBetweenRefreshes)
        return toast("LEGION_WAR_LEGION_REQUEST_TOO_QUICK");

    // Sent without askForWar's callback, so a refusal here doesn't run the code that closes the
    // window.
    war.requestEnterLegionWar();
    war.setLastRequestRefreshTime(now);
}

void UILegionWar::onBtnRewardClicked() {
    // Asks anew on each tap; the awards window reloads its table when awardsEvent comes.
    client().legionWarManager.requestLegionWarAwards();
    client().uiSystem.openWnd("legion_war_awards");
}

void UILegionWar::onBtnLegionWarFight() {
    LegionWarManager& war = client().legionWarManager;
    // Another try at the leader has to be paid for, so UILegionSelectBuff sends that request with
    // the chosen buff's id. The other fights start at once, with 0 for the buff.
    if (war.getLegionWarSelfInfo().get_fight_type() == LEGION_FIGHT_LEADER_AGAIN)
        client().uiSystem.openWnd("legion_select_buff");
    else
        war.requestLegionFight(0);
}

} // namespace qelvo
