// A cast: the show, then the caster's animation and the bullets together. Each bullet that arrives applies
// its hits and sets off a bomb effect.
#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/EffectManager.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Nodes/Layer.h"
#include "Logic/Fight/FightController.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Fight/Playback/Bullet.h"
#include "Logic/Fight/Playback/CommandPlayer.h"
#include "Logic/Fight/Playback/FightTeams.h"
#include "Logic/Fight/Playback/FightTrace.h"
#include "Logic/Fight/Show/Rampage.h"
#include "Logic/Fight/Souls/SoulCollector.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

using engine::Point;

namespace {

/// The values of `bullet_type`: one bullet for each target, or one for all, to the middle of their side or
/// row.
enum BulletType { toEachTarget, toTheSide, toTheRow };

constexpr int slotsInRow = 3;

} // namespace

// Answers true when the cast is skipped, so that the loop goes on at once, and false when the show
// has been handed over and the bullets and the animation will report back. What a skipped cast has
// left in `context` is cleared by processCmd before the next command.
bool CommandPlayer::cmdCastSkill(const ResponseCmdCastSkillBody& body) {
    const auto skip = [](const char* why, const std::string& what = {}) {
        fight_trace("[ERROR] : ", why, " : ", what);
        return true;
    };

    context.skill = client().skillModule.getActiveSkillType(body.get_si());
    if (!context.skill)
        return skip("skill id not exist", std::to_string(body.get_si()));
    if (!context.skill->represent)
        return skip("represent not exist, skill id", std::to_string(body.get_si()));

    const ResponseTargetBody caster = body.get_f();
    // The skill and the caster must be in `context` before the targets are added: addTarget reads
    // the bullet type from the one and compares each figure with the other.
    context.caster = teams.at(caster);
    if (!context.caster)
        return skip("not find fighter", text_format("%d %d", caster.get_c(), caster.get_i()));
    if (body.get_ds() >= 1)
        souls.costSoul(body.get_ds());

    for (const ResponseSkillTargetBody& target : body.get_ts())
        addTarget(target);
    if (context.bulletGroups.empty())
        return skip("empty targets");

    playShow();
    return false;
}

// Sorts a target into the group of the bullet that will hit it. With one bullet for each target
// the slot is the key, so slot 4 goes to group 4; with the other types all targets share group 0.
// A place without a figure is kept, with a null target.
void CommandPlayer::addTarget(const ResponseSkillTargetBody& target) {
    const FightSlot place = target.get_t();
    if (!place.isPetSlot())
        return;

    const Figure figure = teams.at(place);
    HitContext hit{.place = place, .target = figure, .self = figure == context.caster};
    fillContextActionsByCmd(hit, target.get_as());

    const int group = context.skill->represent->bullet_type == toEachTarget ? place.slot : 0;
    context.bulletGroups[group].push_back(std::move(hit));
}

// Hands the cast to the rampage, whose continuation leads on to shoot(). The continuation is bound
// to `command`, so it does nothing once the fight has been reset.
void CommandPlayer::playShow() {
    RampageElement cast{.caster = context.caster,
        .targets = {},
        .scene = scene,
        .skill = context.skill,
        .continuation = command.only([this] {
            fight.skillShowEndEvent();
            shoot();
        })};
    for (const auto& [group, hits] : context.bulletGroups) {
        for (const HitContext& hit : hits)
            cast.targets.push_back(hit.target);
    }

    // Listeners run inside these two calls and may reset the fight. That empties `context`, which
    // is why the caster is tested again afterwards.
    fight.castEvent();
    fight.skillShowBeginEvent();
    if (context.caster) // unless a listener has reset the fight
        rampage->play(cast);
}

void CommandPlayer::shoot() {
    if (!context.caster) // a listener has reset the fight
        return;

    const Figure caster = context.caster;
    const SkillRepresent& look = *context.skill->represent;
    // The bullets are noted as pending before the caster's animation starts, so an animation that
    // reports at once can't end the command while they fly.
    fireBullets();

    engine::NodeAction* finished = nullptr;
    // A dead caster gets no finishing action and no castAnimation event, so the command then waits
    // for the bullets and their bombs alone.
    if (caster->isAlive()) {
        context.addEvent(SkillContext::castAnimation);
        finished =
            engine::call(command.only([this] { finishEvent(SkillContext::castAnimation, "shootFinished"); }));
    }
    const EffectInfo effect{look.cast_animation_id, look.cast_effect_id,
        static_cast<float>(look.cast_effect_scale), look.cast_effect_offset};
    caster->cast(effect, look.npc_cast_index, finished);
    client().playSound(look.cast_sound_id, false);

    if (!context.skill->isRegular())
        showSkillNameAboveFighter(*caster, *context.skill);
    // The caster vanishes as the bullets leave. The end of the command renews `command` before it
    // calls showCasterAgain, so a late timer can't hide the figure after that.
    if (look.hide_cast)
        later(look.bullet_delay, command.only([caster] { caster->setFigureVisible(false); }));
}

void CommandPlayer::showSkillNameAboveFighter(const NpcFigure& figure, const ActiveSkillType& skill) {
    constexpr float seconds = 1.2f;
    constexpr float margin = 16; // italics and their shadow lean out of the label

    // The label is shared by all casts. An earlier name may still be rising, and a finished fade
    // has left the label transparent, so both are undone first.
    skillNameLabel->stopAllActions();
    skillNameLabel->setOpacity(255);
    skillNameLabel->setVisible(true);
    skillNameLabel->setString(skill.name);

    // Characters stand at the screen's edges, where a long name would be cut off.
    const float half = skillNameLabel->getContentSize().width / 2 + margin,
                left = -teams.field->getPosition().x;
    // These are the screen's edges in the field's coordinates. With the field at x = -100 and a
    // window 1000 wide they are 100 and 1100, so a label 200 wide, with a half of 116, keeps its
    // middle between 216 and 984.
    const float right = left + engine::Director::instance().getWinSize().width;
    const Point above = figure.getPosition() + Point{0, 100};
    // The right edge is applied last, so it wins when a name is wider than the screen. std::clamp
    // would not do here, as its bounds must not cross.
    skillNameLabel->setPosition(std::min(std::max(above.x, left + half), right - half), above.y);
    skillNameLabel->runAction(
        engine::parallel({engine::move_by(seconds, {0, 50}), engine::fade_out(seconds)}));
}

// Starts one bullet for each group, taking the group's number as the index into `bullets`. A
// single event stands for all of them, and bulletHitCallback ends it when the last group has
// arrived.
void CommandPlayer::fireBullets() {
    const SkillRepresent& look = *context.skill->represent;
    const Point from = context.caster->getFigureCenter();
    context.addEvent(SkillContext::bullets);

    for (const auto& [group, hits] : context.bulletGroups) {
        Bullet& bullet = *bullets[static_cast<size_t>(group)];
        // This must come before the new look is set, because it wipes the effect id and the
        // animation.
        bullet.reset();
        bullet.setFlipX(context.caster->getTag() != SIDE_OFFENSE);

        // A group is created by adding a hit to it, so there is a first one. It sets the aim for
        // the whole group.
        const std::optional<Point> aim = calcBulletPos(hits.front());
        if (!aim) { // nothing flies, and the hits must land all the same
            // A direct call would take the group out of the map while this loop is still standing
            // on it, so the hits wait for the next frame.
            later(0, command.only([this, key = group, from] { bulletHitCallback(key, from); }));
            continue;
        }

        if (look.bullet_effect_id >= 1)
            bullet.setEffectId(look.bullet_effect_id);
        else if (look.bullet_animation_id >= 1)
            bullet.setAnimate(
                client().animationManager.createAnimation(look.bullet_animation_id, true, false).get());
        bullet.fire(from, *aim, static_cast<float>(look.bullet_speed), look.bullet_delay);
    }
}

std::optional<Point> CommandPlayer::calcBulletPos(const HitContext& first) const {
    const auto [side, slot] = first.place;
    switch (context.skill->represent->bullet_type) {
    case toEachTarget:
        // An empty place is still aimed at, by its position on the field.
        return first.target ? first.target->getFigureCenter() : teams.positionOf(first.place);
    case toTheSide:
        return teams.positions.getTeamCenterPoint(side, teams.stage);
    case toTheRow:
        // The middle slot stands for the whole row: a target in slot 2 gives slot 1, and one in
        // slot 3 gives slot 4.
        return teams.positionOf({side, slot < slotsInRow ? 1 : 4});
    default:
        return std::nullopt;
    }
}

void CommandPlayer::bulletHitCallback(int group, Point place) {
    // Taking the group out first makes a second arrival harmless: it finds nothing and returns.
    // The hits now belong to `arrived` and no longer depend on `context`.
    const auto arrived = context.bulletGroups.extract(group);
    if (!arrived)
        return;

    const SkillRepresent& look = *context.skill->represent;
    for (const HitContext& hit : arrived.mapped()) {
        // The target may have moved since the shot, so the bomb goes off where it stands now. A
        // dead or missing target leaves the bullet's own point in use.
        if (look.bullet_type == toEachTarget && hit.target && hit.target->isAlive())
            place = hit.target->getFigureCenter();
        processHitActions(hit);
    }
    client().playSound(look.hit_sound_id, false);
    // The bomb must be noted before the bullets' event ends. Otherwise nothing might be pending
    // for a moment, and the command would end and cut off the bomb's callback.
    showBulletBombEffect(group, &look, place, bullets[static_cast<size_t>(group)]->isFlipX());

    if (context.bulletGroups.empty())
        finishEvent(SkillContext::bullets, "bulletCallback");
}

/// Returns its length. The command waits for it only when it will report back.
float CommandPlayer::showBulletBombEffect(int bomb, const SkillRepresent* look, Point place, bool flip) {
    if (!look)
        return 0;

    engine::Sprite& sprite = *bombSprites[static_cast<size_t>(bomb)];
    // The sprite may still show the bomb of an earlier hit, so it is emptied before it is used
    // again.
    clearBomb(sprite);
    sprite.setVisible(true);
    sprite.setPosition(place + look->hit_effect_offset);
    sprite.setFlipX(flip);
    sprite.setScale(look->hit_effect_scale);

    const auto done = command.only([this, bomb] { bombCallback(bomb); });
    float length = 0;
    if (look->hit_effect_id >= 1) {
        length =
            client().effectManager.playEffect(&sprite, look->hit_effect_id, done, sprite.getParent(), flip);
    } else if (look->hit_animation_id >= 1) {
        const auto animation =
            client().animationManager.createAnimation(look->hit_animation_id, false, false);
        length = sprite.runAction(engine::sequence({animation.get(), engine::call(done)}))->getDuration();
    }

    // An unknown effect has called back already, and an endless one never would.
    if (length == EffectManager::endless || sprite.numberOfRunningActions() == 0) {
        clearBomb(sprite);
        return 0;
    }
    // The bomb is noted only after it has proved to be running. A callback that came during the
    // start found no entry, and bombCallback ignored it.
    context.runningBombs.insert(bomb);
    context.addEvent(SkillContext::bombs);
    return length;
}

void CommandPlayer::bombCallback(int bomb) {
    if (context.runningBombs.erase(bomb) == 0)
        return;

    clearBomb(*bombSprites[static_cast<size_t>(bomb)]);
    // However many bombs are running, their event is ended once, by the last of them.
    if (context.runningBombs.empty())
        finishEvent(SkillContext::bombs, "bombCallback");
}

// Stopping the actions also drops the callback at the end of an animation, so a bomb that is
// cleared early does not report itself.
void CommandPlayer::clearBomb(engine::Sprite& sprite) {
    client().effectManager.clearEffect(&sprite);
    sprite.stopAllActions();
    sprite.setVisible(false);
    clear_picture(&sprite);
}

} // namespace qelvo
