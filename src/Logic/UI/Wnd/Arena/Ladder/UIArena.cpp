/*
 * Shows one arena's seats as a list and the player's standing beside it. Each showing requests the
 * seats; the reply is turned into layers, and those into table rows that refer back to their layer
 * by index. The labels are then filled from the player's own data and the arena's group. A failed
 * challenge and a return to the game go through the same request, so the list is rebuilt in one
 * place.
 */
#include "Logic/UI/Wnd/Arena/Ladder/UIArena.h"

#include "Core/Protocols/Messages/Arena/Arena.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/Arena/ArenaManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Arena/Seats/UICellArena.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

constexpr float scrollSeconds = 1;
// Counted in bytes, not characters: 63 bytes hold 63 plain letters, but just 21 characters of
// three bytes each.
constexpr size_t lineBytes = 63;

constexpr const char* listNames[] = {"ARENA_ENABLE_COPPER", "ARENA_ENABLE_GOLD", "ARENA_ENABLE_DIAMONDS"};

void set_line(engine::LabelTTF* label, const std::string& line) {
    label->setString(cut_utf8(line, lineBytes));
}

} // namespace

UIArena::UIArena() {
    bind("lblNotice", lblNotice);
    bind("lblCurRank", lblCurRank);
    bind("lblFight", lblFight);
    bind("lblRemainCount", lblRemainCount);
    bind("lblListName", lblListName);
    bind("tabView", tabView);
    bind("btnAward", btnAward);
    on("onClickBtnBack", [this] { hide(); });
    on("onClickBtnAward", [this] { client().uiSystem.openWnd("arena_award", {arenaId}); });
}

void UIArena::onLoaded() {
    lblFight->setString(std::to_string(client().player.getFightPoint()));
    attachTo(*tabView);

    registerListenEvent(client().arenaManager.eventChallengeFailed, [this] { onShow(); });
    afterEachReturn([this] { onShow(); }); // a new day brings new challenges
}

void UIArena::onShow() {
    if (getWndArgs().empty())
        return;

    arenaId = static_cast<int>(getWndArgs()[0]);
    btnAward->setTitleLabelString(text("ARENA_AWARD_DESC"));
    // An id of -1 stands for no arena, so nothing is requested.
    if (arenaId != -1)
        client().arenaManager.requestSeats(
            arenaId, alive.only([this](const ResponseArenaCatalog& reply) { showSeats(reply); }));
}

void UIArena::showSeats(const ResponseArenaCatalog& reply) {
    // Taken before the layers are overwritten, as it is the only trace of where the open row was.
    const std::optional<int> formerRow = first_open_row(layers);
    layers = read_arena_layers(reply, client().player.getPlayerName());
    // Rows hold indexes into the layers, so the two are always replaced together, and before the
    // table reloads.
    rows = arena_rows(layers);
    const std::optional<int> openRow = first_open_row(layers);
    // If row 4 was open and still is, the list isn't scrolled; if row 3 is open now, it scrolls
    // there. The first test matters because two empty optionals compare equal, and no open row at
    // all mustn't count as unchanged.
    const bool isAsBefore = openRow && openRow == formerRow;
    tabView->reloadData(isAsBefore);
    showStanding();
    showArena();

    if (openRow && !isAsBefore)
        tabView->adjustPositionByIndex(*openRow, scrollSeconds);
}

void UIArena::showStanding() {
    const ArenaInfo& own = client().player.getArenaInfo();
    // This is the arena where the player has a seat, which may differ from the one on show;
    // showArena() looks up the latter.
    ArenaGroupInfo group;
    const bool hasSeat = client().arenaManager.getArenaGroupInfo(own.arenaId, group);
    // Layers count from 0 and are shown from 1, so index 0 reads as 1. Without a group the line is
    // emptied.
    set_line(lblCurRank, hasSeat ? text("ARENA_CURRANK", group.name, own.layerIndex + 1LL) : "");

    set_line(lblRemainCount, text("ARENA_REMAIN_TIMES", own.challengeTimes));
    // Red begins when no challenge is left: 1 is still sand, 0 is red.
    lblRemainCount->setColor(own.challengeTimes < 1 ? colors::warningRed : colors::sand);
}

void UIArena::showArena() {
    set_line(lblListName, arenaId >= 0 && arenaId < std::ssize(listNames) ? text(listNames[arenaId]) : "");

    ArenaGroupInfo group;
    // Without the group's data there are no limits to print, and the notice stays as it is.
    if (!client().arenaManager.getArenaGroupInfo(arenaId, group))
        return;
    set_line(lblNotice, group.hasMaximum()
                            ? text("ARENA_ENABLE_NOTICE_A", group.minFightPoint, group.maxFightPoint)
                            : text("ARENA_ENABLE_NOTICE_B", group.minFightPoint));
    // Green or red tells whether the player's fight points are admitted to the arena on show,
    // whatever seat the player has now.
    lblNotice->setColor(group.admits(client().player.getFightPoint()) ? colors::green : colors::warningRed);
}

void UIArena::onCellAtIndex(engine::TableCell* tableCell, unsigned index) {
    auto* cell = dynamic_cast<UICellArena*>(tableCell);
    if (!cell || index >= rows.size())
        return;
    const ArenaRow& row = rows[index];

    cell->setTag(static_cast<int>(index));
    cell->setTouchable(false);
    cell->setArenaId(arenaId);

    // Table cells are used again for other rows, so these parts are switched off as well as on;
    // otherwise a row could keep the decoration of the one before.
    cell->setDecorateVisible(row.endsLayer);
    cell->setLayerHintVisible(row.endsLayer);
    cell->setLayerHintPath(image_path("LAYER_HINT", row.layer));
    cell->setChallengeLayerVisible(row.challengeMark.has_value());
    if (row.challengeMark)
        cell->setChallengeLayerAlignment(*row.challengeMark);
    cell->setBlueFrameState(row.frame);

    // The cell gets the whole layer's seats and the stretch that is its own: a first seat of 3 and
    // a count of 3 mean seats 3 to 5.
    cell->setArenaNodes(layers[row.layer].seats, row.firstSeat, row.seatCount);
}

} // namespace qelvo
