/*
 * Shows each arena with the fight points it is for, the player's own fight points and a pet, and
 * leads on to the "arena" window. The constructor has the pets' figures read ahead and onLoaded
 * places them once, while each show writes the texts anew. Texts and taps go by a group's position
 * in the table, the figures by arena id.
 */
#include "Logic/UI/Wnd/Arena/Ladder/UIArenaEnter.h"

#include "Engine/Controls/Control.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Managers/Arena/ArenaManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

constexpr engine::Color3 inRange = colors::white, outOfRange = colors::warningRed;
// A limit in bytes, not in characters: 31 bytes hold ten characters of three bytes each.
constexpr size_t rangeBytes = 31;

} // namespace

UIArenaEnter::UIArenaEnter() {
    bind("lblNotice%d", lblNotice);
    bind("nodeNpc%d", nodeNpc);
    bind("lblAvatarFightPoint", lblAvatarFightPoint);
    bind("flyContainer", flyContainer);
    on("onClickBtnEnter", &UIArenaEnter::onClickBtnEnter);
    on("onClickBtnBack", [this] { popup.out(); });

    std::vector<int> pets;
    for (const ArenaGroupInfo& group : client().arenaManager.getArenaGroupInfos())
        pets.push_back(group.showNpc);
    read_stage_figures_ahead(pets);
}

void UIArenaEnter::onLoaded() {
    placeFigures();
    popup.init(*this, flyContainer);
}

void UIArenaEnter::placeFigures() {
    ArenaGroupInfo group; // an arena that the table lacks gets the pet of the one before
    for (int id = 0; id < arenaCount; ++id) {
        client().arenaManager.getArenaGroupInfo(id, group);
        if (const auto figure = make_stage_figure(display_pet(group.showNpc))) {
            figure->setPosition(nodeNpc[id]->getPosition());
            // The position comes from nodeNpc but the parent from the label, so both must lie in
            // the same coordinate space.
            lblNotice[id]->getParent()->addChild(figure.get());
        }
    }
}

void UIArenaEnter::onShow() {
    refresh();
    popup.in();
    menuCover.set(true);
}

void UIArenaEnter::onHide() {
    menuCover.set(false);
}

void UIArenaEnter::refresh() {
    const int fightPoint = client().player.getFightPoint();
    const auto& groups = client().arenaManager.getArenaGroupInfos();
    // Stops at the shorter of the two, so a short table leaves the remaining labels as they were.
    for (int i = 0; i < arenaCount && i < std::ssize(groups); ++i) {
        const ArenaGroupInfo& group = groups[i];
        const std::string range = group.hasMaximum()
                                      ? text("ARENA_ENTER_RANGE_A", group.minFightPoint, group.maxFightPoint)
                                      : text("ARENA_ENTER_RANGE_B", group.minFightPoint);
        lblNotice[i]->setString(cut_utf8(range, rangeBytes));
        // The colour is only a hint: the tap handler doesn't look at fight points.
        lblNotice[i]->setColor(group.admits(fightPoint) ? inRange : outOfRange);
    }
    lblAvatarFightPoint->setString(std::to_string(fightPoint));
}

void UIArenaEnter::onClickBtnEnter(engine::Control* sender, unsigned) {
    const auto& groups = client().arenaManager.getArenaGroupInfos();
    const int row = sender->getTag();
    // The tag is a row of the table, and only that row gives the arena's id. A tap while "arena"
    // is already opening does nothing.
    if (row >= 0 && row < std::ssize(groups) && !client().uiSystem.isWndOpening("arena"))
        client().uiSystem.openWnd("arena", {groups[row].arenaId});
}

} // namespace qelvo
