/*
 * Enters the classes of the mission screens, and three for battle results and videos, in the
 * loader library that the caller hands in. Each call pairs a C++ type with a string that spells
 * the type's name. The function keeps nothing of its own and returns nothing, so the filled
 * library is its whole result.
 */
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/Fights/UICellVideoPlayer.h"
#include "Logic/UI/Ctrl/Missions/UICellMissionPreviewPet.h"
#include "Logic/UI/Ctrl/Missions/UICellMissionStarCondition.h"
#include "Logic/UI/Ctrl/Missions/UIMissionAwardResourceBar.h"
#include "Logic/UI/Ctrl/Missions/UIMissionBuffIcon.h"
#include "Logic/UI/Ctrl/Missions/UIMissionNameCard.h"
#include "Logic/UI/Ctrl/Missions/UIMissionPreviewPetAvatar.h"
#include "Logic/UI/Ctrl/Missions/UIMissionSectionIcon.h"
#include "Logic/UI/Ctrl/Missions/UIMissionStarbar.h"
#include "Logic/UI/Wnd/Fights/Result/UIBattleResult.h"
#include "Logic/UI/Wnd/Fights/UIStrategyVideo.h"
#include "Logic/UI/Wnd/Missions/Detail/UIMissionDetail.h"
#include "Logic/UI/Wnd/Missions/Detail/UISectionDetail.h"
#include "Logic/UI/Wnd/Missions/Endless/UIEndlessMissionAwards.h"
#include "Logic/UI/Wnd/Missions/Endless/UIMissionEndless.h"
#include "Logic/UI/Wnd/Missions/Endless/UISelectEnemyType.h"
#include "Logic/UI/Wnd/Missions/Endless/UISelectSelfBuff.h"
#include "Logic/UI/Wnd/Missions/UIMissionChapter.h"
#include "Logic/UI/Wnd/Missions/UIMissionDetailCloudMask.h"
#include "Logic/UI/Wnd/Missions/UISweepAward.h"
#include "Logic/UI/Wnd/Missions/UISweepSelect.h"

namespace qelvo {

// The compiler checks the type in the angle brackets but not the string beside it. Whoever renames
// a class has to change both, since a slip in the string still compiles.
void add_missions_classes(engine::LoaderLibrary& library) {
    library.add<UICellMissionPreviewPet>("UICellMissionPreviewPet");
    library.add<UICellMissionStarCondition>("UICellMissionStarCondition");
    // No include bears this cell's name. Its declaration comes in through another of the headers
    // above, so dropping one that looks idle can break this line.
    library.add<UICellSweepAward>("UICellSweepAward");
    library.add<UIEndlessMissionAwards>("UIEndlessMissionAwards");
    library.add<UIMissionAwardResourceBar>("UIMissionAwardResourceBar");
    library.add<UIMissionBuffIcon>("UIMissionBuffIcon");
    library.add<UIMissionChapter>("UIMissionChapter");
    library.add<UIMissionDetail>("UIMissionDetail");
    library.add<UIMissionDetailCloudMask>("UIMissionDetailCloudMask");
    library.add<UIMissionEndless>("UIMissionEndless");
    library.add<UIMissionNameCard>("UIMissionNameCard");
    library.add<UIMissionPreviewPetAvatar>("UIMissionPreviewPetAvatar");
    library.add<UIMissionSectionIcon>("UIMissionSectionIcon");
    library.add<UIMissionStarbar>("UIMissionStarbar");
    library.add<UISectionDetail>("UISectionDetail");
    library.add<UISelectEnemyType>("UISelectEnemyType");
    library.add<UISelectSelfBuff>("UISelectSelfBuff");
    library.add<UISweepAward>("UISweepAward");
    library.add<UISweepSelect>("UISweepSelect");

    // What follows a fight, and fights to watch.
    library.add<UIBattleResult>("UIBattleResult");
    // This cell and the window after it come from the fight folders, so they stand outside the
    // sorted run above.
    library.add<UICellVideoPlayer>("UICellVideoPlayer");
    library.add<UIStrategyVideo>("UIStrategyVideo");
}

} // namespace qelvo
