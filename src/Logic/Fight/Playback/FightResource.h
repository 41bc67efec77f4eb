#pragma once

#include "Engine/Textures/Texture.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Fight/FightCommand.h"

#include <array>
#include <map>
#include <string>

namespace qelvo {

class FightController;
struct NpcFigureType;

/// Reads the script one stage ahead of the playback and has the pictures of its animations loaded in the
/// background, so that no frame of the fight waits for a file. Lets go of those of the stage before.
class FightResource final {
public:
    explicit FightResource(FightController& controller) : controller(controller) {}

    /// Follows the controller's stages, until the controller is reset.
    void init();
    /// Forgets the script and lets go of all textures.
    void reset();
    void setFightCommand(const ResponseFightBody& body);

private:
    struct ResInfo {
        engine::Ref<engine::Texture> texture; // null when the cache didn't have it yet
        std::string path;
    };
    using Textures = std::map<int, ResInfo>; // by animation id

    void onStagePrepared();
    void onStageBegin() const;
    void onStageEnd();

    void noteFigureTypes();
    void readAhead();
    void prepareCast(const ResponseCmdCastSkillBody& cast);
    void prepareTarget(const ResponseSkillTargetBody& target, bool flinches);
    void prepareEffect(int effectId);
    void prepareAnimation(int animationId);
    /// Null for a slot that doesn't exist.
    const NpcFigureType** figureTypeAt(int side, int slot);
    const NpcFigureType* figureTypeOf(const ResponseTargetBody& fighter);

    FightController& controller;
    FightCommand script;
    Textures currentStage, nextStage;
    std::array<const NpcFigureType*, 1 + FIGHT_SLOTS> offenseTypes{}, defenseTypes{}; // the character first
    Subscriptions subscriptions;
};

} // namespace qelvo
