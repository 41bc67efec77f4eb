/*
 * Shows a grid of player avatars in a small popup that fits itself to their number. The list
 * belongs to the nearby player manager and is read anew for the size, the row count and each row,
 * so no copy is kept here. On each showing the panel is measured first, then the table is
 * reloaded, then the whole pops up from nothing. It hides itself when a player on the world map
 * gets the focus.
 */
#include "Logic/UI/Wnd/Streets/UINearbyPlayerAvatarPanel.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/NineSlice.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Streets/UICellNearbyPlayerAvatar.h"
#include "Logic/UI/Lists/Grid.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr unsigned columns = UICellNearbyPlayerAvatar::slotCount, mostRowsInView = 3;
constexpr engine::Size avatarSize{94, 110}, border{36, 32};
constexpr float popSeconds = 0.1f;

const std::vector<ResponseNearbyPlayerDetail>& players() {
    return client().nearbyPlayerManager.getCurNearbyPlayerDetails();
}

} // namespace

UINearbyPlayerAvatarPanel::UINearbyPlayerAvatarPanel() {
    bind("container", container);
    bind("tabView", tabView);
    bind("sprBg", sprBg);
}

void UINearbyPlayerAvatarPanel::onLoaded() {
    attachTo(*tabView);
    tabView->ignoreAnchorPointForPosition(false);
    // With the anchor in the middle, adjustSizeAndPos can centre the table by giving it half of
    // the outer size.
    tabView->setAnchorPoint({0.5f, 0.5f});
    setTouchShield(false);
    registerListenEvent(client().getWorldBroadcast()->onWorldMapPlayerFocused, [this] { hide(); });
}

void UINearbyPlayerAvatarPanel::onShow() {
    adjustSizeAndPos();
    tabView->reloadData();
    setScale(0);
    runAction(engine::scale_to(popSeconds, 1));
}

// Seven players make five columns and two rows: the view is 470 by 220, and with the border the
// panel is 506 by 252. Two players need only 188 by 110, so 224 by 142 in all.
void UINearbyPlayerAvatarPanel::adjustSizeAndPos() {
    const auto across = static_cast<float>(std::min<size_t>(players().size(), columns));
    const auto down = static_cast<float>(std::min(numberOfCellsInTableView(tabView), mostRowsInView));
    const engine::Size view{across * avatarSize.width, down * avatarSize.height};
    const engine::Size whole{view.width + border.width, view.height + border.height};

    tabView->setContentSize(view);
    tabView->setPosition(whole.width / 2, whole.height / 2);
    container->setContentSize(whole);
    sprBg->setContentSize(whole);
}

bool UINearbyPlayerAvatarPanel::onTouchBegan(engine::Touch& touch) {
    if (UIWndBase::onTouchBegan(touch))
        hide();
    // Even the touch that closes the panel is not claimed.
    return false;
}

unsigned UINearbyPlayerAvatarPanel::numberOfCellsInTableView(engine::TableView*) {
    return grid_rows(players().size(), columns);
}

void UINearbyPlayerAvatarPanel::onCellAtIndex(engine::TableCell* cell, unsigned row) {
    auto* avatars = dynamic_cast<UICellNearbyPlayerAvatar*>(cell);
    if (!avatars)
        return;

    // A cell may have shown a fuller row before. Of seven players, row 1 has two, which take slots
    // 0 and 1; the other slots must stay empty.
    avatars->clearAllAvatars();
    for (int slot = 0; const ResponseNearbyPlayerDetail& player : grid_row(players(), columns, row))
        avatars->setAvatarInfo(
            slot++, client().nearbyPlayerManager.getNearbyPlayerCharacterInfo(player.get_player_id()));
}

} // namespace qelvo
