#include "Logic/Fight/Playback/FightResource.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/EffectManager.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Textures/TextureCache.h"
#include "Foundation/Values.h"
#include "Logic/Fight/FightController.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Fight/Playback/FightTrace.h"
#include "Logic/Fight/Show/Rampage.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void FightResource::init() {
    subscriptions.clear();
    subscriptions.listen(controller.prepareEvent, [this] { onStagePrepared(); });
    subscriptions.listen(controller.stageBeginEvent, [this] { onStageBegin(); });
    subscriptions.listen(controller.stageEndEvent, [this](bool goesOn) {
        if (!goesOn)
            onStageEnd();
    });
}

void FightResource::reset() {
    init();
    script.reset();
    currentStage.clear();
    nextStage.clear();
}

void FightResource::setFightCommand(const ResponseFightBody& body) {
    reset();
    script.setCommand(body);
}

void FightResource::onStagePrepared() {
    noteFigureTypes();
    if (controller.currentStage() > 0) {
        for (const NpcFigureType* walker : offenseTypes) {
            if (walker) {
                prepareAnimation(walker->stand);
                prepareAnimation(walker->move);
            }
        }
    }
    readAhead();

    currentStage.clear();
    if (std::shared_ptr<Scene> scene; client().sceneManager.getRunningScene(scene))
        scene->clearAllUnusedResource();

    for (const auto& [id, resource] : nextStage) {
        if (!resource.texture) {
            fight_trace("preload ", resource.path);
            engine::TextureCache::instance().loadInBackground(resource.path);
        }
    }
}

void FightResource::onStageBegin() const {
    if (!is_fight_traced())
        return;
    for (const auto& [id, resource] : nextStage) {
        if (!engine::TextureCache::instance().find(resource.path))
            fight_trace("not loaded yet: ", resource.path);
    }
}

void FightResource::onStageEnd() {
    currentStage = std::exchange(nextStage, {});
    if (controller.isFinished())
        currentStage.clear();
}

void FightResource::noteFigureTypes() {
    for (const int side : {SIDE_OFFENSE, SIDE_DEFENSE}) {
        controller.foreachTeam(side, [this, side](std::shared_ptr<NpcFigure>& figure, int slot) {
            *figureTypeAt(side, slot) = figure ? figure->getFigureType() : nullptr;
        });
    }
}

void FightResource::readAhead() {
    while (const ResponseCommandBody* command = script.nextCommand()) {
        switch (command->get_cmd()) {
        case fc_StageEnd:
            return;
        case fc_CastSkill:
            prepareCast(command->get_cast_skill());
            break;
        case fc_MoveTo:
            if (const NpcFigureType* mover = figureTypeOf(command->get_move_to().get_f()))
                prepareAnimation(mover->move);
            break;
        default:
            break;
        }
    }
}

void FightResource::prepareCast(const ResponseCmdCastSkillBody& cast) {
    const ActiveSkillType* skill = client().skillModule.getActiveSkillType(cast.get_si());
    const ResponseTargetBody caster = cast.get_f();
    const NpcFigureType* casterType = figureTypeOf(caster);
    if (!skill || !skill->represent || !casterType)
        return;

    const SkillRepresent& look = *skill->represent;
    if (look.rampage_type >= Rampage::bigShow)
        prepareEffect(look.rampage_effect_id);
    prepareAnimation(look.npc_cast_index == 1 ? casterType->cast2 : casterType->cast);
    prepareAnimation(look.cast_animation_id);
    prepareEffect(look.cast_effect_id);
    prepareAnimation(look.bullet_animation_id);
    prepareEffect(look.bullet_effect_id);
    prepareAnimation(look.hit_animation_id);
    prepareEffect(look.hit_effect_id);

    for (const ResponseSkillTargetBody& target : cast.get_ts()) {
        const ResponseTargetBody who = target.get_t();
        const bool isCaster =
            figureTypeAt(who.get_c(), who.get_i()) == figureTypeAt(caster.get_c(), caster.get_i());
        prepareTarget(target, look.show_hit_action && !isCaster);
    }
}

void FightResource::prepareTarget(const ResponseSkillTargetBody& target, bool flinches) {
    const NpcFigureType** place = figureTypeAt(target.get_t().get_c(), target.get_t().get_i());
    if (!place)
        return;

    const NpcFigureType* before = *place;
    for (const ResponseActionBody& action : target.get_as()) {
        if (action.get_a() == fa_Damage && flinches && before)
            prepareAnimation(before->hit);
        if (action.get_a() == fa_Summon) {
            *place = client().npcModule.getNpcTypeById(value_at(action.get_p(), 0)).figure;
            if (*place)
                prepareAnimation((*place)->stand);
        }
    }
}

void FightResource::prepareEffect(int effectId) {
    if (effectId < 1)
        return;
    std::vector<EffectManager::Effect> parts;
    client().effectManager.getEffectsInfo(effectId, parts);
    for (const EffectManager::Effect& part : parts)
        prepareAnimation(part.animationId);
}

void FightResource::prepareAnimation(int animationId) {
    if (animationId < 1 || nextStage.contains(animationId))
        return;
    const std::string path = client().animationManager.getAnimationTexturePath(animationId);
    if (!path.empty())
        nextStage[animationId] = {engine::TextureCache::instance().find(path), path};
}

const NpcFigureType** FightResource::figureTypeAt(int side, int slot) {
    if (slot >= FIGHT_SLOTS)
        return nullptr;
    auto& types = side == SIDE_OFFENSE ? offenseTypes : defenseTypes;
    return &types[static_cast<size_t>(std::max(slot, CHARACTER_SLOT) + 1)];
}

const NpcFigureType* FightResource::figureTypeOf(const ResponseTargetBody& fighter) {
    const NpcFigureType** place = figureTypeAt(fighter.get_c(), fighter.get_i());
    return place ? *place : nullptr;
}

} // namespace qelvo
