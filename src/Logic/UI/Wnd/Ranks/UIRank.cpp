/*
 * Shows the power ranking as a list that moves page by page, with the player's own standing beside
 * it. Data comes from the rank manager: tryUpdate either draws what is held or sends a request,
 * whose answer arrives as an event and leads to refreshView. The page controller keeps the current
 * page and title and reports back through two callbacks, which update the heading and the arrows.
 * The page number is handed to the manager on hiding and taken back on loading, so a new opening
 * resumes there.
 */
#include "Logic/UI/Wnd/Ranks/UIRank.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Ranks/RankLooks.h"
#include "Logic/UI/Ctrl/Ranks/UIRankAvatar.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/Tips/Tips.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Ranks/UICreditGet.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr engine::Color3 COLOR_DARK{150, 150, 150};
/// Of the own title's crest; it makes room for the crown of the first three places.
constexpr engine::Point crestPlace{69, 98}, crownedCrestPlace{86, 98};

RankManager& ranks() {
    return client().rankManager;
}

void show_tip(const char* titleKey, const std::string& detail) {
    show_tips(text(titleKey), "", detail);
}

// The cast gives null if the window opened under this name is of another type, and the reply is
// then dropped.
void open_gifts(const ResponseLookCreditGift& reply) {
    if (auto* gifts = dynamic_cast<UICreditGet*>(client().uiSystem.openWnd("credit_get")))
        gifts->updateCreditInfo(reply);
}

} // namespace

UIRank::UIRank() {
    bind("rankTabView", rankTabView);
    bind("flyContainer", flyContainer);
    bind("sprRankTitle", sprRankTitle);
    bind("lblRankRange", lblRankRange);
    bind("btnLeftArrow", btnLeftArrow);
    bind("btnRightArrow", btnRightArrow);
    bind("myInfo", myInfo);
    bind("myAvatar", myAvatar);
    bind("sprMyRankTitle", sprMyRankTitle);
    bind("lblMyRank", lblMyRank);
    bind("lblCreditIncrease", lblCreditIncrease);
    bind("lblCreditTotal", lblCreditTotal);
    bind("lblFightPoint", lblFightPoint);
    bind("lblRankDesc", lblRankDesc);

    on("onReturnBtnClicked", [this] { popup.out(); });
    on("onExchangeBtnClicked", [] { client().uiSystem.openWnd("credit_exchange"); });
    on("onRankInfoBtnClicked", [] { client().uiSystem.openWnd("rank_desc"); });
    on("onCreditGetBtnClicked", [] { ranks().requestLookCreditGift(); });
    on("onJumpToMyRankBtnClicked", &UIRank::jumpToOwnTitle);
    // The pressed arrow stays disabled until refreshArrows runs again, which the controller's
    // onScrolled callback sees to. This keeps further taps from turning more pages in the
    // meantime.
    on("onClickBtnLeftArrow", [this] {
        pages.prePage(*rankTabView);
        btnLeftArrow->setEnabled(false);
    });
    on("onClickBtnRightArrow", [this] {
        pages.nextPage(*rankTabView);
        btnRightArrow->setEnabled(false);
    });
    on("onBtnCreditInTotalBcg", [] { show_tip("POWER_POINT", text("RANK_TIPS_CREDIT_TOTAL")); });
    on("onBtnCreditInFightPoint", [] { show_tip("RANK_FIGHT", text("RANK_FIGHTPOINT_TIP")); });
    on("onBtnCreditInCreaseBcg", [] {
        show_tip("POWER_CREDIT", text("RANK_TIPS_CREDIT_CREASE", ranks().getMyRankInfo().deltaCredit));
    });
}

void UIRank::onLoaded() {
    // Set here alone: refreshView leaves this label as it is, so a change in fight points while
    // the window is loaded doesn't show.
    lblFightPoint->setString(std::to_string(client().player.getFightPoint()));
    myAvatar->setOnClickedListener([] { client().getPlayerManager()->requestMyDetail(true); });
    popup.init(*this, flyContainer);
    sprRankTitle->setVisible(false);
    myInfo->setVisible(false);
    setVisible(false);

    pages.attachTo(*rankTabView);
    // Has to be set before the first refreshView, which scrolls to this page.
    pages.currentPage = ranks().getLastRankPage();
    pages.onTitleChanged = [this](RankTitle title) { showTitle(title); };
    pages.onScrolled = [this] { refreshArrows(); };
    rankTabView->setBounces(false);
    // Used for both ways a touch can end. Without the cancelled one, an interrupted drag could
    // leave the list between two pages.
    const auto settle = [this](engine::Touch&) { pages.fitPageWhenTouchUp(*rankTabView); };
    registerListenEvent(rankTabView->touchEndedEvent, settle);
    registerListenEvent(rankTabView->touchCancelledEvent, settle);
    refreshArrows();

    registerListenEvent(ranks().powerChartsChangedEvent, [this] { tryUpdate(); });
    registerListenEvent(ranks().powerRankListEvent, [this] { refreshView(); });
    registerListenEvent(ranks().lookCreditGiftEvent, open_gifts);
    registerListenEvent(client().getWorldBroadcast()->onWorldMapPlayerFocused, [this] { hide(); });
}

void UIRank::onShow() {
    tryUpdate();
    popup.in();
    menuCover.set(true);
}

void UIRank::onHide() {
    ranks().setLastRankPage(pages.currentPage);
    menuCover.set(false);
}

// When a request is needed nothing is redrawn here; the view follows once powerRankListEvent
// fires. The manager's powerChartsChangedEvent leads back to this same choice.
void UIRank::tryUpdate() {
    if (ranks().needRequestPowerRank())
        ranks().requestPowerRankList(1);
    else
        refreshView();
}

void UIRank::refreshView() {
    showOwnStanding();
    // The list is rebuilt before the scroll further down, as the place of a page depends on the
    // cells that are there now.
    rankTabView->reloadData();
    showTitle(pages.currentTitle);
    tint_between(sprRankTitle, COLOR_DARK, 1.2f);
    refreshArrows();
    pages.scrollToPageImmediately(*rankTabView, pages.currentPage);
    rankTabView->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

void UIRank::showOwnStanding() {
    const PowerRankInfo& me = ranks().getMyRankInfo();
    const Standing standing(me.title, me.rank);
    // Places count from 1, so 0 gets no crown. Places 1 to 3 move the crest from x 69 to x 86;
    // from place 4 on it stays at 69.
    const bool crowned = standing.rankInTitle >= 1 && standing.rankInTitle <= 3;

    myInfo->setVisible(true);
    lblCreditIncrease->setString(text_format("+%d", me.deltaCredit));
    lblCreditTotal->setString(std::to_string(me.power));
    lblMyRank->setString(standing.line);
    load_title_crest(sprMyRankTitle, standing.title);
    sprMyRankTitle->setPosition(crowned ? crownedCrestPlace : crestPlace);
    myAvatar->setAvatar(standing.rankInTitle, me.avatar, me.gender, me.title);
    myAvatar->setSuperiorSubordinateRelationship(me.relationship);
    // An empty description leaves the label's present text standing.
    if (!me.desc.empty())
        lblRankDesc->setString(me.desc);
}

void UIRank::showTitle(RankTitle title) {
    show_picture(sprRankTitle, image_path("RANK_TITLE_IMG_FORMAT", title));
    sprRankTitle->setAnchorPoint({0.5f, 0});

    int from = 0, to = 0;
    ranks().getPowerRankRange(title, from, to);
    lblRankRange->setString(text_format("%s %d-%d", text("RANK_POWER_RANK"), from, to));
}

void UIRank::refreshArrows() {
    const auto offer = [](UIControlButton* arrow, bool on) {
        arrow->setVisible(on);
        arrow->setEnabled(on);
    };
    // With 5 pages, page 0 offers only the right arrow and page 4 only the left. With none, 0 < -1
    // fails too, and both arrows are hidden.
    offer(btnLeftArrow, pages.currentPage > 0);
    offer(btnRightArrow, pages.currentPage < RankTabViewCtrl::getPageCount() - 1);
}

/// To where the title begins, which needn't be the start of a page.
void UIRank::jumpToOwnTitle() {
    const RankTitle title = ranks().getMyRankInfo().title;
    if (!has_rank_number(title))
        return toast("RANK_NOT_IN_RANK");

    // Two ranks share a column, so total ranks 30 and 31 both fall in column 15.
    const int column = ranks().convertTitleRankToTotalRank(title, 0) / 2;
    // Offsets run from 0 at the start down to a negative end. For a column at x 3000 and an end at
    // -2400, the larger of -3000 and -2400 is taken and the list stops at its end. Content
    // narrower than the view may have a positive minimum; capping that at 0 keeps the list at its
    // start.
    const float last = std::min(rankTabView->minContainerOffset().x, 0.f);
    // A page scroll still under way would otherwise compete with the jump for the same offset.
    rankTabView->stopAllActions();
    rankTabView->setContentOffset({std::max(-rankTabView->getCellOffsetWithIndex(column).x, last), 0}, true);
    // The arrows, and the next opening, go on from there.
    pages.currentPage =
        std::clamp(column / RankTabViewCtrl::columns, 0, std::max(RankTabViewCtrl::getPageCount() - 1, 0));
}

} // namespace qelvo
