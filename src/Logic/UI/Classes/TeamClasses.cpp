/*
 * Enters the classes for the team, its skills and its videos in the caller's loader library, each
 * under its own name. Controls and windows are mixed, since the list is sorted by name.
 */
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/Team/UICellAbility.h"
#include "Logic/UI/Ctrl/Team/UIPlayerSkill.h"
#include "Logic/UI/Ctrl/Team/UISkillContractNode.h"
#include "Logic/UI/Ctrl/Team/UISkillGroove.h"
#include "Logic/UI/Ctrl/Team/UISkillRelyLine.h"
#include "Logic/UI/Ctrl/Team/UISkillTree.h"
#include "Logic/UI/Ctrl/Team/UITeamCtrl.h"
#include "Logic/UI/Ctrl/Team/UITeamVideo.h"
#include "Logic/UI/Wnd/Team/UICharacterSkill.h"
#include "Logic/UI/Wnd/Team/UISkill.h"
#include "Logic/UI/Wnd/Team/UITeam.h"

namespace qelvo {

void add_team_classes(engine::LoaderLibrary& library) {
    library.add<UICellAbility>("UICellAbility");
    // No include is named after this cell, nor after UIIconSkill, UISkillNode or
    // UITeamExtraProperty. Their declarations come in with the other headers, so those can't be
    // dropped for seeming unused.
    library.add<UICellSkill>("UICellSkill");
    library.add<UICharacterSkill>("UICharacterSkill");
    library.add<UIIconSkill>("UIIconSkill");
    library.add<UIPlayerSkill>("UIPlayerSkill");
    library.add<UISkill>("UISkill");
    library.add<UISkillContractNode>("UISkillContractNode");
    library.add<UISkillGroove>("UISkillGroove");
    library.add<UISkillNode>("UISkillNode");
    library.add<UISkillRelyLine>("UISkillRelyLine");
    library.add<UISkillTree>("UISkillTree");
    library.add<UITeam>("UITeam");
    library.add<UITeamCtrl>("UITeamCtrl");
    library.add<UITeamExtraProperty>("UITeamExtraProperty");
    library.add<UITeamVideo>("UITeamVideo");
}

} // namespace qelvo
