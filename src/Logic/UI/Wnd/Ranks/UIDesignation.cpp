/*
 * Lets the player browse designations by series and kind, look at one in detail, and wear it or
 * take it off. Control runs downwards: changeSeries() calls refreshList(), which selects the first
 * row, and selectRow() hands its id to showDetail(), which fills the right side. The window is
 * itself the source of the left table, while specialRows feeds the table of effects. selectedRow
 * is a place in the filtered list and selectedId the designation shown; both are reset on a change
 * of series. The figure preview alters looks shared by all pets of a type, so it must be closed
 * again.
 */
#include "Logic/UI/Wnd/Ranks/UIDesignation.h"

#include "Core/Npc/NpcModule.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"
#include "Logic/UI/Ctrl/Menus/UIPullDownMenu.h"
#include "Logic/UI/Ctrl/Pets/Detail/UIPetDetailInfo.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesig.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Tips/Tips.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr engine::Color3 chosenPage = colors::white, otherPage = colors::grey;

DesignationManager& manager() {
    return client().designationManager;
}

// The flag goes first, so that the refresh already finds it cleared.
void clear_hint() {
    manager().setHitTip(false);
    client().getHintManager()->onRefreshHint(HintManager::designation);
}

// A reading of one series taken on construction. What the manager doesn't fill in stays 0.
struct SeriesProgress {
    explicit SeriesProgress(int series) { manager().getDesigSeriesData(series, exp, level, levelPoint); }

    int exp = 0, level = 0, levelPoint = 0;
};

// The property comes as a share and as a fixed number, each looked up under its own type. One that
// the manager doesn't supply counts as 0, so both parts still appear: 5 and 0 are passed on as
// "5", "%", "+", "0".
std::string base_property_text(int id, DesigScriptFuncType percentType, DesigScriptFuncType numberType) {
    int percent = 0, number = 0;
    manager().getDesigBasePropertyValue(id, percentType, percent);
    manager().getDesigBasePropertyValue(id, numberType, number);
    return cut_utf8(text("DESIG_BASE_PROPERTY", percent, "%", "+", number), 63);
}

std::string acquire_text(int id) {
    std::vector<DesigConditionProgress> conditions;
    manager().getGettedConditions(id, conditions);
    return conditions_text(conditions, " ");
}

} // namespace

UIDesignation::UIDesignation() {
    bind("layerLeft", layerLeft);
    bind("btnPVE", btnPVE);
    bind("btnPVP", btnPVP);
    bind("sprHighlight", sprHighlight);
    bind("SeriesLV", lblSeriesLevel);
    bind("sprExp", sprExp);
    bind("barEXP", barEXP);
    bind("layerProgress", layerProgress);
    bind("sprProgress", sprProgress);
    bind("tabviewDesigs", tabviewDesigs);
    bind("pulldownSift", pulldownSift);

    bind("layerRight", layerRight);
    bindOptional("nodeDetail", nodeDetail);
    bindOptional("lblNoTitle", lblNoTitle);
    bind("baseDesigFigure", baseDesigFigure);
    bind("lblGettedCondition", lblGettedCondition);
    bind("lblLife", lblLife);
    bind("lblFight", lblFight);
    bind("lblBaseUsage", lblBaseUsage);
    bind("tabviewSpecial", tabviewSpecial);
    bind("btnEquip", btnEquip);
    bind("btnPlayerFigure", btnPlayerFigure);
    bind("btnDesigNpcKind", btnDesigNpcKind);
    bind("nodeNpcFigure", nodeNpcFigure);
    bind("npcFigure", npcFigure);

    // The panels move out first; the window is hidden only when they have finished.
    on("onClickBtnExit", [this] { panels.hideAction([this] { hide(); }); });
    on("onPageBtnPVE", [this] { changeSeries(DESIG_SERIES_PVE); });
    on("onPageBtnPVP", [this] { changeSeries(DESIG_SERIES_PVP); });
    on("onBtnClickedExpTip", [this] { showExpTip(); });
    on("onClickBtnEquip", &UIDesignation::onClickBtnEquip);
    on("onClickBtnFigure", &UIDesignation::showFigure);
    on("onButtonCloseFigure", &UIDesignation::closeFigure);
    on("onBtnClickedDesigNpcKind", [this] { showKinds(); });
}

void UIDesignation::onLoaded() {
    // Two tables, two sources: this window answers for the designations only, which is why its
    // cell methods ignore the table they are given.
    attachTo(*tabviewDesigs);
    specialRows.attachTo(*tabviewSpecial);
    barEXP->useSprite(layerProgress, sprProgress);
    nodeNpcFigure->setVisible(false);
    btnEquip->setTitleLabelString(text("DESIG_BTN_EQUIP"));
    panels.add(layerLeft, UIWndAction::left);
    panels.add(layerRight, UIWndAction::right);

    // The choices stand in the order of DesignationType.
    pulldownSift->initMenu({text("DESIG_BTN_SIFT"), text("DESIG_SIFT_DEFENSE"), text("DESIG_SIFT_ATTACK"),
        text("DESIG_SIFT_CONTROL"), text("DESIG_SIFT_CALL"), text("DESIG_SIFT_LUCK"),
        text("DESIG_SIFT_ALL")});
    pulldownSift->setCallBackFunc([this](int choice) {
        const auto chosen = static_cast<DesignationType>(choice);
        // Choosing the same kind again keeps the list and the selection. A real change starts over
        // at the first row.
        if (std::exchange(kind, chosen) != chosen)
            refreshList();
    });
    pulldownSift->show();

    registerListenEvent(client().player.onDesignationChanged, [this] {
        if (!isVisible())
            return;
        // The list isn't filtered anew, so selectedRow still fits and the scroll position can be
        // kept. A hidden window needs none of this, as onEnter() builds everything again.
        tabviewDesigs->reloadData(true);
        showSeriesLine();
        refreshDetail();
    });
}

void UIDesignation::onEnter() {
    UIWndBase::onEnter();
    // Opens on the series of the worn designation. If that has no valid series, PVE is shown.
    const int wornSeries = manager().getDesignationSeriesType(manager().getEquipedDesigID());
    changeSeries(manager().isValidDesigSeriesType(wornSeries) ? wornSeries : DESIG_SERIES_PVE);
}

void UIDesignation::onShow() {
    panels.showAction();
    clear_hint();
}

void UIDesignation::onHide() {
    // Needed even if the player never closed the preview: the title would otherwise stay on the
    // looks of the pet's type.
    closeFigure();
    clear_hint();
    manager().clearNewDesigId();
}

// The series

void UIDesignation::changeSeries(int newSeries) {
    series = newSeries;
    // Makes showDetail() see a change even if the same designation is selected again, so that
    // details from an earlier opening are replaced.
    selectedId = -1;
    refreshList();
    showSeriesLine();

    const bool pve = series == DESIG_SERIES_PVE, pvp = series == DESIG_SERIES_PVP;
    sprHighlight->setPosition(pve ? btnPVE->getPosition() : pvp ? btnPVP->getPosition() : engine::Point());
    btnPVE->setLabelColor(pve ? chosenPage : otherPage);
    btnPVP->setLabelColor(pvp ? chosenPage : otherPage);
    if (pve || pvp)
        load_picture_key(sprExp, pve ? "DESIG_SMALL_EXP_PVE" : "DESIG_SMALL_EXP_PVP");
}

void UIDesignation::showSeriesLine() {
    const SeriesProgress progress(series);
    // At least 1, so that the bar never gets an empty range, and the progress is capped to it: 120
    // of 100 is drawn as 100 of 100, and 40 of 0 as 1 of 1.
    const int room = std::max(progress.levelPoint, 1);
    lblSeriesLevel->setString(level_text(progress.level));
    barEXP->setProgress(std::min(progress.exp, room), room, false, true);
}

void UIDesignation::showExpTip() const {
    const SeriesProgress progress(series);
    const std::string title =
        cut_utf8(text("DESIG_EXP_NUMBER_TIP", manager().getDesigSeriesName(series)), 31);
    // The raw figures, without the bar's limits, so 120 of 100 reads "120/100" here.
    const std::string summary = text_format("%d/%d", progress.exp, progress.levelPoint);
    const std::string detail = series == DESIG_SERIES_PVE   ? text("DESIG_SERIES_PVE_GETTED")
                               : series == DESIG_SERIES_PVP ? text("DESIG_SERIES_PVP_GETTED")
                                                            : "";
    show_tips(title, summary, detail);
}

// The list

void UIDesignation::refreshList() {
    // Before the reload, so that no cell is drawn as selected by its old place, and so that
    // selectRow(0) doesn't return early.
    selectedRow = -1;
    designations = manager().siftDesignation(series, kind);
    tabviewDesigs->reloadData();
    tabviewDesigs->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
    // -1 hides the detail and shows the note that there is no title, where the layout has them.
    if (designations.empty())
        showDetail(-1);
    else
        selectRow(0);
}

void UIDesignation::selectRow(int row) {
    if (row == selectedRow)
        return;
    const int id = designations[row].id;
    // The very first selection is made by refreshList() and not by a touch, so it doesn't count as
    // having seen the designation and its "new" mark stays. Every later selection removes the
    // mark.
    const bool seen = !std::exchange(firstSelection, false);
    if (seen)
        manager().removeNewDesigId(id);

    // Swaps the selection and repaints the row that loses it. A row out of view has no cell here
    // and gets its look from onCellAtIndex() when it appears.
    if (auto* previous = tabviewDesigs->cellInView<UICellDesig>(std::exchange(selectedRow, row))) {
        previous->playClickedEffect(false, false);
        previous->setCellDark(true);
    }
    if (auto* cell = tabviewDesigs->cellInView<UICellDesig>(row)) {
        cell->playClickedEffect(true, false);
        cell->setCellDark(false);
        if (seen)
            cell->removeHint();
    }
    showDetail(id);
}

unsigned UIDesignation::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(designations.size());
}

void UIDesignation::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<UICellDesig*>(cell);
    if (!row)
        return;
    const int id = designations[index].id;
    const bool selected = static_cast<int>(index) == selectedRow;
    // Selected or not, the look is set each time, since the cell may have shown another row
    // before.
    row->playClickedEffect(selected, true);
    row->setDesignation(id, manager().isNewGetDesig(id));
    row->setCellDark(!selected);
}

void UIDesignation::onTabCellTouched(UICellBase* cell) {
    selectRow(static_cast<int>(cell->getIdx()));
}

// The selected designation

void UIDesignation::showDetail(int id) {
    // Ids start at 1; anything lower means that nothing is selected. Visibility is set even if the
    // id hasn't changed.
    if (nodeDetail)
        nodeDetail->setVisible(id >= 1);
    if (lblNoTitle)
        lblNoTitle->setVisible(id < 1);
    if (std::exchange(selectedId, id) != id)
        refreshDetail();
}

// Reads everything from the manager again, so it also serves when the worn designation changes
// while the selection stays. With nothing selected it returns and leaves the old contents.
void UIDesignation::refreshDetail() {
    if (selectedId < 1)
        return;
    using enum DesigScriptFuncType;
    std::string usage;
    manager().getDesigUsageDesc(selectedId, usage);

    baseDesigFigure->setDesignation(selectedId, false);
    lblGettedCondition->setString(acquire_text(selectedId));
    lblLife->setString(base_property_text(selectedId, lifePercent, lifeNumber));
    lblFight->setString(base_property_text(selectedId, fightPercent, fightNumber));
    lblBaseUsage->setString(usage);
    specialRows.setDesignation(selectedId);
    tabviewSpecial->reloadData();

    const bool worn = selectedId == manager().getEquipedDesigID();
    btnEquip->setTitleLabelString(text(worn ? "DESIG_BTN_UNEQUIP" : "DESIG_BTN_EQUIP"));
    // Below 1 there is no figure for this designation and the player's gender, and the button
    // answers with a toast.
    btnPlayerFigure->setEnabled(figureType() >= 1, [] { toast("DESIG_TIP_NOFIGURE"); });
    btnDesigNpcKind->setVisible(manager().hadDesigNpcKind(selectedId));
}

int UIDesignation::figureType() const {
    // A gender of 0 counts as male.
    const bool male = !client().player.getCharacter().gender;
    return manager().getDesignationFigureID(selectedId, male);
}

void UIDesignation::showFigure() {
    if (figureType() < 1)
        return;
    // Takes the title off the previous figure before its pointer is replaced; afterwards that pet
    // could no longer be reached.
    closeFigure();
    figure = display_pet(figureType());
    // Goes before setContent(), so that the figure is handed over with its title already on.
    client().npcModule.setDesignationInfo(*figure, selectedId);

    nodeNpcFigure->setVisible(true);
    npcFigure->setContent(figure);
    npcFigure->show();
    npcFigure->showMainNpcInfo(false);
}

void UIDesignation::closeFigure() {
    nodeNpcFigure->setVisible(false);
    // The title hangs on the looks of the type, and all its pets would go on wearing it.
    if (const auto shown = std::exchange(figure, nullptr))
        client().npcModule.setDesignationInfo(*shown, 0);
}

void UIDesignation::showKinds() const {
    std::string title, list;
    std::vector<std::string> kinds;
    // False means that there are no kinds to show, and no tip appears. Otherwise the names are
    // joined with commas, as in "A,B,C".
    if (!manager().getDesigNpcKind(selectedId, title, kinds))
        return;
    for (const std::string& name : kinds)
        list += list.empty() ? name : "," + name;
    show_tips(title, "", list);
}

void UIDesignation::onClickBtnEquip() {
    const int id = selectedId;
    if (id < 1)
        return;
    // The list also holds designations that haven't been acquired; they can be viewed but not
    // worn.
    if (!manager().isAcquireThisDesignation(id))
        return toast("DESIG_EQUIP_UNGETTED");

    // The second argument is true to put it on and false to take it off. With 12 worn, a click on
    // 12 sends false and one on 15 sends true. The button's text changes only with the answer,
    // when refreshDetail() compares again.
    manager().requestWear(id, id != manager().getEquipedDesigID(), alive.only([this](const auto*) {
        tabviewDesigs->reloadData(true);
        refreshDetail();
    }));
}

} // namespace qelvo
