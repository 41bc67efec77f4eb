#pragma once

#include "Engine/Textures/Texture.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Fight/FightCommand.h"
#include "Logic/Fight/Playback/SkillContext.h"

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace qelvo {

class FightController;
struct NpcFigureType;
struct SkillRepresent;

/// Reads the script one stage ahead of the playback and has its pictures loaded in the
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
    using Textures = std::vector<ResInfo>; // in the order in which they are needed

    void onStagePrepared();
    void onStageBegin() const;
    void onStageEnd();

    void noteFigureTypes();
    void readAhead();
    void prepareCommand(const ResponseCommandBody& command);
    void prepareReserves();
    void prepareNewcomer(FightSlot place, int typeId, int level);
    void prepareCast(const ResponseCmdCastSkillBody& cast);
    void prepareShow(const SkillRepresent& look, const NpcFigureType& caster);
    void prepareHit(const SkillRepresent& look);
    void prepareActions(FightSlot place, const std::vector<ResponseActionBody>& actions, bool flinches);
    void prepareBuffAction(const ResponseCmdBuffActionBody& body);
    void prepareEffect(int effectId);
    void prepareAnimation(int animationId);
    void prepareParticles(int particleId);
    void preparePicture(const std::string& path);

    /// The place must exist.
    const NpcFigureType*& figureTypeAt(FightSlot place);
    /// Null for nobody.
    const NpcFigureType* figureTypeOf(FightSlot place);

    FightController& controller;
    FightCommand script;
    Textures currentStage, nextStage;
    std::map<int, int> buffLooks;    // the representation of each buff id; buffs outlast their stage
    std::set<int> preparedParticles; // for this stage; finding their picture takes reading a file
    std::array<const NpcFigureType*, 1 + FIGHT_SLOTS> offenseTypes{}, defenseTypes{}; // the character first
    Subscriptions subscriptions;
};

} // namespace qelvo
