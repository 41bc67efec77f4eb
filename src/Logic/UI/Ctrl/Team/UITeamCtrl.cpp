/*
 * Lets the player arrange up to three pets on a stage by touch. A position's pet is kept in pets,
 * and its figure is the child of layerFigure tagged with the same number, so both change together.
 * The first finger down picks a position, its moves carry that figure along, and lifting the last
 * finger takes the pet off, swaps two positions or sends the figure back. The holder's callbacks
 * run once the change is made here. Two badges with the bonuses of the contract skill and the
 * title are filled on loading.
 */
#include "Logic/UI/Ctrl/Team/UITeamCtrl.h"

#include "Core/Npc/Npc.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Touch.h"
#include "Foundation/Calls.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/Team/SkillTips.h"
#include "Logic/UI/Ctrl/Team/UISkillContractNode.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/Tips/Tips.h"
#include "Logic/WorldBroadcast.h"

#include <utility>

namespace qelvo {

namespace {

constexpr UITeamCtrl::Position positions[] = {UITeamCtrl::first, UITeamCtrl::second, UITeamCtrl::third};
constexpr float hitRadius = 70;
constexpr float floatSeconds = 3; // of a hint's way up, and of its way down
constexpr float moveSeconds = 0.3f;
constexpr float tapLimit = 10; // all moves of the finger together
constexpr size_t longestBadgeText = 9;

/// What a title adds to each pet.
struct TitleBonus {
    int hpPercent = 0, hp = 0, attackPercent = 0, attack = 0;
};

TitleBonus bonus_of(int designationId) {
    TitleBonus bonus;
    // The index in byType is cast to DesigScriptFuncType, so the order of the pointers has to
    // match its values 0 to 3.
    int* const byType[] = {&bonus.hpPercent, &bonus.hp, &bonus.attackPercent, &bonus.attack};
    for (int type = 0; type < std::ssize(byType); ++type)
        client().designationManager.getDesigBasePropertyValue(
            designationId, static_cast<DesigScriptFuncType>(type), *byType[type]);
    return bonus;
}

std::string describe(const DesigTipsInfo& title, const TitleBonus& bonus) {
    std::string lines = cut_utf8(
        text("DESIG_PETUI_BASEDESC", bonus.hpPercent, "%", bonus.attackPercent, "%", bonus.hp, bonus.attack),
        255);
    const std::string effects = special_effects_text(title);
    return lines + (lines.empty() || effects.empty() ? "" : "\n") + effects;
}

/// One that is on its way stands where it is.
void halt(NpcFigure& figure) {
    // Called for each move of a dragging finger, so a figure without actions is left as it is.
    if (figure.numberOfRunningActions() == 0)
        return;
    figure.stopAllActions();
    figure.stand();
    figure.faceTo(false);
}

} // namespace

// The badge

UITeamExtraProperty::UITeamExtraProperty() {
    bind("contractNode", contractNode);
    bind("hpLabelTTF", hpLabelTTF);
    bind("ATLabelTTF", ATLabelTTF);
}

void UITeamExtraProperty::onLoaded() {
    registerListenEvent(contractNode->clickEvent, [this] { clickEvent(); });
}

void UITeamExtraProperty::setHp(const std::string& value) {
    if (!value.empty())
        hpLabelTTF->setString(value);
}

void UITeamExtraProperty::setAT(const std::string& value) {
    if (!value.empty())
        ATLabelTTF->setString(value);
}

void UITeamExtraProperty::setSprScale(float scale) {
    contractNode->setSprScale(scale);
}

void UITeamExtraProperty::setSprDisplayFrame(engine::SpriteFrame* frame) {
    contractNode->setSprDisplayFrame(frame);
}

// The formation

UITeamCtrl::UITeamCtrl() {
    bind("sprLight%d", sprLight);
    bind("sprPos%d", sprPos);
    bind("sprInfo%d", sprInfo);
    bind("point%d", point);
    bind("nodeBottom%d", nodeBottom, 1);
    bindOptional("lblText", lblText);
    bind("lblFight", lblFight);
    bind("layerFigure", layerFigure);
    bind("skillContract", skillContract);
    bind("desigContract", desigContract);
    bind("labelFightNumber", labelFightNumber);
    bind("labelRentNumber", labelRentNumber);
}

void UITeamCtrl::onLoaded() {
    initContractBadge();
    initDesignationBadge();
    registerListenEvent(client().getWorldBroadcast()->onTeamReset, [this] { refreshFightPower(); });
    nodeBottom[0]->setVisible(true);
    nodeBottom[1]->setVisible(false);
}

void UITeamCtrl::initContractBadge() {
    const CharacterSkillManager& skills = client().characterSkillManager;
    const ContractBonus bonus = skills.findSkill(CharacterSkillManager::contractSkill)
                                    ? contract_bonus(skills.getTotalInputSP())
                                    : ContractBonus();
    skillContract->setHp(cut_utf8(text_format("+%d", bonus.hp), longestBadgeText));
    skillContract->setAT(cut_utf8(text_format("+%d", bonus.attack), longestBadgeText));

    registerListenEvent(skillContract->clickEvent, [] {
        if (!show_contract_tip())
            show_tips("", "", "");
    });
}

void UITeamCtrl::initDesignationBadge() {
    DesignationManager& titles = client().designationManager;
    desigContract->setSprDisplayFrame(client().imagePathConfig.getSprFrame("DESIG_MAIN_ICON"));
    desigContract->setSprScale(0.8f);
    desigContract->setVisible(titles.getEquipedDesigID() > 0);
    if (titles.getEquipedDesigID() <= 0)
        return;

    const DesigTipsInfo title = titles.getDesigTipsInfo(titles.getEquipedDesigID());
    std::string name, description;
    TitleBonus bonus;
    if (title.id >= 1 && titles.getDesigName(title.id, name)) {
        bonus = bonus_of(title.id);
        description = describe(title, bonus);
    }
    desigContract->setHp(cut_utf8(bonus_text(bonus.hpPercent), longestBadgeText));
    desigContract->setAT(cut_utf8(bonus_text(bonus.attackPercent), longestBadgeText));

    registerListenEvent(desigContract->clickEvent,
        [name, level = level_line(title.seriesLevel), description] { show_tips(name, level, description); });
}

void UITeamCtrl::onShow() {
    touchCount = 0; // a finger that was down when it hid never lifted
    const engine::Point rise{0, hitRadius / 2};
    for (const Position position : positions) {
        showMarkers(position, !pets[position]);
        sprInfo[position]->setPosition(point[position]->getPosition());
        bob(sprInfo[position], rise, floatSeconds);
    }
    refreshFightPower();
}

void UITeamCtrl::onHide() {
    // Pets go together with their figures: setFigure ignores a pet that its position already
    // holds, so one left in pets would get no figure the next time the same team is set.
    for (const Position position : positions) {
        pets[position] = nullptr;
        sprInfo[position]->setPosition(point[position]->getPosition());
        if (NpcFigure* figure = figureAt(position))
            figure->removeFromParent();
    }
}

void UITeamCtrl::setFuncCallBack(
    std::function<void(Position, Position)> swapped, std::function<void(Position)> cancelled) {
    onSwapped = std::move(swapped);
    onCancelled = std::move(cancelled);
}

void UITeamCtrl::setFightAndRentNumber(int fights, int rents) {
    nodeBottom[0]->setVisible(false);
    nodeBottom[1]->setVisible(true);
    labelFightNumber->setString(std::to_string(fights));
    labelRentNumber->setString(std::to_string(rents));
}

// The title's share depends on how many positions are filled and on the pets' sum: pets of 100 and
// 200 beside an empty position pass on 2 and 300.
void UITeamCtrl::refreshFightPower() {
    int count = 0, petPower = 0;
    for (const auto& pet : pets) {
        count += pet ? 1 : 0;
        petPower += pet ? pet->getFightPoint() : 0;
    }
    lblFight->setString(
        std::to_string(client().player.getCharacter().getFightPoint() + petPower +
                       client().designationManager.getEquipedDesigFightPoint(count, petPower)));
}

// Figures

void UITeamCtrl::setFigure(const std::shared_ptr<Npc>& pet, Position position) {
    // The range check comes first because none is 3, one past the end of pets.
    if (position < first || position > third || pet == pets[position])
        return;

    // The former figure leaves before the new one is added under the same tag, or figureAt could
    // find the wrong one.
    if (NpcFigure* former = figureAt(position))
        former->removeFromParent();
    pets[position] = pet;
    if (const auto figure = make_stage_figure(pet)) {
        figure->setPosition(point[position]->getPosition());
        layerFigure->addChild(figure.get(), 0, position);
    }

    showMarkers(position, !pet);
    sortFigures();
    refreshFightPower();
}

NpcFigure* UITeamCtrl::figureAt(Position position) const {
    return position == none ? nullptr : dynamic_cast<NpcFigure*>(layerFigure->getChildByTag(position));
}

bool UITeamCtrl::isRunningAction() const {
    return std::ranges::any_of(positions, [this](Position position) {
        return figureAt(position) && figureAt(position)->numberOfRunningActions() > 0;
    });
}

void UITeamCtrl::showMarkers(Position position, bool visible) {
    // The tag lets a new fade replace the one still running without stopping other actions of the
    // hint.
    constexpr int fadeTag = 1;
    sprLight[position]->setVisible(visible);
    sprPos[position]->setVisible(visible);

    engine::Sprite* hint = sprInfo[position];
    sort_by_depth(hint);
    hint->stopActionByTag(fadeTag);
    hint->runAction(engine::fade_to(moveSeconds, visible ? 255 : 0))->setTag(fadeTag);
}

void UITeamCtrl::sortFigures() {
    for (const Position position : positions)
        sort_by_depth(figureAt(position));
}

// Touches

UITeamCtrl::Position UITeamCtrl::hitTest(engine::Point world, Position dragged) const {
    // From the figure in front to the one at the back.
    for (const Position position : {second, third, first})
        if (position != dragged && figure_covers(figureAt(position), world))
            return position;

    // No figure was hit, so the places count, also the empty ones: 40 across and 50 up from a
    // point is about 64 away and hits, 60 and 40 is about 72 and misses. The dragged figure's own
    // place can be the answer too.
    const engine::Point place = layerFigure->convertToNodeSpace(world);
    for (const Position position : positions)
        if (distance(place, point[position]->getPosition()) < hitRadius)
            return position;
    return none;
}

// Only the first finger picks a position; later ones just raise the count, which halts the
// dragging until one finger is left. A touch that the base class refuses isn't counted.
bool UITeamCtrl::onTouchBegan(engine::Touch& touch) {
    if (!UIWndBase::onTouchBegan(touch))
        return false;

    if (touchCount++ == 0) {
        touched = hitTest(touch.getLocation());
        lastPoint = layerFigure->convertToNodeSpace(touch.getLocation());
        travel = 0;
    }
    return true;
}

void UITeamCtrl::onTouchMoved(engine::Touch& touch) {
    NpcFigure* figure = figureAt(touched);
    if (touchCount != 1 || !figure)
        return;

    // A figure still on its way back would otherwise be pulled between its action and the finger.
    halt(*figure);
    const engine::Point place = layerFigure->convertToNodeSpace(touch.getLocation());
    figure->setPosition(place);
    sort_by_depth(figure);
    // Adds up the path and not the distance from the start: 6 out and 6 back make 12, which is
    // over tapLimit although the finger is where it began.
    travel += distance(std::exchange(lastPoint, place), place);
}

void UITeamCtrl::onTouchEnded(engine::Touch& touch) {
    // Read before counting down, since only the last finger to lift may drop. The count stops at 0
    // because onShow resets it, and a finger from before can still lift afterwards.
    const bool wasAlone = touchCount == 1;
    touchCount = std::max(touchCount - 1, 0);
    if (wasAlone && touched != none)
        drop(touch.getLocation());
}

void UITeamCtrl::onTouchCancelled(engine::Touch&) {
    touchCount = std::max(touchCount - 1, 0);
    sendBack();
}

void UITeamCtrl::drop(engine::Point world) {
    // Moves count only while a figure follows the finger, so for an empty position travel stays 0
    // and the touch ends here without effect.
    if (travel < tapLimit || !layerFigure->boundingBox().contains(layerFigure->convertToNodeSpace(world))) {
        if (pets[touched]) {
            // Emptied before the holder is told, so what the holder sets from its callback isn't
            // wiped afterwards.
            setFigure(nullptr, touched);
            cancel(touched);
        }
        return;
    }

    const Position target = hitTest(world, touched);
    // No swap starts while a figure is still running an action, as it may be walking to a place of
    // its own.
    if (target == none || target == touched || isRunningAction())
        sendBack();
    else
        swap(touched, target);
}

void UITeamCtrl::cancel(Position position) {
    stopAllActions();
    if (!onCancelled)
        return;
    call_copy(onCancelled, position);
    UIControlButton::playClickedSound(true);
}

void UITeamCtrl::swap(Position from, Position to) {
    // Both are looked up before any tag changes: once displaced carries the tag of from, two
    // figures share it until dragged gets that of to, and figureAt could return either.
    NpcFigure *dragged = figureAt(from), *displaced = figureAt(to);
    const engine::Point fromPlace = point[from]->getPosition(), toPlace = point[to]->getPosition();
    // The same pets stay in the team, so neither their number nor their sum changes and the fight
    // power needs no refresh.
    std::swap(pets[from], pets[to]);

    if (displaced) {
        displaced->setTag(from);
        // The displaced figure walks from toPlace to fromPlace, so with from at x 100 and to at x
        // 300 it goes left and the flag is true.
        displaced->faceTo(fromPlace.x < toPlace.x);
        displaced->stopAllActions();
        displaced->moveToBySpeed(fromPlace, 0);
        displaced->after(
            distance(displaced->getPosition(), fromPlace) / NpcFigure::usualWalkingSpeed, [this, displaced] {
                displaced->faceTo(false);
                sortFigures();
            });
    }

    if (dragged) {
        dragged->setTag(to);
        dragged->setPosition(toPlace);
        sortFigures();
    }
    showMarkers(from, !displaced);
    showMarkers(to, !dragged);

    if (!onSwapped)
        return;
    call_copy(onSwapped, from, to);
    UIControlButton::playClickedSound(true);
}

void UITeamCtrl::sendBack() {
    NpcFigure* figure = figureAt(touched);
    if (!figure)
        return;

    // Earlier actions end first, so that the move back is the only one to set the position. The
    // depth is set at the end, when the figure stands at its final place.
    halt(*figure);
    figure->runAction(engine::sequence({engine::move_to(moveSeconds, point[touched]->getPosition()),
        engine::call([figure] { sort_by_depth(figure); })}));
}

} // namespace qelvo
