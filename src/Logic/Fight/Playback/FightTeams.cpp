/*
 * Keeps the figures of both sides, each in an array by slot and at the same time as a child of the
 * field. Both must change together, so figures come in through addFighterToTeam and go through
 * remove or dismiss. A dismissed figure frees its slot at once and waits in a separate list until
 * its death has been shown. The field must be set before a team with fighters is built.
 */
#include "Logic/Fight/Playback/FightTeams.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Engine/Director/Director.h"
#include "Logic/Fight/FightCommand.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

FightTeams::Figure& FightTeams::figureAt(FightSlot place) {
    return (place.side == SIDE_OFFENSE ? offense : defense)[static_cast<size_t>(place.slot + 1)];
}

FightTeams::Figure FightTeams::at(FightSlot place) const {
    // Unlike figureAt, this accepts a place that doesn't exist, which would otherwise index
    // outside the array.
    if (!place.exists())
        return nullptr;
    return (place.side == SIDE_OFFENSE ? offense : defense)[static_cast<size_t>(place.slot + 1)];
}

void FightTeams::forEach(int side, const std::function<void(Figure&, int)>& visit) {
    // Empty slots are visited too, so the visitor has to check for null.
    for (int slot = CHARACTER_SLOT; slot < FIGHT_SLOTS; ++slot)
        visit(figureAt({side, slot}), slot);
}

bool FightTeams::areAllDead(int side) const {
    // Starts at the first pet: the character doesn't count, and a side without pets is reported as
    // dead.
    for (int slot = 0; slot < FIGHT_SLOTS; ++slot) {
        if (const Figure pet = at({side, slot}); pet && pet->isAlive())
            return false;
    }
    return true;
}

int FightTeams::zOrderAt(engine::Point position) {
    const float windowHeight = engine::Director::instance().getWinSize().height;
    // A lower y gives a higher order. In a window 640 high, y 200.7 gives 640 - 200 + 10000 =
    // 10440, and y 300 gives 10340.
    return static_cast<int>(windowHeight - std::trunc(position.y) + 10000);
}

void FightTeams::build(int side, const ResponseTeamBody& team, bool visible) {
    const auto fighter_of = [](const ResponseNpcBody& body) {
        // The one hp value serves as both base and current, so fighters start at full health.
        return Fighter{body.get_type_id(), body.get_level(), body.get_hp(), body.get_hp()};
    };
    for (int slot = CHARACTER_SLOT; slot < FIGHT_SLOTS; ++slot)
        remove({side, slot});

    if (team.___exist("character")) {
        Fighter character = fighter_of(team.get_character());
        character.typeId = character_look(team);
        character.designationId = team.get_put_on_desig().get_id();
        addFighterToTeam({side, CHARACTER_SLOT}, character, visible);
    }
    for (const ResponseNpcBody& pet : team.get_follow_npcs())
        addFighterToTeam({side, pet.get_pos()}, fighter_of(pet), visible);
}

void FightTeams::addFighterToTeam(FightSlot place, const Fighter& fighter, bool visible) {
    const Figure figure = place.exists() ? createFigure(place, fighter, visible) : nullptr;
    if (!figure)
        return;

    // The old figure leaves only now that the new one exists; if creation fails, it keeps its
    // place.
    remove(place);
    figureAt(place) = figure;
    field->addChild(figure.get(), zOrderAt(figure->getPosition()), place.side);
}

/// An invisible one stands, and so loads its pictures, only when it fades in.
FightTeams::Figure FightTeams::createFigure(FightSlot place, const Fighter& fighter, bool visible) {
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
    figure->setHitCallback(alive.only([this](NpcFigure& hit) { onHitShown(hit); }));
    // The position is worked out when the pet falls, not now, as places move along with the stage.
    figure->setDieCallback(alive.only([this, place](NpcFigure& fallen) {
        if (place.isPetSlot())
            fallen.setPosition(positionOf(place));
    }));
    return figure;
}

void FightTeams::remove(FightSlot place) {
    // The slot is emptied before onRemoved is called, while the local reference keeps the figure
    // alive until the end.
    const Figure figure = std::exchange(figureAt(place), nullptr);
    if (!figure)
        return;
    figure->removeFromParent();
    onRemoved(*figure);
}

void FightTeams::removeDead() {
    for (const int side : {SIDE_OFFENSE, SIDE_DEFENSE}) {
        forEach(side, [this, side](Figure& figure, int slot) {
            if (figure && figure->isDead())
                remove({side, slot});
        });
    }
}

void FightTeams::dismiss(FightSlot place) {
    // The place must exist and be occupied.
    const Figure figure = std::exchange(figureAt(place), nullptr);
    leaving.push_back(figure);
    // Replaces the callback from createFigure and has to be set before die(), or the figure would
    // stay in the list.
    figure->setDieCallback(alive.only([this](NpcFigure& gone) {
        gone.removeFromParent();
        std::erase_if(leaving, [&gone](const Figure& each) { return each.get() == &gone; });
    }));
    figure->die();
}

void FightTeams::clear() {
    // Silences the callbacks of all figures before any of them is taken away.
    alive.renew();
    for (const int side : {SIDE_OFFENSE, SIDE_DEFENSE})
        for (int slot = CHARACTER_SLOT; slot < FIGHT_SLOTS; ++slot)
            remove({side, slot});
    for (const Figure& figure : std::exchange(leaving, {}))
        figure->removeFromParent();
}

} // namespace qelvo
