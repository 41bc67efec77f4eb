#pragma once

#include "Engine/Nodes/Node.h"
#include "Foundation/Subscriptions.h"

#include <functional>
#include <memory>
#include <vector>

namespace qelvo::engine {
class LabelTTF;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class FightScene;
class FocusMask;
class NpcFigure;
struct ActiveSkillType;

/// A cast that is about to begin.
struct RampageElement {
    std::shared_ptr<NpcFigure> caster;
    std::vector<std::shared_ptr<NpcFigure>> targets;
    FightScene* scene = nullptr;
    const ActiveSkillType* skill = nullptr; // with a representation
    std::function<void()> continuation;     // the cast may go on

    void reset() { *this = {}; }
};

/// Stages the show with which some skills open: the caster's portrait slides in, or a spotlight falls on the
/// caster, or an effect fills the screen.
class Rampage : public engine::Node {
public:
    /// The values of `rampage_type`. Others count as small.
    enum Type { noShow, smallShow, bigShow, superShow };

    /// Adds itself to the scene's map.
    bool init(FightScene* fightScene);
    using Node::init;

    /// Calls the continuation when the show allows it; at once for a skill without one.
    void play(const RampageElement& cast);

    /// The effect of the super show. It shows the player's own character, whoever casts.
    static int superShowEffect();

    /// Breaks off a show without calling back.
    void reset();

private:
    void createElements();
    void unLoadResource();
    void playSmall();
    void playBig();
    void playSuper();
    void blackMaskOn(std::function<void()> callback);
    void finishShow();
    void goOn();
    bool isOffense() const;

    FightScene* scene = nullptr;
    FocusMask* focusMask = nullptr; // on the near layer, so that the caster can stand before it
    engine::Sprite* portrait = nullptr;
    engine::LabelTTF* nameLabel = nullptr;
    engine::Node* effectNode = nullptr;
    bool veiled = false;

    RampageElement element;
    Subscriptions subscriptions;
};

} // namespace qelvo
