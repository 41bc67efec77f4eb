/*
 * Lets the player look through the VIP levels: a row of icons picks one, and a table, a picture
 * and a title follow it. The choice is kept in selected, which counts from 0, while the VIP
 * manager counts levels from 1. An icon touched or a level button pressed changes selected and
 * leads to setLevel, which hands the level to the table's own controller. The progress part
 * follows the player's own level and charge instead, and is rewritten when either changes.
 */
#include "Logic/UI/Wnd/Shop/UIVipPrivileges.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Shop/UICellVipIcon.h"
#include "Logic/UI/Ctrl/Shop/UICellVipPrivileges.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Wnd/Shop/UIDiamondMall.h"

namespace qelvo {

namespace {

constexpr size_t privilegesInRow = 3;

VipManager& vip() {
    return *client().getVipManager();
}

} // namespace

// The privileges

void TabviewVipPrivilegesCtrl::init(UITableView& privilegeTable) {
    table = &privilegeTable;
    attachTo(*table);

    subscriptions.listen(table->effectEndEvent, [this](Towards towards) {
        // Passes the end of the slide out alone, or the slide in started below could set off
        // another when it ends.
        if (towards != EFFECT_OUT)
            return;
        rows = nextRows;
        table->reloadData();
        table->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
    });
}

// Fills nextRows and leaves rows as it is, because the table still shows and counts the old rows
// while they slide out. The listener in init swaps them when that ends, so of two calls during one
// slide the later level wins.
void TabviewVipPrivilegesCtrl::setVipLevel(int level) {
    nextRows.clear();
    for (const int id : vip().getVipPrivilege(level).privileges) {
        // Starts a new row at the first id and after each full one: seven ids give rows of 3, 3
        // and 1.
        if (nextRows.empty() || nextRows.back().size() == privilegesInRow)
            nextRows.emplace_back();
        nextRows.back().push_back(id);
    }
    table->playEffect(EFFECT_OUT, RIGHT_TO_LEFT);
}

unsigned TabviewVipPrivilegesCtrl::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(rows.size());
}

void TabviewVipPrivilegesCtrl::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* row = dynamic_cast<UICellVipPrivileges*>(cell))
        row->setContent(rows[index]);
}

// The window

UIVipPrivileges::UIVipPrivileges() {
    bind("tabviewVipIcon", tabviewVipIcon);
    bind("tabviewPrivileges", tabviewPrivileges);
    bind("sprAd", sprAd);
    bind("sprProgress", sprProgress);
    bind("lblCurrentVipLevel", lblCurrentVipLevel);
    bind("lblNextCost", lblNextCost);
    bind("lblNextLevel", lblNextLevel);
    bind("lblVipMax", lblVipMax);
    bind("lblVipPrivileges", lblVipPrivileges);
    bind("layerNext", layerNext);
    bindOptional("layerProgress", layerProgress);
    bind("btnCharge", btnCharge);
    bind("flyContainer", flyContainer);
    for (auto& [name, sprite] : lights.sprites)
        bindOptional(name, sprite);

    on("onClickBtnBack", [this] { popup.out(); });
    on("onClickedBtnCharge", [] { open_diamond_mall(GoodsType::diamond); });
    // Level 3 picks index 2. Level 0 is raised to 1 first, so the index can't become -1.
    on("onClickedBtnCurrentVip", [this] { select(std::max(vip().getVipLevel(), 1) - 1); });
    on("onClickedBtnNextVip", [this] {
        // The level itself is the index of the next one: at level 3, index 3 shows level 4.
        if (vip().getVipLevel() < vip().getMaxVipLevel())
            select(vip().getVipLevel());
    });
}

void UIVipPrivileges::onLoaded() {
    attachTo(*tabviewVipIcon);
    privileges.init(*tabviewPrivileges);
    popup.init(*this, flyContainer);
    registerListenEvent(vip().onVipLevelChanged, [this] { showProgress(); });
    registerListenEvent(client().player.onChargeChanged, [this] { showProgress(); });
}

void UIVipPrivileges::onShow() {
    // A level above the table's shows the highest that it has.
    const int level = std::min(vip().getVipLevel(), vip().getMaxVipLevel());
    // Without a VIP level the last choice stays, at first index 0, and the icons aren't scrolled.
    if (level >= 1)
        selected = level - 1;

    refresh();
    popup.in();
    if (level >= 1)
        tabviewVipIcon->setOffsetByIndex(selected);
}

void UIVipPrivileges::select(int index) {
    if (std::exchange(selected, index) != index)
        refresh();
}

void UIVipPrivileges::refresh() {
    lights.start();
    chargeStar.circle(*btnCharge);
    tabviewVipIcon->reloadData(true);
    setLevel(selected + 1);
    showProgress();
}

void UIVipPrivileges::showProgress() {
    const int level = vip().getVipLevel();
    const bool atTop = level >= vip().getMaxVipLevel();
    lblCurrentVipLevel->setString(text("VIP_CURRENT_LEVEL", level));
    layerNext->setVisible(!atTop);
    lblVipMax->setVisible(atTop);
    // Leaves before level + 1 is looked up, as the table has no such level.
    if (atTop)
        return sprProgress->setScaleX(1);

    const int next = level + 1;
    const long long need = vip().getVipPrivilege(next).charged_diamonds;
    const long long had = client().player.getTotalChargeDiamonds();
    lblNextLevel->setString(text("VIP_CAN_LEVEL_UP", next));
    // With 1000 diamonds needed and 750 charged, the label says 250.
    lblNextCost->setString(std::to_string(need - had));
    sprProgress->setScaleX(ratio(static_cast<double>(had), static_cast<double>(need)));
}

void UIVipPrivileges::setLevel(int level) {
    if (level < 1 || level > vip().getMaxVipLevel())
        return;

    // Check marks are set while cells are filled, so the icons must be filled again once selected
    // has changed.
    tabviewVipIcon->reloadData(true);
    privileges.setVipLevel(level);
    load_picture(sprAd, image_path("VIP_AD_PATH", level));
    lblVipPrivileges->setString(text("VIP_PRIVILEGES", level));
}

unsigned UIVipPrivileges::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(vip().getMaxVipLevel());
}

void UIVipPrivileges::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* icon = dynamic_cast<UICellVipIcon*>(cell)) {
        icon->setContent(image_path("VIP_LEVEL_ICON", static_cast<int>(index) + 1));
        icon->setCheck(static_cast<int>(index) == selected);
    }
}

void UIVipPrivileges::onTabCellTouched(UICellBase* cell) {
    const int index = static_cast<int>(cell->getIdx());
    if (std::exchange(selected, index) != index)
        setLevel(index + 1);
}

} // namespace qelvo
