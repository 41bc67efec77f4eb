/*
 * Shows the world bosses side by side, those that `isBossMeet` accepts as moving figures and the
 * rest as dim still pictures, and lets the player pick a figure to challenge. Entering the stage
 * queues a task for each boss, and `update` drives the worker that builds them. A touch leads
 * through the checks in `select` into a chain of walk, flinch, beam and challenge window.
 * Meanwhile `selected` and the manager's action flag refuse a second choice. Hiding empties the
 * queue and discards the figures, which also ends a chain under way.
 */
#include "Logic/UI/Wnd/Arena/Boss/UIBossSelection.h"

#include "Core/Npc/Npc.h"
#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/ZqSprite.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Touch.h"
#include "Engine/Textures/Textures.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossBuyTimes.h"
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossRank.h"

#include <limits>

namespace qelvo {

namespace {

constexpr int bossLevel = 30;
constexpr float bossScale = 1.35f;
constexpr float appearSeconds = 0.3f, walkSeconds = 0.4f;
constexpr uint8_t soulOpacity = 178;
// `update` sorts the figures by depth in each frame; the largest z-order keeps the beam in front
// of them whatever they get.
constexpr int frontZ = std::numeric_limits<int>::max();
constexpr int selectSound = 10302, beamSound = 1043;
constexpr size_t toastBytes = 127;

/// Those on the right look at the middle.
bool faces_left(int slot) {
    return slot >= 3;
}

// Reads price and balance when it is called, not when the dialog opens, so that what was spent
// meanwhile counts. Too few diamonds are reported before a used-up limit; with 5 of 5 fights
// bought, nothing is requested.
void buy_fights() {
    const WorldBossManager& boss = client().worldBossManager;
    if (!has_diamonds(boss.getNextFightPrice()))
        toast("NOT_ENOUGH_DIAMOND");
    else if (boss.getWorldBossEasyChangeData().get_cur_buy_fight_num() >=
             boss.getWorldBossSeting().get_total_buy_fight_num())
        toast("WORLD_BOSS_BUY_NO_TIMES");
    else
        boss.requestBuyFights();
}

} // namespace

UIBossSelection::UIBossSelection() {
    bind("positionNode", positionNode);
    bind("nodeSelection", nodeSelection);
    bind("node%d", nodes);
    bind("lblActivityTime", lblActivityTime);
    bind("lblRemainTimes", lblRemainTimes);
    bind("sprGeosuture", sprGeosuture);
    bind("sprLight", sprLight);
    bindOptional("sprWorldBack", sprWorldBack);
    on("onBtnReturn", [this] { hide(); });
    on("onBtnRank", [] { client().uiSystem.openWnd("world_boss_rank", {UIWorldBossRank::worldBoss}); });
    on("onBtnAward", [] { client().uiSystem.openWnd("worldboss_rank_award"); });
    on("onBtnAdd", [this] { askBuyFights(); });
}

// Runs once for the window, so the listeners aren't added again at each showing. While it is
// closed there are no souls, and `refreshFigures` then finds nothing to do.
void UIBossSelection::onLoaded() {
    WorldBossManager& boss = client().worldBossManager;
    registerListenEvent(boss.easyChangeDataChanged, [this] {
        showRemainTimes();
        refreshFigures();
    });
    registerListenEvent(boss.setingChanged, [this] {
        toast("WORLD_BOSS_DATA_TIME_OUT_TIPS");
        hide();
    });
    worker.setWorkInterval(1.0f / 30);
}

// Comes before `onShow`, and again when an open window is shown anew. So it starts from a clean
// state each time: light hidden, glow at zero, old figures and tasks gone.
void UIBossSelection::onEnter() {
    UIWndBase::onEnter();
    scheduleUpdate();
    sprLight->setVisible(false);
    sprGeosuture->setOpacity(0);
    run_endless(sprGeosuture, engine::sequence({engine::fade_to(0.8f, 230), engine::fade_to(1.2f, 75)}));

    queueFigures();
    showActivityTime();
    showRemainTimes();
}

void UIBossSelection::onShow() {
    // `select` sets this to false. If the window was closed before the challenge opened, it could
    // still be false, and every choice would be refused without a word.
    client().worldBossManager.setIsActionOver(true);
}

void UIBossSelection::onHide() {
    unscheduleUpdate();
    removeFigures();
    // Both are opened by buttons of this window and would otherwise stay open without it.
    for (const char* popup : {"world_boss_rank", "worldboss_rank_award"})
        if (client().uiSystem.isWndOpening(popup))
            client().uiSystem.closeWnd(popup);
}

void UIBossSelection::showActivityTime() {
    lblActivityTime->setString(world_boss_hours());
    if (!client().worldBossManager.getIsTimeStart())
        lblActivityTime->setColor(colors::pureRed);
}

void UIBossSelection::showRemainTimes() {
    lblRemainTimes->setString(
        std::to_string(client().worldBossManager.getWorldBossEasyChangeData().get_total_fight_num()));
}

void UIBossSelection::askBuyFights() const {
    const WorldBossManager& boss = client().worldBossManager;
    UIWndBase* opened = client().uiSystem.openWnd(
        "worldbossbuytimes", {boss.getNextFightPrice(), boss.getWorldBossSeting().get_buy_fight_num()});
    // Null when the dialog couldn't be opened or has another class; then there is nothing to hand
    // the purchase to.
    if (auto* dialog = dynamic_cast<UIWorldBossBuyTimes*>(opened))
        dialog->setFunc(buy_fights);
}

// The figures

void UIBossSelection::queueFigures() {
    removeFigures();
    worker.addTask([] {}); // gives the first picture time to load

    for (int slot = 0; slot < slotCount; ++slot)
        queueFigure(slot);
}

// Starts loading the picture now and leaves the building to a task. Whether the boss is alive is
// asked only when the task runs, so a change in between still counts. A slot without a boss, or
// whose boss has no figure type, stays empty.
void UIBossSelection::queueFigure(int slot) {
    const std::optional<BossInfo> info = client().worldBossManager.findBoss(slot);
    if (!info)
        return;
    const std::shared_ptr<Npc> boss = display_pet(info->get_show_image_id(), bossLevel);
    const NpcFigureType* looks = boss->getType().figure;
    if (!looks)
        return;

    engine::Textures::instance().loadInBackground(
        client().animationManager.getAnimationTexturePath(looks->stand));
    worker.addTask([this, slot, boss] {
        // The same slot can be queued twice, as its soul stands until the first task runs. The
        // second task finds the figure and leaves it alone.
        if (figures[slot])
            return;
        discard(souls[slot]);
        if (client().worldBossManager.isBossMeet(slot))
            addAliveFigure(slot, boss);
        else
            addSoul(slot, boss);
    });
}

/// A won fight brings the next boss to life, also when its reply was lost and only the news tell of it.
void UIBossSelection::refreshFigures() {
    // A slot whose first task is still waiting has no soul and needs no new one: that task will
    // ask `isBossMeet` itself.
    for (int slot = 0; slot < slotCount; ++slot)
        if (souls[slot] && client().worldBossManager.isBossMeet(slot))
            queueFigure(slot);
}

void UIBossSelection::addAliveFigure(int slot, const std::shared_ptr<Npc>& boss) {
    const std::shared_ptr<NpcFigure> figure = make_stage_figure(boss, faces_left(slot));
    figure->setPosition(nodes[slot]->getPosition());
    figure->setAnchorPoint({0, 0});
    // Multiplies the figure's own scale, so bosses keep their sizes relative to each other: 0.8
    // becomes 1.08.
    figure->setNpcScale(figure->getNpcScale() * bossScale);
    figure->showParticle(false);
    figure->showMotionStreak(false);
    figure->fadeIn(appearSeconds);
    positionNode->addChild(figure.get());
    figures[slot] = figure.get();
}

void UIBossSelection::addSoul(int slot, const std::shared_ptr<Npc>& boss) {
    // `queueFigure` has already turned away bosses without a figure type, so the pointer isn't
    // null here.
    const NpcFigureType& looks = *boss->getType().figure;
    auto* soul = engine::create<ZqSprite>();
    if (const auto frames = client().animationManager.getAnimationFrames(looks.stand); !frames.empty())
        soul->initWithSpriteFrame(frames.front().get());

    soul->setPosition(nodes[slot]->getPosition());
    soul->setScale(looks.scale * bossScale);
    soul->setFlipX(faces_left(slot));
    // Takes out most of the colour and darkens a little. With an end opacity of 178 out of 255,
    // about 70 percent, the soul stands apart from a living figure.
    soul->setHSL(0, -0.8f, -0.1f);
    soul->setOpacity(0);
    soul->runAction(engine::fade_to(appearSeconds, soulOpacity));
    positionNode->addChild(soul);
    souls[slot] = soul;
}

void UIBossSelection::removeFigures() {
    // The queue goes first, so that no waiting task adds a figure afterwards. The light's actions
    // must stop before the figures are discarded, because the chain from `beamAway` holds a plain
    // pointer to one of them.
    worker.reset();
    sprLight->stopAllActions();
    selected = noSlot;
    for (int slot = 0; slot < slotCount; ++slot) {
        discard(figures[slot]);
        discard(souls[slot]);
    }
}

void UIBossSelection::update(float dt) {
    // Before the sorting, so that a figure built in this frame gets its depth at once.
    worker.update(dt);
    for (int slot = 0; slot < slotCount; ++slot) {
        sort_by_depth(figures[slot]);
        sort_by_depth(souls[slot]);
    }
}

// Choosing one

void UIBossSelection::onTouchEnded(engine::Touch& touch) {
    if (const int slot = slotAt(touch.getLocation()); slot != noSlot)
        select(slot);
}

// The frontmost figure under the point; souls can't be chosen. At equal z-order the higher slot
// wins, because the loop starts there and a later one must lie strictly above: of slots 1 and 4 at
// the same depth it is 4.
int UIBossSelection::slotAt(engine::Point world) const {
    int front = noSlot;
    for (int slot = slotCount - 1; slot >= 0; --slot)
        if (figure_covers(figures[slot], world) &&
            (front == noSlot || figures[slot]->getZOrder() > figures[front]->getZOrder()))
            front = slot;
    return front;
}

// The conditions the player can be told about come first, each with its own toast: level, opening
// hours, fights left. A choice already under way is refused silently.
void UIBossSelection::select(int slot) {
    WorldBossManager& boss = client().worldBossManager;
    if (client().player.getCharacter().npc->getLevel() < boss.getEnterLevel())
        return toast_text(cut_utf8(text("WORLD_BOSS_LEVEL_NOT", boss.getEnterLevel()), toastBytes));
    if (!boss.getIsTimeStart())
        return toast_text(world_boss_hours());
    if (boss.getWorldBossEasyChangeData().get_total_fight_num() < 1)
        return toast("WORLD_BOSS_NO_FIGHT_TIMES");
    if (!boss.getIsActionOver() || selected != noSlot)
        return;

    boss.setIsActionOver(false); // until the challenge window has slid in
    selected = slot;
    client().playSound(selectSound, false);
    figures[slot]->moveToByDuration(
        nodeSelection->getPosition(), walkSeconds, true, false, engine::call([this] { beamAway(); }));
}

void UIBossSelection::beamAway() {
    using namespace engine;
    NpcFigure* figure = figures[selected];
    const auto vanish = [figure] {
        client().playSound(beamSound, false);
        figure->stopAction(); // the end of the flinch would end the fading
        figure->fadeOut(0.3f);
    };

    sprLight->setScaleY(0);
    sprLight->setZOrder(frontZ);
    sprLight->setVisible(true);
    // The flinch starts at 0 s, the figure fades from 0.2 to 0.5 s, the beam shoots up until 0.7
    // s, then the challenge opens. The light runs the chain, not the figure, so `stopAction` on
    // the figure doesn't break it off.
    sprLight->runAction(sequence({call([figure] { figure->hit(); }), delay(0.2f), call(vanish), delay(0.3f),
        parallel({scale_to(0.2f, 1, 3), fade_in(0.1f)}), call([this] { openChallenge(); })}));
}

void UIBossSelection::openChallenge() {
    sprLight->setVisible(false);
    // Set before the window opens, so that the choice is already known while it is being shown,
    // and before `cancelSelection` clears `selected`.
    client().worldBossManager.setNowSelectBossIdx(selected);
    client().uiSystem.openWnd("worldbosschallenge");
    cancelSelection();
}

void UIBossSelection::cancelSelection() {
    // Opening the challenge may have closed this window, and `removeFigures` has then cleared the
    // selection along with the figures.
    if (selected == noSlot)
        return;

    const int slot = std::exchange(selected, noSlot);
    // The figure had walked to the middle and faded out. It goes back to its place now, ready for
    // when the player returns. The action flag is left as it is.
    figures[slot]->setPosition(nodes[slot]->getPosition());
    figures[slot]->stand();
    figures[slot]->fadeIn(0.1f);
}

} // namespace qelvo
