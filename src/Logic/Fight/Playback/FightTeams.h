#pragma once

#include "Foundation/Alive.h"
#include "Logic/Fight/FightPositions.h"
#include "Logic/Fight/Playback/SkillContext.h"

#include <array>
#include <functional>
#include <memory>
#include <vector>

namespace qelvo::engine {
class Node;
} // namespace qelvo::engine

namespace qelvo {

/// Who stands where on the field.
class FightTeams {
public:
    using Figure = std::shared_ptr<NpcFigure>;

    struct Fighter {
        int typeId = 0, level = 1;
        int baseHP = 0, currentHP = 0;
        int designationId = 0;
    };

    /// A figure has shown a hit, maybe long after it was dismissed.
    std::function<void(NpcFigure&)> onHitShown;
    /// One has left the field, and will report nothing any more.
    std::function<void(NpcFigure&)> onRemoved;

    engine::Node* field = nullptr;
    FightPositions positions;
    int stage = 0;

    /// Null for an empty slot, and for one that doesn't exist.
    Figure at(FightSlot place) const;
    /// The character, then all six slots, empty ones too.
    void forEach(int side, const std::function<void(Figure&, int slot)>& visit);
    bool areAllDead(int side) const;
    engine::Point positionOf(FightSlot place) const {
        return positions.getFightPosition(place.side, stage, place.slot);
    }
    /// Lower on the screen is nearer.
    static int zOrderAt(engine::Point position);

    void build(int side, const ResponseTeamBody& team, bool visible);
    /// In place of whoever stands there. Nothing happens for an unknown type.
    void addFighterToTeam(FightSlot place, const Fighter& fighter, bool visible);
    void remove(FightSlot place);
    void removeDead();
    /// The fighter fades away. The slot is free at once: the fade may last into later commands, which may put
    /// somebody else there.
    void dismiss(FightSlot place);
    void clear();

private:
    using Team = std::array<Figure, 1 + FIGHT_SLOTS>; // the character first

    Figure& figureAt(FightSlot place);
    Figure createFigure(FightSlot place, const Fighter& fighter, bool visible);

    Team offense, defense;
    std::vector<Figure> leaving; // dismissed, and still fading
    Alive alive;                 // until the field is cleared
};

} // namespace qelvo
