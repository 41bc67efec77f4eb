/*
 * Turns taps on lenders' pets into changes of the boss team. A tap builds a team member from the
 * row's data and offers it to the manager, whose answer tells whether the pet went in, was in
 * already or found no room; the figure, the mark in the row and the totals then follow. The
 * formation's own callbacks reach the same team from the other side, by swapping or removing a
 * position. The rows belong to the current tab and are replaced at each show.
 */
#include "Logic/UI/Wnd/Arena/Boss/WorldBossTableView.h"

#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Arena/Boss/UICellWorldBossPlayerInfo.h"
#include "Logic/UI/Ctrl/Team/UITeamCtrl.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

namespace {

/// False, after a toast, for a player who has helped enough.
bool still_helps(const NpcOfCell& lender) {
    // Own pets have neither of the two sources checked here, so they pass without a limit.
    const WorldBossManager& boss = client().worldBossManager;
    if (lender.source == FightTeam::conqueror && boss.getConquerorTimesLeft() < 1) {
        toast("WORLD_BOSS_CONQUORER_TIMES_OUT");
        return false;
    }
    if (lender.source == FightTeam::helper && boss.getHelperTimesLeft(lender.playerId) < 1) {
        toast("WORLD_BOSS_PLAYER_TIMES_OUT");
        return false;
    }
    return true;
}

} // namespace

void WorldBossTableView::init(UITableView& list, UITeamCtrl& formation) {
    table = &list;
    attachTo(list);

    teamCtrl = &formation;
    teamCtrl->setFuncCallBack(
        [](UITeamCtrl::Position from, UITeamCtrl::Position to) {
            client().worldBossManager.fightTeamSwap(from, to);
        },
        [this](UITeamCtrl::Position pos) { takeOut(pos); });
    teamCtrl->setFightAndRentNumber(0, 0);
}

void WorldBossTableView::show(SelectCheckType newTab) {
    // The tab picks the rows and the rows give the table its count, so both must be set before the
    // reload.
    tab = newTab;
    rows = tab == ownTab ? own_boss_lenders() : other_boss_lenders();
    table->reloadData(false);
    table->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

void WorldBossTableView::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* row = dynamic_cast<UICellWorldBossPlayerInfo*>(cell); row && index < rows.size())
        row->setCell(rows[index]);
}

void WorldBossTableView::onTabCellTouched(UICellBase* touched) {
    auto* cell = dynamic_cast<UICellWorldBossPlayerInfo*>(touched);
    if (!cell || cell->getIdx() >= rows.size() || cell->getSelectIndex() == UICellWorldBossPlayerInfo::noSlot)
        return;

    toggle(*cell, cell->getSelectIndex());
    showTotals();
    // Clears the tapped slot, so that a later touch on the row that hits no pet isn't taken for
    // this one again.
    cell->setSelectIndex(UICellWorldBossPlayerInfo::noSlot);
}

void WorldBossTableView::toggle(UICellWorldBossPlayerInfo& cell, int slot) {
    const NpcOfCell& lender = rows[cell.getIdx()];
    if (!still_helps(lender) || slot >= std::ssize(lender.pets))
        return;

    const CellPets& pet = lender.pets[slot];
    FightTeam member{.playerId = lender.playerId,
        .petId = pet.petId,
        .source = lender.source,
        .typeId = pet.typeId,
        .level = pet.level,
        .spend = pet.rent,
        .cellIndex = static_cast<int>(cell.getIdx()),
        .indexInCell = slot};

    // An answer of 0 or more is the position that the pet has taken. Otherwise, unless the team is
    // full, it is the complement of the position where the pet stands already: position 2 comes as
    // -3, and ~-3 is 2 again. The complement keeps position 0 distinct, as -1.
    const int answer = client().worldBossManager.setFightTeam(member);
    if (answer >= 0) {
        setFigure(answer, &member);
        cell.setBattleNowShowAtIndex(slot, true);
    } else if (answer != WorldBossManager::teamIsFull) {
        takeOut(~answer);
        setFigure(~answer, nullptr);
    }
}

void WorldBossTableView::emptyTeam() {
    for (int pos = 0; pos < WorldBossManager::teamSize; ++pos) {
        takeOut(pos);
        setFigure(pos, nullptr);
    }
}

void WorldBossTableView::takeOut(int pos) {
    WorldBossManager& boss = client().worldBossManager;
    FightTeam member;
    // Read before the removal, because the member's source, row and slot are needed afterwards to
    // clear its mark.
    boss.getFightTeamByPos(member, pos);
    boss.cancaleFightTeam(pos);
    showTotals();

    // The own tab lists the conqueror's pets too, so only helpers belong to the other one. A
    // member from the tab that isn't shown has no mark in the present rows, and its row number
    // would hit a wrong cell.
    const SelectCheckType itsTab = member.source == FightTeam::helper ? otherTab : ownTab;
    if (itsTab != tab)
        return;
    if (auto* cell = table->cellInView<UICellWorldBossPlayerInfo>(member.cellIndex))
        cell->setBattleNowShowAtIndex(member.indexInCell, false);
}

void WorldBossTableView::setFigure(int pos, const FightTeam* member) {
    // Without a member the position is set to no figure, which empties it.
    teamCtrl->setFigure(member ? display_pet(member->typeId, member->level) : nullptr,
        static_cast<UITeamCtrl::Position>(pos));
}

void WorldBossTableView::showTotals() {
    const WorldBossManager& boss = client().worldBossManager;
    teamCtrl->setFightAndRentNumber(boss.getFightPoint(), boss.getRentnumber());
}

} // namespace qelvo
