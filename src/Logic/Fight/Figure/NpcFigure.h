#pragma once

#include "Engine/Nodes/Node.h"
#include "Foundation/Alive.h"
#include "Logic/Fight/Figure/HitInfo.h"

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace qelvo::engine {
class Animate;
class LabelTTF;
class MotionStreak;
class ParticleSystem;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class BuffListBar;
class DamageLabel;
class HpBar;
class Npc;
class TintSprite;
class UIRotate3DNode;
struct NpcFigureType;

/// One pet or character, animated, in a fight or in a window. Its position is where its feet stand, and it
/// faces right. Damage numbers and the streak behind a dash are put into its parent.
///
///     figure = NpcFigure::createWithNpc(pet, true);
///     figure->setHPSwitch(false); // in a window
class NpcFigure : public engine::Node {
public:
    using Callback = std::function<void(NpcFigure&)>;
    /// In points a second; it stands in for a speed of 0 or less.
    static constexpr float usualWalkingSpeed = 262;

    /// Null for no pet, and for a type without looks. A figure that doesn't stand at once shows nothing and
    /// has no size until its first `stand`.
    static std::shared_ptr<NpcFigure> createWithNpc(const std::shared_ptr<Npc>& npc, bool standNow);
    NpcFigure();
    ~NpcFigure() override;
    /// Empty for a pet without an aura.
    static std::string auraPictureOf(const Npc& npc);

    // The pet.

    const std::shared_ptr<Npc>& getNpc() const { return npc; }
    const NpcFigureType* getFigureType() const { return figureType; }
    const std::string& getName() const;
    int getLevel() const;
    int getCurrentHP() const;
    int getBaseAttack() const;
    int getBaseSpeed() const;
    int getBaseCriticalStrike() const;
    int getBaseEvasion() const;
    bool isAlive() const;
    bool isDead() const { return !isAlive(); }

    // Place and size.

    void setPosition(engine::Point position) override;
    using Node::setPosition;
    /// In the parent's space.
    engine::Point getFigureCenter() const { return getPosition() + engine::Point{0, centerHeight * scale}; }
    float getFigureWidth() const { return size.width * scale; }
    float getFigureHeight() const { return size.height * scale; }
    /// What the present frame covers, in the figure's own space.
    engine::Rect getFigureFrameRect() const;
    /// Of the pet's picture alone, without shadow, aura and bars.
    void setNpcScale(float newScale);
    float getNpcScale() const;
    void faceTo(bool left);
    bool isFaceLeft() const;

    // Acting. Callback actions may be null.

    void stand();
    /// Walks on the spot.
    void move();
    void moveToByDuration(
        engine::Point to, float seconds, bool hideBars, bool showStreak, engine::NodeAction* callback);
    /// In points a second, without bars.
    void moveToBySpeed(engine::Point to, float speed);
    void showMotionStreak(bool on);

    int castCount() const { return 2; }
    /// Plays one of the two cast animations with the effect, then stands. Other indexes count as 0.
    void cast(const EffectInfo& effect, int castIndex, engine::NodeAction* callback);
    /// Shows the first frame of a cast.
    void prepareCast();
    /// Returns the length of an animation, 0 for an effect. `done` is not called when there is nothing to
    /// show.
    float showVisualEffect(const EffectInfo& effect, std::function<void()> done);

    /// Only flinches.
    void hit();
    /// Shows a hit that the pet has taken already, and its death if that was the end. Each hit is reported to
    /// the hit callback exactly once. Returns how long the figure reacts.
    float hit(const DamageInfo& damage, const EffectInfo& effect, bool playHit);
    /// Leaves the field, whatever its hit points are. Then calls the hit callback and the die callback.
    void die();
    void setHitCallback(Callback callback) { hitCallback = std::move(callback); }
    void setDieCallback(Callback callback) { dieCallback = std::move(callback); }

    // These concern the pet's picture, not this node.
    void npcAction(engine::NodeAction* action);
    void stopAction();
    void pauseAction();
    void resumeAction();
    using Node::stopAction;

    /// Stands again, fully visible.
    void reset();

    // What is shown. While the pet's picture is hidden, so are bar, aura and title.

    void fadeIn(float seconds);
    void fadeOut(float seconds);
    void setFigureVisible(bool visible);
    /// Name, buffs and their effects belong to the bar.
    void showHP(bool show);
    /// Off, nothing shows the bar any more.
    void setHPSwitch(bool on);
    void showAura(bool on);
    void showParticle(bool on);

    // Buffs, by the ids of the fight script.

    void addBuff(int id, int representId, int rounds, bool iconVisible, const std::string& name);
    void removeBuff(int id);
    void setBuffRound(int id, int rounds, int unused);
    void activeBuff(int id);
    /// At the figure's centre.
    const std::shared_ptr<engine::Node>& getBuffEffectNode() const { return buffEffectNode; }

private:
    enum State { standing, moving, flinching, casting, casting2, stateCount };

    void build();
    void buildDesignation();
    void buildAura();
    void buildParticles(float effectScale);
    void buildHpBar();
    void refreshAllPosition();
    void placeParts();

    engine::Animate* animationOf(State which);
    void runStand();
    void runMove();
    void runForeverAction(State which);
    void doTemporaryAction(State which, engine::NodeAction* callback);

    void showDamage(const DamageInfo& damage, std::function<void()> done);
    float showHit(const DamageInfo& damage);
    void onHitFinished(bool standAfter);
    void showDie();
    void finishDying();

    void prepareFade();
    void finishFade();
    void showDesignation(bool show);
    void refreshAura(bool show);
    void runAuraActions();

    std::shared_ptr<Npc> npc;
    const NpcFigureType* figureType = nullptr;

    // Children, in drawing order. Only the title and the particles can be missing.
    engine::Node* designationCell = nullptr;
    engine::Sprite* shadow = nullptr;
    UIRotate3DNode* auraRotator = nullptr;
    engine::Sprite* aura = nullptr;
    TintSprite* sprite = nullptr;
    std::shared_ptr<engine::ParticleSystem> particles;
    engine::Sprite* effectSprite = nullptr;
    HpBar* hpBar = nullptr;
    // On the bar.
    BuffListBar* buffList = nullptr;
    std::shared_ptr<engine::Node> buffEffectNode;
    engine::LabelTTF* nameLabel = nullptr;
    // In the parent, once they are needed.
    engine::Ref<DamageLabel> damageLabel;
    engine::Ref<engine::MotionStreak> streak;

    std::array<std::shared_ptr<engine::Animate>, stateCount> animations; // made on first use
    State state = standing;
    engine::Size size;
    float centerHeight = 0;
    float scale = 1;
    bool hpSwitch = true, auraSwitch = true;

    int openHits = 0;                          // shown, and not yet finished
    std::optional<engine::Point> restPosition; // of the picture, while it is knocked back
    Callback hitCallback, dieCallback;
    Alive alive;
};

} // namespace qelvo
