#pragma once

#include "Core/Protocols/JsonObject.h"

/// The fight script: the server computes a fight and lists its every step, the game only plays it back.
namespace qelvo {

/// Every value but 1 counts as the defense.
enum FightSide : int { SIDE_OFFENSE = 1, SIDE_DEFENSE = 2 };

/// Each side has its character and six slots for pets; 0 to 2 are the front row.
constexpr int CHARACTER_SLOT = -1;
constexpr int FIGHT_SLOTS = 6;

enum FightCommandKind : int {
    fc_StageBegin = 1,
    fc_StageEnd,
    fc_RoundBegin,
    fc_RoundEnd,
    fc_CastSkill,
    fc_BuffAction,
    fc_Revive,
    fc_RmvNpc,
    fc_MoveTo,
    fc_MoveBack,
    fc_NextOffenseTeam,
    fc_PetAddPassiveBuffs,
    fc_DropSoul,
};

/// What happens to a target, and the parameters that go with it.
enum FightActionCode : int {
    fa_Miss = 1,
    fa_Heal,         // amount shown, critical, hit points after
    fa_Damage,       // the same
    fa_AddBuff,      // buff id, representation, rounds, icon visible; the name as text
    fa_RemoveBuff,   // buff id
    fa_SetBuffRound, // buff id, rounds
    fa_RaiseBaseHP,  // amount
    fa_LowerBaseHP,  // amount
    fa_Summon,       // type, hit points, level
    fa_ActivateBuff, // the buff is that of the enclosing record
};

/// Names a fighter by side `c` and slot `i`. A negative slot is the character.
struct ResponseTargetBody : JsonObject {
    JSON_KEY(int, c)
    JSON_KEY(int, i)
};

struct ResponseNpcBody : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(int, hp)
    JSON_KEY(int, level)
    JSON_KEY(int, pos)
    JSON_KEY(int, cur_hp) // only of the revived
};

/// Action `a` with its numbers `p` and texts `sp`.
struct ResponseActionBody : JsonObject {
    JSON_KEY(int, a)
    JSON_LIST(int, p)
    JSON_LIST(std::string, sp)
};

struct ResponseSkillTargetBody : JsonObject {
    JSON_KEY(ResponseTargetBody, t)
    JSON_LIST(ResponseActionBody, as)
};

/// Fighter `f` casts skill `si` on the targets `ts`, and spends `ds` souls on it.
struct ResponseCmdCastSkillBody : JsonObject {
    JSON_KEY(int, si)
    JSON_KEY(ResponseTargetBody, f)
    JSON_KEY(int, ds)
    JSON_LIST(ResponseSkillTargetBody, ts)
};

/// Buff `i` acts on `t`; without `t` on the fighter that has it.
struct ResponseBuffBody : JsonObject {
    JSON_KEY(int, i)
    JSON_KEY(ResponseTargetBody, t)
    JSON_LIST(ResponseActionBody, as)
};

struct ResponseCmdBuffActionBody : JsonObject {
    JSON_KEY(ResponseTargetBody, p)
    JSON_LIST(ResponseBuffBody, bs)
};

struct ResponseCmdReviveBody : JsonObject {
    JSON_KEY(ResponseTargetBody, p)
    JSON_KEY(ResponseNpcBody, n)
};

/// Fighter `f` goes to slot `t`.
struct ResponseMoveBody : JsonObject {
    JSON_KEY(ResponseTargetBody, f)
    JSON_KEY(ResponseTargetBody, t)
};

struct ResponseCmdPetAddPassiveBuffsBody : JsonObject {
    JSON_KEY(ResponseTargetBody, f)
    JSON_LIST(ResponseActionBody, as)
};

/// An orb of type `t` that is worth `c` souls.
struct ResonseSoulBody : JsonObject {
    JSON_KEY(int, c)
    JSON_KEY(int, t)
};

struct ResponseCmdDropSoulBody : JsonObject {
    JSON_KEY(ResponseTargetBody, p)
    JSON_KEY(ResonseSoulBody, s)
};

/// A FightCommandKind, and the one body that belongs to it, if any.
struct ResponseCommandBody : JsonObject {
    JSON_KEY(int, cmd)
    JSON_KEY(ResponseCmdCastSkillBody, cast_skill)
    JSON_KEY(ResponseCmdBuffActionBody, buff_action)
    JSON_KEY(ResponseCmdReviveBody, revive)
    JSON_KEY(ResponseTargetBody, rmv_npc)
    JSON_KEY(ResponseMoveBody, move_to)
    JSON_KEY(ResponseMoveBody, move_back)
    JSON_KEY(ResponseCmdPetAddPassiveBuffsBody, pet_add_passive_buffs)
    JSON_KEY(ResponseCmdDropSoulBody, drop_soul)
};

struct ResponseFightPutOnDesigInfo : JsonObject {
    JSON_KEY(int, id)
};

struct ResponseTeamBody : JsonObject {
    JSON_KEY(ResponseNpcBody, character)
    JSON_KEY(ResponseFightPutOnDesigInfo, put_on_desig)
    JSON_LIST(ResponseNpcBody, follow_npcs)
};

struct ResponseSoulInfoBody : JsonObject {
    JSON_KEY(int, valid) // exactly 1 lets souls be collected
    JSON_KEY(int, current)
    JSON_KEY(int, max)
};

struct ResponseFightBody : JsonObject {
    enum Result { won, lost }; // by the offense
    bool isWon() const { return get_fight_result() == won; }

    JSON_LIST(ResponseCommandBody, cmds)
    JSON_LIST(ResponseTeamBody, offense_team) // the first team, then its reserves
    JSON_LIST(ResponseTeamBody, defense_team) // one for each stage
    JSON_KEY(int, stage_valid)                // stages that are played
    JSON_KEY(int, stage_total)
    JSON_KEY(int, fight_result)
    JSON_KEY(int, fight_fail_reason)
    JSON_KEY(ResponseSoulInfoBody, soul_info)
};

} // namespace qelvo
