#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/FinalClass.h"
#include "Logic/DesignationSystem/DesigTips.h"
#include "Logic/DesignationSystem/DesignationInfo.h"

#include <deque>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

namespace qelvo {

class DesignationModule;
class DesignationObject;
struct ResponseDesignationMount;

/// What designations mean for the player: which are gained, what the worn one adds to a fight, and the news
/// about them. The tables are DesignationModule's and the progress is the Player's.
///
/// Functions that give a bool and fill outputs give false, and fill nothing, for an unknown id. Lists among
/// the outputs are appended to.
class DesignationManager : private virtual FinalClass<DesignationManager, true> {
public:
    DesignationManager();
    ~DesignationManager();

    /// Until then no designation is known.
    bool init(DesignationModule* tables);

    // One designation

    DesignationState getDesignationState(int id) const;
    bool isAcquireThisDesignation(int id) const;
    /// Also true for an unknown id.
    bool isDefaultHideDesig(int id) const;
    /// The worn one; 0 or less is none.
    int getEquipedDesigID() const;
    void setEquipedDesigID(int id);
    /// Puts a gained one on, or takes it off. Then `onEnd` gets the reply, or null when no usable one came.
    void requestWear(int id, bool wear, std::function<void(const ResponseDesignationMount*)> onEnd);

    bool getDesigName(int id, std::string& name) const;
    bool getDesigNameAndImagePath(int id, std::string& name, std::string& path) const;
    std::string getDesigFigureImagePath(int id) const;
    std::string getDesigHighLightImagePath(int id) const;
    bool getDesigCellProperty(int id, std::string& stateImageKey, std::string& name, std::string& path,
        DesignationState& state, DesignationGrade& grade) const;
    engine::Color3 getDesigGradeColor(DesignationGrade grade) const;
    engine::Color3 getDesigStateColor(DesignationState state) const;

    /// What gains it. Also false when nothing has to be done.
    bool getGettedConditions(int id, std::vector<DesigConditionProgress>& conditions) const;
    bool getAcquireConditionInfo(int conditionId, std::string& desc, int& target) const;
    bool getAcquireConditionMaxProgress(int conditionId, int& target) const;
    bool getDesigUsageDesc(int id, std::string& desc) const;
    bool hadDesigNpcKind(int id) const;
    bool getDesigNpcKind(int id, std::string& title, std::vector<std::string>& kinds) const;
    /// The pet type that stands for its wearer, or -1. The first figure is the male one.
    int getDesignationFigureID(int id, bool firstFigure) const;
    int getDesignationFigureID(int id, int characterTypeId) const;

    /// The list of the designation window: new ones, the worn one, gained ones, then the others.
    std::vector<DesignationInfo> siftDesignation(int series, DesignationType type) const;

    // Its special effects

    int getDesigSpecialSize(int id) const;
    bool getDesigSpecialIDs(int id, std::vector<int>& ids) const;
    /// Replaces `ids` by all of them, the active ones first.
    bool sortDesigSpecialPropery(int id, std::vector<int>& ids) const;
    bool isActiveSpecialEffect(int id, int specialId) const;
    /// Only those of which the server has told.
    bool getDesigActiveSpecialIDs(int id, std::vector<int>& ids) const;
    bool getDesigSpecialEffectsFinishState(int id, int& total, int& finished) const;
    bool getDesigSpecialName(int id, int specialId, std::string& name) const;
    bool getDesigSpecialDesc(int id, int specialId, std::string& desc) const;
    /// Also false for an effect without unlock conditions.
    bool getDesigSpecialProperty(int id, int specialId, DesigSpecialProperty& property) const;

    // Series

    bool isValidDesigSeriesType(int series) const;
    /// 0 for an unknown id.
    int getDesignationSeriesType(int id) const;
    int getDesignationSeriesCurLevel(int id) const;
    std::string getDesigSeriesName(int series) const;
    int getDesigSeriesLevel(int series) const;
    /// Above the top level `levelPoint` stays as it is.
    bool getDesigSeriesData(int series, int& exp, int& level, int& levelPoint) const;
    bool getDesigSeriesNextLevelInfo(int series, int level, int exp, int& nextLevel, int& levelPoint) const;

    // Fights

    /// Runs `startFight`, after asking the player when the worn designation doesn't count in such a fight.
    /// Each designation asks once for each type of fight, whatever the answer. `difficulty` counts from 1,
    /// and is -1 outside normal missions. False, with nothing started, for a type that isn't valid.
    bool toFightByDesig(DesigFightType type, std::function<void()> startFight, int difficulty);
    bool isValidDesigByFightType(int id, DesigFightType type, int difficulty) const;
    DesigFightType getDesigFightTypeByMissionType(int missionType) const;
    void pushTipedDesig(const DesigUsageTipedInfo& warning);
    bool hadTipedDesig(const DesigUsageTipedInfo& warning) const;

    bool getDesigBasePropertyValue(int id, DesigScriptFuncType type, int& value) const;
    std::string getDesigScripFuncName(int id, DesigScriptFuncType type) const;
    /// What it would add to the player's team.
    bool getDesigFightPoint(int id, int& bonus) const;
    /// What the worn one adds to the player's team, or to so many pets with these fight points together.
    int getEquipedDesigFightPoint() const;
    int getEquipedDesigFightPoint(int pets, int fightPoints) const;

    // News. Notifications push it; it is shown at once, or by the battle result.

    void setDesigTipTimeType(DesigTipTimeType when) { tipTime = when; }
    DesigTipTimeType getDesigTipTimeType() const { return tipTime; }

    /// The designation as the player has it now.
    DesigTipsInfo getDesigTipsInfo(int id) const;
    /// Replaces older news of the same designation. One that is neither new nor has effects is no news.
    void pushDesigTips(const DesigTipsInfo& tip);
    int getDesigTipsVecSize() const { return static_cast<int>(tips.designations.size()); }
    /// An empty record when there is none.
    const DesigTipsInfo& getDesigTipsInfoByID(int id) const;
    const DesigTipsInfo& getDesigTipsInfoByIndex(int index) const;
    void cleanupDesigTipsVec() { tips.designations.clear(); }
    /// Marks the designations as new, and queues a banner for each effect.
    void showDesigTipsInfo();

    /// Replaces older news of the same series.
    void pushDesigSeriesTips(const DesigSeriesTipInfo& tip);
    int getDesigSeriesTipsVecSize() const { return static_cast<int>(tips.series.size()); }
    void cleanupDesigSeriesTipsVec() { tips.series.clear(); }
    /// As toasts.
    void showDesigSeriesTipsInfo();

    /// The mark on the main menu's button.
    bool isNeedToHintTip() const { return hint; }
    void setHitTip(bool on) { hint = on; }
    // The marks in the list.
    bool isNewGetDesig(int id) const { return newIds.contains(id); }
    void addNewDesigId(int id) { newIds.insert(id); }
    void removeNewDesigId(int id) { newIds.erase(id); }
    void clearNewDesigId() { newIds.clear(); }

    /// A designation and one of its special effects.
    using Banner = std::pair<int, int>;
    void pushNewDesigId(const Banner& banner);
    /// {-1, -1} when none waits.
    Banner popNewDesigId();
    void clearNewDesigsNeedToShow() { banners.clear(); }
    /// The first banner follows after two seconds, but not during a fight.
    void startShowDesigs();
    /// The next banner, now. Each one calls this as it leaves.
    void showNewDesigs();

private:
    /// Null for unknown ones.
    const DesignationInfo* find(int id) const;
    const DesignationSpecialInfo* findSpecial(int specialId) const;
    const DesignationConditionInfo* findCondition(int conditionId) const;
    bool isAcquired(const DesignationInfo& designation) const;
    bool isUnlocked(const DesignationInfo& designation, const DesignationSpecialInfo& special) const;
    int fightBonus(const DesignationInfo& designation, int pets, int fightPoints) const;
    void checkNewDesigs(float dt);

    DesignationModule* module = nullptr;
    std::vector<DesigUsageTipedInfo> warnings;
    std::function<void()> fightCallback;

    DesigTipTimeType tipTime = DesigTipTimeType::atOnce;
    DesigTipManager tips;
    bool hint = false;
    std::set<int> newIds;
    std::deque<Banner> banners;
    std::shared_ptr<DesignationObject> checkTimer;
    float waited = 0; // seconds, for the first banner
};

/// The places of the player's team, empty ones too, and adds the fight points of its pets to `sum`.
void getPetNumberAndPetAttackForDesigFight(int& count, int& sum);

} // namespace qelvo
