/*
 * Shows the inbox as a sorted table and sends a request for the row that is tapped. AwardsManager
 * holds the list; the controller keeps rows built from it, and the window rebuilds them on show
 * and whenever the list changes. A request by itself takes nothing out of the table: the row goes
 * when the manager reports awardRemoved. Rows and table have to change together, as cells are
 * filled by their index in rows.
 */
#include "Logic/UI/Wnd/Carnival/UIAwards.h"

#include "Core/Protocols/Messages/Carnival/Awards.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/Carnival/AwardsManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/Ctrl/Carnival/UICellAwards.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int inboxSize = 100;
constexpr int collectSound = 2024;
constexpr float removalSeconds = 0.2f;

constexpr RetText results[] = {
    {ResponseAward::collected, "AWARD_OBTAIN_SUCCESS"},
    {ResponseAward::unknown, "AWARD_NOT_EXIST"},
    {ResponseAward::tooManyPets, "PET_SHOP_PET_LIMIT"},
    {ResponseAward::notOpen, "AWARD_NOT_OPEN"},
    {ResponseAward::deleted, "AWARD_DELETE_SUCCESS"},
    {ResponseAward::vitalityFull, "AWARD_VP_OVER_NOT_OBTAIN"},
};

} // namespace

// The rows

void AwardCtrl::updateAwardCellInfoList(const AwardList& awards) {
    rows.clear();
    for (const auto& award : awards)
        rows.push_back(client().awardsManager.createAwardCellInfo(award));

    // Higher openState first, then lower id: the states are swapped between the two sides, the ids
    // are not. Rows with (state 1, id 3), (state 2, id 7) and (state 2, id 5) end up as ids 5, 7,
    // 3.
    std::sort(rows.begin(), rows.end(), [](const AwardCellInfo& a, const AwardCellInfo& b) {
        return std::tie(b.award->openState, a.award->id) < std::tie(a.award->openState, b.award->id);
    });
}

void AwardCtrl::removeAwardCell(UITableView& table, long long awardId) {
    const auto found = std::find_if(
        rows.begin(), rows.end(), [awardId](const AwardCellInfo& row) { return row.award->id == awardId; });
    if (found == rows.end())
        return;

    // The index is worked out before erase invalidates the iterator, and the row leaves the vector
    // before the table animates, so that the cell count already matches.
    const auto index = static_cast<unsigned>(found - rows.begin());
    rows.erase(found);
    table.removeCellAction(index, removalSeconds);
}

void AwardCtrl::requestAward(long long awardId) {
    // The reply's handler captures nothing of the window, so it can still tell the player the
    // result when the inbox has been closed meanwhile.
    client().awardsManager.requestAward(awardId, [](int ret) {
        if (ret == ResponseAward::collected)
            client().playSound(collectSound, false);
        toast_ret(ret, results, "UNKNOWN_ERROR");
    });
}

unsigned AwardCtrl::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(rows.size());
}

void AwardCtrl::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* row = dynamic_cast<UICellAwards*>(cell))
        row->setAwardInfo(rows[index]);
}

void AwardCtrl::onTabCellTouched(UICellBase* cell) {
    constexpr int deleteButton = 0;

    const Award& award = *rows[cell->getIdx()].award;
    const VitalityPoints& vp = client().player.getVP();
    // At 120 of 120 points, or above, the tap ends here without a request; at 119 it goes through.
    if (award.valueType == AwardValueType::vp && vp.getValue() >= vp.getMaxValue())
        return toast("AWARD_VP_OVER_NOT_OBTAIN");
    if (award.type != AwardType::information)
        return requestAward(award.id);

    // A letter is shown first, and the same request then deletes it. Its id is copied because the
    // row may be gone by the time a button is pressed.
    client().uiSystem.MsgBox(text("TITLE_OF_INFORMATION"), award.desc,
        [id = award.id](int button) {
            if (button == deleteButton)
                requestAward(id);
        },
        {text("BUTTON_DELETE"), text("BUTTON_CANCEL")});
}

// The window

UIAwards::UIAwards() {
    bind("flyContainer", flyContainer);
    bind("tabviewAwards", tabviewAwards);
    bind("lblAwardCount", lblAwardCount);
    on("onClickBtnClose", [this] { popup.out(); });
}

void UIAwards::onLoaded() {
    awards.attachTo(*tabviewAwards);
    popup.init(*this, flyContainer);

    AwardsManager& inbox = client().awardsManager;
    // Keeps the scroll position, since the list may change while the player is looking at it;
    // onShow passes false instead.
    registerListenEvent(inbox.awardListChanged, [this](const AwardList&) { showAwards(true); });
    registerListenEvent(inbox.awardRemoved, [this](long long id) {
        awards.removeAwardCell(*tabviewAwards, id);
        showCount();
    });
}

void UIAwards::onShow() {
    popup.in();
    menuCover.set(true);
    showAwards(false);
    tabviewAwards->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

void UIAwards::onHide() {
    menuCover.set(false);
}

void UIAwards::showAwards(bool keepOffset) {
    awards.updateAwardCellInfoList(client().awardsManager.getAwardList());
    showCount();
    tabviewAwards->reloadData(keepOffset);
}

void UIAwards::showCount() {
    // The limit is just displayed: the rows are not cut to 100 here.
    lblAwardCount->setString(text_format("%d / %d", awards.getRows().size(), inboxSize));
}

} // namespace qelvo
