#pragma once

/// What skills do. The game's tables only say how a skill looks, so here each look has its rule.
namespace qelvo::desktop {

/// Something that stays on a fighter for some of its turns. Numbers are percent.
struct BuffKind {
    int representId = 0;
    const char* name = ""; // a key of the string table
    int turns = 0;
    int tick = 0; // of the caster's power, each turn: above 0 it heals, below it hurts
    int attack = 0, speed = 0, maxHP = 0, damageTaken = 0;
};

enum class Aim {
    oneEnemy, // of the front row, while anybody stands there
    threeEnemies,
    enemyRow,
    allEnemies,
    weakestFriend,
    allFriends,
    fallenFriend, // gets up again
    freeSlot,     // a helper appears there
};

struct Move {
    int representId = 0;
    Aim aim = Aim::oneEnemy;
    int percent = 0; // of the caster's power, as damage to enemies or healing to friends
    const BuffKind* buff = nullptr;
    bool melee = false; // the caster runs up to its target

    bool isHostile() const { return aim <= Aim::allEnemies; }
};

/// The looks below it are those of pets.
constexpr int firstCharacterMove = 301;

/// A plain blow for a look without a rule.
const Move& move_of(int representId);

} // namespace qelvo::desktop
