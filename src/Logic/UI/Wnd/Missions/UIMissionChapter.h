#pragma once

#include "Logic/Mission/MissionRecords.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/WorldBroadcast.h"

#include <functional>
#include <map>
#include <memory>

namespace qelvo::engine {
class NodeAction;
} // namespace qelvo::engine

namespace qelvo {

class DetailMissionMapController;
class TaskDirectionHint;
class UIMissionNameCard;
class UIMissionSectionIcon;
class UINodeRGBA;
class UIReputationBar;

/// "mission_chapter": the map of one area with an icon for each open section of the chosen difficulty, and
/// one for its task point. The island map sets area and difficulty, then shows it.
class UIMissionChapter : public UIWndBase {
public:
    using MissionSelected = std::function<void(int areaId, MissionDifficulty difficulty, int sectionId)>;

    UIMissionChapter();
    ~UIMissionChapter() override;

    /// The area to show: its normal chapter, unless `setDifficulty` follows.
    void setChapterIdOffset(int id) {
        areaId = id;
        difficulty = MissionDifficulty::normal;
    }
    int getChapterIdOffset() const { return areaId; }
    /// Nothing changes when the chapter of that difficulty is closed.
    void setDifficulty(MissionDifficulty wanted);
    MissionDifficulty getDifficulty() const { return difficulty; }
    /// Hears of each change of difficulty and of each card that is opened.
    void setOnMissionSelected(MissionSelected handler) { onMissionSelected = std::move(handler); }

    /// Opens the card of a section of the chapter that is shown.
    void openSectionDetailWnd(int sectionId);
    /// What stands on the map hangs under this, in the map's points.
    engine::Node* getDetailMissionMapObjContainer() const;

    void show(std::vector<long long> args = {}) override;
    /// After it was shown without fading in: what surrounds the sections, and rest for the island map below.
    void completeMap();
    /// Fades out first once the player has asked for the island map.
    void hide() override;

    void onLoaded() override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;

private:
    void onShow() override;
    void onHide() override;
    void registerListeners();
    int chapterId() const;

    // The map and what stands on it.
    void showDetailMap();
    void moveMapTo(engine::Point point, bool animated);
    void updateMissionSections();
    void addTaskIcon();
    void addIcon(const MissionSummary& summary, std::function<void(int, int)> onClick);
    void onMissionOpened(const MissionSummary& summary);
    void onSectionClicked(int chapter, int sectionId);
    static void onTaskPointClicked(int chapter);
    void enableIcons(bool enabled);
    void updateTaskDirectionHint();
    void showTaskHint(int id, WorldBroadcast::HintMode mode);

    // The switch for the difficulty.
    bool isOpen(MissionDifficulty wanted) const;
    void onDifficultyBtnClicked();
    void updateDifficulty(MissionDifficulty newDifficulty, bool animate);
    void updateDifficultyIcon(bool animate);
    void updateSwitchVisibility();
    void updateMask(bool animate);

    // Coming and going.
    void playFadeInEffect();
    void playFadeOutEffect(std::function<void()> done);
    void refreshNameCard();
    void showSectionIconName();
    void showReputationBar(bool animate);

    UINodeRGBA* wndContainer = nullptr;
    UINodeRGBA* detailMapContainer = nullptr;
    UINodeRGBA* difficultyBtnGroup = nullptr;
    UIControlButton* btnDifficulty = nullptr;
    engine::Sprite* sprDifficulties[3] = {};
    engine::Sprite* sprEffect = nullptr;
    engine::Sprite* sprBack = nullptr;
    engine::Sprite* sprDifficultyMask = nullptr;
    engine::LabelTTF* lblLockHint = nullptr;
    UIMissionNameCard* missionNameCard = nullptr;
    UIReputationBar* reputationBar = nullptr;
    engine::Point reputationBarHome;
    TaskDirectionHint* directionHint = nullptr; // a child
    engine::Ref<engine::NodeAction> difficultyEffect;

    std::unique_ptr<DetailMissionMapController> map;
    std::map<int, std::shared_ptr<UIMissionSectionIcon>> icons; // by section; 0 is the task point
    std::map<int, MissionSummary> summaries;                    // by section

    int areaId = 0;
    MissionDifficulty difficulty = MissionDifficulty::normal;
    int lastSection = 0;
    MissionSelected onMissionSelected;
    bool hiding = true;
    bool fadeOutOnHide = false;
};

} // namespace qelvo
