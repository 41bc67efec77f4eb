/*
 * Turns script commands into a list of picture paths. On prepareEvent it notes who stands where,
 * then follows the commands up to the end of the stage through skills, buffs, effects and
 * particles, and all of these end in preparePicture, which fills nextStage. The tables of figure
 * types are updated on the way, so that a later command finds the figure that will stand there by
 * then. When the stage ends, nextStage becomes currentStage, whose textures are held until the
 * following list is built.
 */
#include "Logic/Fight/Playback/FightResource.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/EffectManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Drawing/BitmapFont.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/Values.h"
#include "Logic/Fight/FightController.h"
#include "Logic/Fight/Figure/BuffNode.h"
#include "Logic/Fight/Figure/DamageLabel.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Fight/Playback/FightTrace.h"
#include "Logic/Fight/Show/Rampage.h"
#include "Logic/Fight/Souls/SoulNode.h"
#include "Logic/Managers/Fights/BuffManager.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo {

void FightResource::init() {
    // init runs again with each reset, and without this the handlers would be subscribed twice.
    subscriptions.clear();
    subscriptions.listen(controller.prepareEvent, [this] { onStagePrepared(); });
    subscriptions.listen(controller.stageBeginEvent, [this] { onStageBegin(); });
    subscriptions.listen(controller.stageEndEvent, [this](bool goesOn) {
        // The event comes a second time with true. Acting on that as well would replace
        // currentStage with the list just emptied, and so let go of its textures too early.
        if (!goesOn)
            onStageEnd();
    });
}

void FightResource::reset() {
    // Subscribes anew, because the controller removes the listeners of these events in its own
    // reset.
    init();
    script.reset();
    currentStage.clear();
    nextStage.clear();
    buffLooks.clear();
}

void FightResource::setFightCommand(const ResponseFightBody& body) {
    reset();
    script.setCommand(body);

    // The first team is on the field before any stage is read; only its reserves are of interest.
    ResponseTeamBody first;
    script.getNextOffenseTeamBody(first);
}

void FightResource::onStagePrepared() {
    // Must be emptied along with the start of a new list: a particle id left over from the last
    // stage would be skipped, and its picture would be missing from this one.
    preparedParticles.clear();
    noteFigureTypes();
    // From the second stage on, the offence walks to its new places during the transit, before any
    // command is played.
    if (controller.currentStage() > 0) {
        for (const NpcFigureType* walker : offenseTypes) {
            if (walker)
                prepareAnimation(walker->move);
        }
    }
    if (const engine::BitmapFont* font = engine::BitmapFont::load(DamageLabel::fontFile))
        preparePicture(font->getPage());
    readAhead();

    // Let go only now, when nextStage already holds the textures that both stages share. The
    // clearing below can then drop what the new stage doesn't need, without throwing out pictures
    // that would have to be loaded again.
    currentStage.clear();
    if (std::shared_ptr<Scene> scene; client().sceneManager.getRunningScene(scene))
        scene->clearAllUnusedResource();

    for (const ResInfo& resource : nextStage) {
        if (!resource.texture) {
            fight_trace("preload ", resource.path);
            engine::Textures::instance().loadInBackground(resource.path);
        }
    }
}

void FightResource::onStageBegin() const {
    // Serves tracing alone: it names the pictures whose background loading hasn't ended when the
    // stage begins.
    if (!is_fight_traced())
        return;
    for (const ResInfo& resource : nextStage) {
        if (!engine::Textures::instance().find(resource.path))
            fight_trace("not loaded yet: ", resource.path);
    }
}

void FightResource::onStageEnd() {
    currentStage = std::exchange(nextStage, {});
    // No further stage will be prepared to replace the list, so its textures are released here.
    if (controller.isFinished())
        currentStage.clear();
}

void FightResource::noteFigureTypes() {
    for (const int side : {SIDE_OFFENSE, SIDE_DEFENSE}) {
        controller.foreachTeam(side, [this, side](std::shared_ptr<NpcFigure>& figure, int slot) {
            // Empty slots are written as null, which forgets figures that have left since the last
            // stage.
            figureTypeAt({side, slot}) = figure ? figure->getFigureType() : nullptr;
            if (figure) // those who have yet to fade in have no pictures so far
                prepareAnimation(figure->getFigureType()->stand);
        });
    }
}

void FightResource::readAhead() {
    while (const ResponseCommandBody* command = script.nextCommand()) {
        // The end command is consumed, so the next call starts with the first command of the
        // following stage.
        if (command->get_cmd() == fc_StageEnd)
            return;
        prepareCommand(*command);
    }
}

void FightResource::prepareCommand(const ResponseCommandBody& command) {
    switch (command.get_cmd()) {
    case fc_CastSkill:
        prepareCast(command.get_cast_skill());
        break;
    case fc_BuffAction:
        prepareBuffAction(command.get_buff_action());
        break;
    case fc_Revive: {
        const ResponseCmdReviveBody revive = command.get_revive();
        prepareNewcomer(revive.get_p(), revive.get_n().get_type_id(), revive.get_n().get_level());
        break;
    }
    case fc_RmvNpc:
        // A dismissal has no skill of its own in the command; a fixed representation supplies the
        // look, of which the hit part alone is prepared.
        if (const SkillRepresent* look = client().skillModule.getSkillRepresent(dismissalRepresent))
            prepareHit(*look);
        break;
    case fc_MoveTo:
        if (const NpcFigureType* mover = figureTypeOf(command.get_move_to().get_f())) {
            prepareAnimation(mover->move);
            preparePicture(client().imagePathConfig.getImageSrcPath("STREAK_PNG_NAME"));
        }
        break;
    case fc_NextOffenseTeam:
        prepareReserves();
        break;
    case fc_PetAddPassiveBuffs: {
        const ResponseCmdPetAddPassiveBuffsBody talents = command.get_pet_add_passive_buffs();
        prepareActions(talents.get_f(), talents.get_as(), false);
        break;
    }
    case fc_DropSoul:
        prepareAnimation(SoulNode::animationOf(command.get_drop_soul().get_s().get_t()));
        break;
    default:
        break;
    }
}

void FightResource::prepareReserves() {
    ResponseTeamBody team;
    if (!script.getNextOffenseTeamBody(team))
        return;

    // Reserves replace the whole offence. Without this, later commands would still find the old
    // fighters in slots that the new team leaves empty.
    offenseTypes = {};
    if (team.___exist("character"))
        prepareNewcomer(
            {SIDE_OFFENSE, CHARACTER_SLOT}, character_look(team), team.get_character().get_level());
    for (const ResponseNpcBody& pet : team.get_follow_npcs())
        prepareNewcomer({SIDE_OFFENSE, pet.get_pos()}, pet.get_type_id(), pet.get_level());
}

void FightResource::prepareNewcomer(FightSlot place, int typeId, int level) {
    // A throwaway npc, made to look up the figure type and the aura picture; it joins no team.
    const std::shared_ptr<Npc> npc = client().npcModule.createNpc(0, typeId, level, 0);
    const NpcFigureType* type = npc->getType().figure;
    if (!place.exists() || !type)
        return;

    // From here on, commands in the same stage that name this place get the newcomer's animations.
    figureTypeAt(place) = type;
    prepareAnimation(type->stand);
    prepareParticles(type->particle_id);
    preparePicture(NpcFigure::auraPictureOf(*npc));
}

void FightResource::prepareCast(const ResponseCmdCastSkillBody& cast) {
    const ActiveSkillType* skill = client().skillModule.getActiveSkillType(cast.get_si());
    const FightSlot caster = cast.get_f();
    const NpcFigureType* casterType = figureTypeOf(caster);
    // If one of the three is missing, the whole cast is passed over, including the actions on its
    // targets.
    if (!skill || !skill->represent || !casterType)
        return;

    const SkillRepresent& look = *skill->represent;
    prepareShow(look, *casterType);
    prepareAnimation(look.npc_cast_index == 1 ? casterType->cast2 : casterType->cast);
    prepareAnimation(look.cast_animation_id);
    prepareEffect(look.cast_effect_id);
    prepareAnimation(look.bullet_animation_id);
    prepareEffect(look.bullet_effect_id);
    prepareHit(look);

    for (const ResponseSkillTargetBody& target : cast.get_ts()) {
        const FightSlot place = target.get_t();
        // The caster doesn't flinch at its own skill. If a skill with show_hit_action damages both
        // its caster and an enemy, the hit animation is prepared for the enemy alone.
        prepareActions(place, target.get_as(), look.show_hit_action && place != caster);
    }
}

void FightResource::prepareShow(const SkillRepresent& look, const NpcFigureType& caster) {
    switch (look.rampage_type) {
    case Rampage::noShow:
        break;
    case Rampage::bigShow:
        // The show uses the first cast animation even when the skill itself is cast with cast2.
        prepareAnimation(caster.cast);
        prepareEffect(look.rampage_effect_id);
        break;
    case Rampage::superShow:
        prepareEffect(Rampage::superShowEffect());
        break;
    default:
        preparePicture(caster.half_portrait);
        break;
    }
}

void FightResource::prepareHit(const SkillRepresent& look) {
    prepareAnimation(look.hit_animation_id);
    prepareEffect(look.hit_effect_id);
}

void FightResource::prepareActions(
    FightSlot place, const std::vector<ResponseActionBody>& actions, bool flinches) {
    // Taken before the loop, because a summon among the actions changes the table. Damage later in
    // the same list still prepares the flinch of the figure that stood there at the start.
    const NpcFigureType* before = figureTypeOf(place);
    for (const ResponseActionBody& action : actions) {
        switch (action.get_a()) {
        case fa_Damage:
            if (flinches && before)
                prepareAnimation(before->hit);
            break;
        case fa_AddBuff:
            // Remembered for prepareBuffAction, where a buff is named by its id alone. For
            // parameters 7 and 30, buff 7 gets look 30.
            buffLooks[value_at(action.get_p(), 0)] = value_at(action.get_p(), 1);
            if (const BuffInfo* buff = client().buffManager.getBuffInfo(value_at(action.get_p(), 1)))
                prepareAnimation(buff->add_effect_id);
            break;
        case fa_Summon:
            prepareNewcomer(place, value_at(action.get_p(), 0), value_at(action.get_p(), 2));
            break;
        default:
            break;
        }
    }
}

void FightResource::prepareBuffAction(const ResponseCmdBuffActionBody& body) {
    prepareAnimation(BuffNode::shineAnimationId);
    for (const ResponseBuffBody& buff : body.get_bs()) {
        // An id that hasn't been added gives look 0, since the map creates a missing entry.
        if (const BuffInfo* look = client().buffManager.getBuffInfo(buffLooks[buff.get_i()]))
            prepareAnimation(look->active_effect_id);
        // A buff may act on a place other than its bearer's; without one of its own, the place of
        // the command applies.
        prepareActions(buff.___exist("t") ? buff.get_t() : body.get_p(), buff.get_as(), false);
    }
}

void FightResource::prepareEffect(int effectId) {
    if (effectId < 1)
        return;
    std::vector<EffectManager::Effect> parts;
    client().effectManager.getEffectsInfo(effectId, parts);
    for (const EffectManager::Effect& part : parts) {
        prepareAnimation(part.animationId);
        prepareParticles(part.particleId);
    }
}

void FightResource::prepareAnimation(int animationId) {
    if (animationId >= 1)
        preparePicture(client().animationManager.getAnimationTexturePath(animationId));
}

void FightResource::prepareParticles(int particleId) {
    // insert tells whether the id is new, so the path is looked up once per stage at most.
    if (preparedParticles.insert(particleId).second)
        preparePicture(client().particleManager.getParticleTexturePath(particleId));
}

void FightResource::preparePicture(const std::string& path) {
    // Each path is listed once, at its first use. If the texture is already cached, the entry
    // holds a reference to it; otherwise it stays null and onStagePrepared starts the loading.
    if (!path.empty() && std::ranges::find(nextStage, path, &ResInfo::path) == nextStage.end())
        nextStage.push_back({engine::Textures::instance().find(path), path});
}

const NpcFigureType*& FightResource::figureTypeAt(FightSlot place) {
    // The character's slot lies one below the first pet's, so it gets index 0 and pet slot 0 gets
    // index 1. The reference lets callers write to the table.
    return (place.side == SIDE_OFFENSE ? offenseTypes : defenseTypes)[static_cast<size_t>(place.slot + 1)];
}

const NpcFigureType* FightResource::figureTypeOf(FightSlot place) {
    return place.exists() ? figureTypeAt(place) : nullptr;
}

} // namespace qelvo
