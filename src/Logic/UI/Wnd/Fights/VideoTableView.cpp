/*
 * Keeps a copy of the manager's videos and the index of the chosen one, and shows that one's team
 * beside the list. A touched row or a refresh leads to select(), which moves the check mark and
 * has the team redrawn. Rows take their mark from the same index when the table fills them, so
 * rows in and out of view agree. init() must come first, because the other methods use the
 * pointers it stores.
 */
#include "Logic/UI/Wnd/Fights/VideoTableView.h"

#include "Core/Npc/NpcModule.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/DesignationSystem/WornTitle.h"
#include "Logic/Fight/StrategyVideoManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Fights/UICellVideoPlayer.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/Team/UITeamVideo.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

void VideoTableView::init(UITableView& list, UITeamVideo& team, engine::LabelTTF& capacity) {
    table = &list;
    teamVideo = &team;
    lblCapacity = &capacity;

    attachTo(list);
    refreshVideosCount();
    team.setFightPower(0);
}

void VideoTableView::refresh() {
    videos = client().strategyVideoManager.getStrategyVideo();
    refreshVideosCount();
    table->reloadData();
    select(0);
}

void VideoTableView::refreshVideosCount() {
    lblCapacity->setString(
        text_format("%d/%d", videos.size(), client().strategyVideoManager.getMaxStrategy()));
}

// Rejects rows outside the list, so the index never becomes negative, and does nothing for the row
// already chosen. With 3 videos, 0 to 2 are accepted. An empty list leaves the old index in place,
// and chosen() then gives null.
void VideoTableView::select(int index) {
    if (index < 0 || index >= std::ssize(videos) || index == selected)
        return;

    // The old row must be looked up before the index changes. Either cell may be out of view;
    // onCellAtIndex marks it correctly when the table fills it.
    if (UICellVideoPlayer* before = cellAtIndex(selected))
        before->disCheck(true);
    selected = index;
    if (UICellVideoPlayer* now = cellAtIndex(selected))
        now->setCheck(true);
    refreshPlayerInfor();
}

void VideoTableView::refreshPlayerInfor() {
    // Reset comes before the check, so that an empty list doesn't leave the previous team on show.
    teamVideo->resetTeam();
    const StrategyVideo* video = chosen();
    if (!video)
        return;

    refreshFollowPet(*video);
    refreshSkills(*video);
    refreshFightPower(*video);
    refreshDesigInfo(*video);
}

void VideoTableView::refreshFollowPet(const StrategyVideo& video) {
    std::vector<int> types;
    for (const ResponsePetList& pet : video.get_pet_list())
        types.push_back(pet.get_type_id());
    read_stage_figures_ahead(types);

    // Positions follow the order of the ids. An id that isn't in the pet list still takes up its
    // position, with a null figure: if the second of three is missing, the third stays at position
    // 2.
    for (int position = 0; const long long id : video.get_follow_pet_ids())
        teamVideo->setFigure(getFollowPetById(video, id), position++, false);
}

void VideoTableView::refreshSkills(const StrategyVideo& video) {
    for (int slot = 0; const ResponseHeroSkills& skill : video.get_hero_skills())
        teamVideo->setSkill(skill.get_skill_id(), skill.get_level(), slot++);
}

void VideoTableView::refreshFightPower(const StrategyVideo& video) {
    teamVideo->setFightPower(video.get_fight());
}

void VideoTableView::refreshDesigInfo(const StrategyVideo& video) {
    const bool wearsOne = video.___exist("put_on_desig");
    teamVideo->setDeignationInfo(wearsOne ? worn_title(video.get_put_on_desig()) : DesigTipsInfo());
}

std::shared_ptr<Npc> VideoTableView::getFollowPetById(const StrategyVideo& video, long long id) {
    for (const ResponsePetList& pet : video.get_pet_list())
        if (pet.get_id() == id)
            return client().npcModule.createNpc(id, pet.get_type_id(), pet.get_level(), 0);
    return nullptr;
}

void VideoTableView::playVideo() const {
    if (const StrategyVideo* video = chosen())
        client().strategyVideoManager.updateFightVideo(
            video->get_video_id(), StrategyVideoManager::strategyVideo);
}

const StrategyVideo* VideoTableView::chosen() const {
    return selected < std::ssize(videos) ? &videos[selected] : nullptr;
}

UICellVideoPlayer* VideoTableView::cellAtIndex(int index) const {
    return table->cellInView<UICellVideoPlayer>(index);
}

void VideoTableView::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<UICellVideoPlayer*>(cell);
    if (!row || index >= videos.size())
        return;

    row->setVideoInfor(videos[index]);
    // Sets or clears the mark in both cases, so a cell that showed another row before doesn't keep
    // that row's mark.
    if (static_cast<int>(index) == selected)
        row->setCheck(false);
    else
        row->disCheck(false);
}

void VideoTableView::onTabCellTouched(UICellBase* cell) {
    select(static_cast<int>(cell->getIdx()));
}

} // namespace qelvo
