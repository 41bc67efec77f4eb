// Who stands where.
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Engine/Director/Director.h"
#include "Engine/Nodes/Layer.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Fight/Playback/FightControllerImpl.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

// The character has index 0 and pet slot 2 has index 3. The slot isn't checked against the end of
// the array, so callers make sure that the place exists.
FightControllerImpl::Figure& FightControllerImpl::figureAt(FightSlot place) {
    return (place.side == SIDE_OFFENSE ? offense : defense)[static_cast<size_t>(place.slot + 1)];
}

std::shared_ptr<NpcFigure> FightControllerImpl::getFighterFromTeam(int side, int slot) const {
    // FightSlot turns a side other than offense into defense, and raises a slot below
    // CHARACTER_SLOT to it. Only slots beyond the last are left to be refused here.
    const FightSlot place(side, slot);
    if (!place.exists())
        return nullptr;
    return (side == SIDE_OFFENSE ? offense : defense)[static_cast<size_t>(place.slot + 1)];
}

// The visitor gets a reference to the slot itself, so it can empty or refill it, and has to expect
// null.
void FightControllerImpl::foreachTeam(int side, const std::function<void(Figure&, int)>& visit) {
    for (int slot = CHARACTER_SLOT; slot < FIGHT_SLOTS; ++slot)
        visit(figureAt({side, slot}), slot);
}

// Starts at slot 0, so the character doesn't count: a side without pets is all dead even if its
// character stands.
bool FightControllerImpl::isAllDead(int side) const {
    for (int slot = 0; slot < FIGHT_SLOTS; ++slot) {
        if (const Figure pet = getFighterFromTeam(side, slot); pet && pet->isAlive())
            return false;
    }
    return true;
}

engine::Point FightControllerImpl::positionOf(FightSlot place) const {
    return positions.getFightPosition(place.side, stageIndex, place.slot);
}

/// Lower on the screen is nearer.
int FightControllerImpl::zOrderAt(engine::Point position) {
    // With a height of 640, y = 100.7 gives 640 - 100 + 10000 = 10540 and y = 300 gives 10340, so
    // the lower figure is drawn in front.
    const float windowHeight = engine::Director::instance().getWinSize().height;
    return static_cast<int>(windowHeight - std::trunc(position.y) + 10000);
}

// When the script has no further team, the present one stays on the field. A new one is built
// invisible.
bool FightControllerImpl::createOffenseTeam() {
    ResponseTeamBody team;
    if (!script.getNextOffenseTeamBody(team))
        return false;
    buildTeam(SIDE_OFFENSE, team, false);
    return true;
}

void FightControllerImpl::buildTeam(int side, const ResponseTeamBody& team, bool visible) {
    const auto fighter_of = [](const ResponseNpcBody& body) {
        return Fighter{body.get_type_id(), body.get_level(), body.get_hp(), body.get_hp()};
    };
    // Clears the whole side first, because the new team may leave slots empty that the old one had
    // filled.
    removeTeam(side);

    if (team.___exist("character")) {
        Fighter character = fighter_of(team.get_character());
        character.typeId = character_look(team);
        character.designationId = team.get_put_on_desig().get_id();
        addFighterToTeam({side, CHARACTER_SLOT}, character, visible);
    }
    for (const ResponseNpcBody& pet : team.get_follow_npcs())
        addFighterToTeam({side, pet.get_pos()}, fighter_of(pet), visible);
}

void FightControllerImpl::addFighterToTeam(FightSlot place, const Fighter& fighter, bool visible) {
    // The new figure is made before the old one goes, so a place or type that is refused leaves
    // the present fighter standing.
    const Figure figure = place.exists() ? createFigure(place, fighter, visible) : nullptr;
    if (!figure)
        return;

    removeFighter(place);
    figureAt(place) = figure;
    field()->addChild(figure.get(), zOrderAt(figure->getPosition()), place.side);
}

/// An invisible one stands, and so loads its pictures, only when it fades in.
FightControllerImpl::Figure FightControllerImpl::createFigure(
    FightSlot place, const Fighter& fighter, bool visible) {
    NpcModule& pets = client().npcModule;
    const std::shared_ptr<Npc> npc = pets.createNpc(0, fighter.typeId, fighter.level, 0);
    if (npc->getType().type_id == -1)
        return nullptr;
    pets.setBaseHP(*npc, std::max(fighter.baseHP, 0));
    pets.setCurrentHP(*npc, fighter.currentHP);
    pets.setDesignationInfo(*npc, fighter.designationId);

    Figure figure = NpcFigure::createWithNpc(npc, visible);
    if (!figure)
        return nullptr;
    figure->setVisible(visible);
    figure->setHPSwitch(place.isPetSlot());
    figure->setPosition(positionOf(place));
    figure->faceTo(place.side != SIDE_OFFENSE);
    // Connects the figure to the wait for hits: its report takes one entry off the waiting list.
    figure->setHitCallback(whileLoaded([this](NpcFigure& hit) { hitCallBack(hit); }));
    // A fallen pet is put back on its place, worked out for the stage at that moment; a character
    // stays where it fell.
    figure->setDieCallback(whileLoaded([this, place](NpcFigure& fallen) {
        if (place.isPetSlot())
            fallen.setPosition(positionOf(place));
    }));
    return figure;
}

void FightControllerImpl::removeFighter(FightSlot place) {
    // The slot is emptied first, so whatever runs when the wait ends finds it free. The local copy
    // keeps the figure alive until stopWaitingFor is through with it. The place must exist.
    const Figure figure = std::exchange(figureAt(place), nullptr);
    if (!figure)
        return;
    figure->removeFromParent();
    stopWaitingFor(*figure);
}

void FightControllerImpl::removeTeam(int side) {
    for (int slot = CHARACTER_SLOT; slot < FIGHT_SLOTS; ++slot)
        removeFighter({side, slot});
}

} // namespace qelvo
