/*
 * Runs the exchange of souls: one table collects those received, the other sends them to followed
 * players. Loading requests the soul info; its arrival requests the follow list, and a change of
 * that list fills the window through refresh. From then on leftSoul is visible, which doubles as
 * the mark that later soul info just redraws the lists. Row counts and cells come straight from
 * the managers, so no copy has to be kept in step, but an index can be out of date by the time it
 * is used.
 */
#include "Logic/UI/Wnd/Carnival/UIExchangeSoul.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/Carnival/ExchangeSoulManager.h"
#include "Logic/Managers/Carnival/SoulManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Ctrl/Carnival/SoulCells.h"
#include "Logic/UI/Ctrl/Fights/UISoulBar.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Motion/UIFlyNode.h"

namespace qelvo {

namespace {

/// As an entry's first carnival it is opened twice in a row, before the server's replies fill it.
constexpr int firstOwnRefresh = 3;
constexpr float removalSeconds = 0.2f;

ExchangeSoulManager& exchange() {
    return client().exchangeSoulManager;
}

const std::vector<ResponseFollowInfo>& followed() {
    return client().nearbyPlayerManager.getFollowList();
}

} // namespace

// Sending

void SendSoulTableViewCtrl::init(UITableView& sendTable, std::function<void()> afterSend) {
    table = &sendTable;
    onSent = std::move(afterSend);
    attachTo(*table);
}

unsigned SendSoulTableViewCtrl::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(followed().size());
}

void SendSoulTableViewCtrl::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<UICellSoulSend*>(cell);
    // The follow list is read live and can have become shorter than the table since the last
    // reload.
    if (!row || index >= followed().size())
        return;

    const ResponseFollowInfo& player = followed()[index];
    row->initUI(player.get_player_name(), player.get_title_id(), player.get_avatar(), player.get_gender(),
        player.get_level());
    row->setPlayerId(player.get_player_id());
    // Looked up on each fill, so filling the cell again after a send is enough to hide the button.
    row->setSendButtonVisible(!exchange().isInSendList(player.get_player_id()));
    row->setOnClick([this](int clicked) { send(clicked); });
}

void SendSoulTableViewCtrl::send(int index) {
    // The index stems from a cell and the follow list may have changed since, so it is checked
    // against the list as it is now. The sign is tested before the cast to size_t, which would
    // turn -1 into a huge index.
    if (index >= 0 && index < std::ssize(followed()))
        exchange().requestSendSoul(
            followed()[static_cast<size_t>(index)].get_player_id(), alive.only([this] { showSent(); }));
}

/// That player's button goes; after the last soul the others turn grey.
void SendSoulTableViewCtrl::showSent() {
    // Refills just the cells in view, so the scroll position stays; those that scroll in later go
    // through onCellAtIndex anyway.
    table->refreshCellInViewportWithFunc([this](UICellBase* cell) {
        if (cell)
            onCellAtIndex(cell, cell->getIdx());
    });
    onSent();
}

// The window

UIExchangeSoul::UIExchangeSoul() {
    bind("getSoulTableView", getSoulTableView);
    bind("sendSoulTableView", sendSoulTableView);
    bind("leftSoul", leftSoul);
    bind("soulBar", soulBar);
    bind("flyNode", flyNode);
    bind("lblGetEmpty", lblGetEmpty);
    bind("lblGetEmptySmall", lblGetEmptySmall);
    bind("lblSendEmpty", lblSendEmpty);
    bind("lblSendEmptySmall", lblSendEmptySmall);
    for (auto& [name, sprite] : lights.sprites)
        bindOptional(name, sprite);
}

void UIExchangeSoul::onLoaded() {
    attachTo(*getSoulTableView);
    sendRows.init(*sendSoulTableView, [this] { showSendsLeft(); });
    flyNode->initStatus();
    // Hidden until refresh() has filled the lists. onSoulInfo depends on it: if leftSoul started
    // out visible, the follow list would not be requested.
    leftSoul->setVisible(false);
    soulBar->setVisible(false);

    registerListenEvent(exchange().soulInfoUpdated, [this] { onSoulInfo(); });
    afterEachReturn([] { exchange().requestExchangeSoulInfo(); }); // on a new day souls can be sent again
    // Sent once the listener is in place, so that the reply can't be missed.
    exchange().requestExchangeSoulInfo();
}

void UIExchangeSoul::onEnter() {
    UIWndBase::onEnter();
    // Goes 1, 2, 3 and stays at 3: the first two entries leave the filling to the replies, and
    // each later one refreshes in onShow.
    timesEntered = std::min(timesEntered + 1, firstOwnRefresh);
}

void UIExchangeSoul::onShow() {
    lights.start();
    if (timesEntered == firstOwnRefresh)
        refresh();
}

void UIExchangeSoul::onSoulInfo() {
    if (leftSoul->isVisible())
        return showLists(true);

    NearbyPlayerManager& players = client().nearbyPlayerManager;
    // std::exchange returns the old value, so the listener is added on the first call alone. Soul
    // info may arrive again before the follow list does, and a second listener would run refresh
    // twice for each change.
    if (!std::exchange(followsList, true))
        registerListenEvent(players.onFollowListChanged, [this] { refresh(); });
    players.requestFollowList(true);
}

void UIExchangeSoul::refresh() {
    showLists(false);
    for (UITableView* table : {getSoulTableView, sendSoulTableView})
        table->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
    // From here on soul info takes the short way through showLists(true), which keeps the scroll
    // position and plays no effect.
    leftSoul->setVisible(true);
    soulBar->setVisible(true);
}

void UIExchangeSoul::showLists(bool keepOffset) {
    showEmptyTexts();
    showSendsLeft();
    SoulManager& souls = client().soulManager;
    // Sends the current counts round once more to whoever listens to soulChanged; this window sets
    // no count on soulBar itself.
    souls.soulChanged(souls.getCurSoulCount(), souls.getMaxSoulCount(), false);
    for (UITableView* table : {getSoulTableView, sendSoulTableView})
        table->reloadData(keepOffset);
}

void UIExchangeSoul::showEmptyTexts() {
    set_visible({lblGetEmpty, lblGetEmptySmall}, exchange().getExchangeSoulReceiveList().empty());
    set_visible({lblSendEmpty, lblSendEmptySmall}, followed().empty());
}

void UIExchangeSoul::showSendsLeft() {
    constexpr size_t textBytes = 127;
    const int left = exchange().getExchangeSoulInfo().remain;
    // With 3 left, the text is LEFT_SOUL with the 3 filled in; at 0 or below, it is
    // LEFT_SOUL_ZERO.
    leftSoul->setString(cut_utf8(text(left >= 1 ? "LEFT_SOUL" : "LEFT_SOUL_ZERO", left), textBytes));
}

// Collecting

unsigned UIExchangeSoul::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(exchange().getExchangeSoulReceiveList().size());
}

void UIExchangeSoul::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<UICellSoulGet*>(cell);
    if (!row)
        return;

    const SoulPlayerListInfo soul = exchange().getReceiveSoulListByIdx(static_cast<int>(index));
    row->initUI(soul.get_player_name(), client().nearbyPlayerManager.isFollowedPlayer(soul.get_player_id()),
        soul.get_title_id(), soul.get_avatar(), soul.get_gender(), soul.get_level());
    row->setPlayerId(soul.get_player_id());
    row->setOnClick([this](int clicked) { collect(clicked); });
}

void UIExchangeSoul::collect(int index) {
    exchange().requestReceiveSoul(index, alive.only([this](int place) {
        // Uses the place handed to the callback and not the clicked index, as other removals may
        // have moved the row while the request was under way.
        getSoulTableView->removeCellAction(static_cast<unsigned>(place), removalSeconds);
        // No reload follows a removal here, so the empty texts are brought up to date by hand for
        // when the last soul goes.
        showEmptyTexts();
    }));
}

} // namespace qelvo
