#pragma once

#include "Logic/UI/UIWndBase.h"
#include "Logic/WorldBroadcast.h"

#include <functional>

namespace qelvo {

class UINodeRGBA;
class UIStarBar;
class UITaskHintIcon;
struct MissionSummary;

/// One section on a chapter's map: landmark and name, stars, and the mark of the tasks. Its layout is
/// "icon_section".
class UIMissionSectionIcon : public UIWndBase {
public:
    std::function<void(int chapterId, int sectionId)> onClick;

    UIMissionSectionIcon();

    /// Also takes it to its place on the map. A closed section hides it.
    void setMissionSummary(const MissionSummary& summary);
    void setAchievedStar(bool visible, int stars);
    void setBtnTouchEnabled(bool enabled);
    int getChapterId() const { return chapterId; }
    /// 0 for the task point.
    int getSectionId() const { return sectionId; }
    /// All that can be seen of it.
    UINodeRGBA* getNodeRGBA() const { return nodeRGBA; }

    void onLoaded() override;
    void onEnter() override;
    /// Touches are the button's and the map's.
    bool onTouchBegan(engine::Touch&) override { return false; }

private:
    bool isMeant(int id, WorldBroadcast::HintMode mode) const;
    void playHintEffect();

    UINodeRGBA* nodeRGBA = nullptr;
    engine::Sprite* sprMissionName = nullptr;
    engine::Sprite* sprStarBg = nullptr;
    UIStarBar* starBar = nullptr;
    UIControlButton* btnBcg = nullptr;
    UITaskHintIcon* hint = nullptr;

    int chapterId = 0;
    int sectionId = 0;
};

} // namespace qelvo
