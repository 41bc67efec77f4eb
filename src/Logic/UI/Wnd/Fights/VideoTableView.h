#pragma once

#include "Core/Protocols/Messages/Fights/Videos.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"

#include <memory>

namespace qelvo::engine {
class LabelTTF;
} // namespace qelvo::engine

namespace qelvo {

class Npc;
class UICellVideoPlayer;
class UITeamVideo;

/// The list of strategy videos, of which one is chosen and has its team shown.
class VideoTableView : private UITabViewCtrl {
public:
    void init(UITableView& list, UITeamVideo& team, engine::LabelTTF& capacity);

    /// Takes the manager's list, and chooses its first row.
    void refresh();
    bool empty() const { return videos.empty(); }
    void select(int index);
    void refreshPlayerInfor();
    /// The chosen one, if there is any.
    void playVideo() const;

private:
    /// Null when the chosen row is beyond the list.
    const StrategyVideo* chosen() const;
    /// Null for a row that is out of view.
    UICellVideoPlayer* cellAtIndex(int index) const;

    void refreshVideosCount();
    void refreshFollowPet(const StrategyVideo& video);
    void refreshSkills(const StrategyVideo& video);
    void refreshFightPower(const StrategyVideo& video);
    void refreshDesigInfo(const StrategyVideo& video);
    static std::shared_ptr<Npc> getFollowPetById(const StrategyVideo& video, long long id);

    unsigned numberOfCellsInTableView(engine::TableView*) override { return videos.size(); }
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* cell) override;

    UITableView* table = nullptr;
    UITeamVideo* teamVideo = nullptr;
    engine::LabelTTF* lblCapacity = nullptr;
    std::vector<StrategyVideo> videos;
    int selected = 0;
};

} // namespace qelvo
