/*
 * Runs the part that evolving and fostering share: a list of pets, a stage with the chosen pet and
 * its next form, and the sacrifices below. A choice in the list reaches refreshSelection, which
 * sets up both figures, empties the sacrifices and lets the page add its own through
 * showSelection. While the page is locked, list and button take no input, so the figures stay put
 * during the flight from one to the other. Entering and hiding both clear the lock and whatever is
 * left of that flight.
 */
#include "Logic/UI/Wnd/Pets/Growth/ChangePage.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Input/Touch.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"

#include <array>

namespace qelvo {

namespace {
constexpr int spiritParticle = 2001, arrivalAnimation = 13;
constexpr float fadeSeconds = 0.3f, flightSeconds = 0.6f;
constexpr engine::Point arcLift{0, 180};

void showSacrificeNumber(engine::LabelTTF& label, const Sacrifices::Need& need) {
    label.setString(text_format("%s %d/%d", bare_name(need.sample->getName()), need.have, need.count));
    label.setColor(need_color(need.have >= need.count));
}
} // namespace

// The two tags have to differ from each other and from those of other children of the stage, since
// a figure is found again by its tag alone.
ChangePage::ChangePage(Page own, PetEvolveTableView::Rules rules, int targetTag, int nextTag)
    : GrowthPage(own), target{targetTag}, next{nextTag}, rows(rules) {
    bind("layerSacrifice%d", layerSacrifice, 1);
    bind("sprIcon%d", sprIcon, 1);
    bind("labNeed%d", labNeed, 1);
    bindOptional("labSacrificeLevel%d", labSacrificeLevel, 1);
    // The selectors count from 1, the sacrifices from 0.
    on("onBtnSacrifice1", [this] { showPetsDetail(0); });
    on("onBtnSacrifice2", [this] { showPetsDetail(1); });
}

void ChangePage::onLoaded() {
    GrowthPage::onLoaded();
    rows.attachTo(*tableView);
    // The one way to refreshSelection: whatever changes the stage has to go through the list's
    // selection.
    rows.selectionHook = [this] { refreshSelection(); };
}

void ChangePage::onEnter() {
    GrowthPage::onEnter();
    clean();
}

void ChangePage::onHide() {
    rows.unselect();
    clean();
}

// Lifts the lock itself instead of leaving that to the end of the effect, which may not come when
// the page is left in mid-flight.
void ChangePage::clean() {
    setLocked(false);
    discard(spirit);
    discard(flash);
}

// The list is locked along with the button, because another choice would swap the figures and
// empty the sacrifices while the spirit is under way.
void ChangePage::onLockChanged() {
    tableView->setTouchEnabled(!isLocked());
    changeButton->setEnabled(!isLocked(), nullptr);
}

// The list

void ChangePage::refreshList() {
    rows.refresh();
    tableView->playEffect(EFFECT_IN, RIGHT_TO_LEFT, 0.3f, 0.3f);
}

void ChangePage::refreshAndChoose() {
    refreshList();
    if (!rows.getSelected())
        rows.selectNpc(0);
}

// Unlocks last, so that a tap finds the button working only once the old choice is gone and the
// rows are new.
void ChangePage::beginAnew() {
    rows.unselect();
    refreshList();
    setLocked(false);
}

// The stage

void ChangePage::refreshSelection() {
    const std::shared_ptr<Npc>& pet = rows.getSelected();
    // 0 stands for no further form, and then the second place stays empty.
    const int nextType = pet ? rows.nextTypeOf(*pet) : 0;
    // Asked for together, before stand needs the two figures one after the other.
    if (nextType)
        read_stage_figures_ahead(std::array{pet->getType().type_id, nextType});
    stand(target, pet, false);
    // The next form is created just for this page, with the level and experience of the chosen
    // pet. It is kept in its place like a real one, so its details can be opened too.
    stand(next,
        nextType ? client().npcModule.createNpc(-1, nextType, pet->getLevel(), pet->getXP()) : nullptr, true);

    // Emptied before the page has its say. If it shows no sacrifices this time, checkSacrifices
    // would otherwise still judge by those of the pet before.
    sacrifices = {};
    showSelection();
    changeButton->setContentColor(pet ? colors::white : colors::grey);
    labState->setString(capacity_text(static_cast<int>(rows.getPets().size())));
}

// The former figure goes first, as the new one takes over its tag and a search could find the old
// one. The place keeps the pet even when there is no figure for it; an empty pet clears the place.
void ChangePage::stand(Place& place, std::shared_ptr<Npc> pet, bool faceLeft) {
    if (NpcFigure* former = figureAt(place))
        former->removeFromParent();
    place.pet = std::move(pet);

    const auto figure = make_stage_figure(place.pet, faceLeft);
    if (!figure)
        return;
    figure->setPosition(place.node->getPosition());
    stage->addChild(figure.get(), 0, place.tag);
    // The figure is added at 0, which puts the label at 1, in front of it.
    place.label->setZOrder(figure->getZOrder() + 1);
}

// Null while the place is empty, so callers have to check.
NpcFigure* ChangePage::figureAt(const Place& place) const {
    return dynamic_cast<NpcFigure*>(stage->getChildByTag(place.tag));
}

bool ChangePage::checkClickPosInNpcFigure(const Place& place, engine::Point world) const {
    return figure_covers(figureAt(place), world);
}

void ChangePage::onTouchEnded(engine::Touch& touch) {
    // Where the two overlap, the next form is opened last.
    if (checkClickPosInNpcFigure(target, touch.getLocation()))
        showFosterPetDetail(0);
    if (checkClickPosInNpcFigure(next, touch.getLocation()))
        showFosterPetDetail(1);
}

void ChangePage::showFosterPetDetail(int index) const {
    open_line_up_pager({target.pet, next.pet}, index);
}

// The target fades out in any case once it has a figure. The flight, and with it onArrival, needs
// a figure in both places and the particle as well.
void ChangePage::playEvolveEffect(std::function<void()> onArrival) {
    NpcFigure *from = figureAt(target), *to = figureAt(next);
    if (!from)
        return;
    from->fadeOut(fadeSeconds);
    discard(spirit);
    spirit = to ? client().particleManager.createParticle(spiritParticle) : nullptr;
    if (!spirit)
        return;

    const engine::Point start = from->getPosition(), end = to->getPosition();
    // The spirit leaves and lands half the target's height above the figures' positions. The apex
    // lies 180 above the middle between them: from (100, 50) to (300, 50) it is (200, 230).
    const engine::Point heart{0, from->getFigureHeight() / 2}, apex = (start + end) / 2 + arcLift;
    spirit->setPosition(start + heart);
    stage->addChild(spirit.get());

    // Put in place ahead of time but without a picture; it shows nothing until the animation runs
    // on it.
    flash = engine::create<engine::Sprite>();
    flash->setPosition(end);
    stage->addChild(flash.get());

    // Runs from the spirit's own sequence, so the spirit is merely stopped here. It is discarded
    // with the next flight or by clean.
    const auto arrive = [this, onArrival = std::move(onArrival)] {
        spirit->stop();
        const auto animation = client().animationManager.createAnimation(arrivalAnimation, false, false);
        flash->runAction(engine::sequence({animation.get(), engine::remove_self()}));
        onArrival();
    };
    // The control points lie halfway between the apex and either end. In the example above they
    // are (150, 140) and (250, 140), which makes the path an even arch.
    spirit->runAction(
        engine::sequence({engine::bezier_to(flightSeconds, (apex + start) / 2, (apex + end) / 2, end + heart),
            engine::call(arrive)}));
}

// Sacrifices

void ChangePage::showSacrifices(Sacrifices found) {
    sacrifices = std::move(found);
    const std::vector<Sacrifices::Need>& needs = sacrifices.getNeeds();
    // Spreads the centres evenly: two needs in a width of 300 give a step of 100 and centres at
    // 100 and 200. A slot 80 wide is then placed at 60 and 160, half its width to the left.
    const int step =
        static_cast<int>(needArea->getContentSize().width) / (static_cast<int>(needs.size()) + 1);

    // Goes over all the slots and not just the needs, so that those left from a pet with more
    // sacrifices are hidden.
    for (size_t i = 0; i < Sacrifices::mostNeeds; ++i) {
        engine::Node& slot = *layerSacrifice[i];
        slot.setVisible(i < needs.size());
        if (i >= needs.size())
            continue;

        const Sacrifices::Need& need = needs[i];
        slot.setPositionX(
            static_cast<float>(step * static_cast<int>(i + 1)) - slot.getContentSize().width / 2);
        load_picture(sprIcon[i], need.sample->getIcon());
        showSacrificeNumber(*labNeed[i], need);
        if (engine::LabelTTF* level = labSacrificeLevel[i]) {
            // Where no pet is there yet, only a level that it needs says something.
            const bool isTelling = need.have > 0 || need.sample->getLevel() > 1;
            // A material has no level worth showing, so its label stays hidden however many there
            // are.
            level->setVisible(isTelling && !npc_util::is_material(need.sample));
            level->setString(level_text(need.sample->getLevel()));
        }
    }
}

// One toast at most: sacrifices that weren't found come before those that are too few.
bool ChangePage::checkSacrifices() const {
    if (!sacrifices.feedsFound())
        toast("EVOLVE_NO_FEED");
    else if (!sacrifices.feedsSufficient())
        toast("EVOLVE_LESS_FEED");
    else
        return true;
    return false;
}

void ChangePage::showPetsDetail(int index) const {
    open_pet_pager(sacrifices.getSamples(), index);
}

} // namespace qelvo
