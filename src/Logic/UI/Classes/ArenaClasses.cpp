/*
 * Enters the arena's windows, cells and controls in the loader library, each under the name by
 * which a layout file asks for it. The function is one step of createWndLoader and keeps nothing
 * itself: its whole result is the filled library. The entries don't build on one another, so their
 * alphabetical order has no effect on the classes.
 */
#include "Engine/Layout/EngineLoaders.h"
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/Arena/AwardCells.h"
#include "Logic/UI/Ctrl/Arena/Boss/UICellWorldBossPlayerDetail.h"
#include "Logic/UI/Ctrl/Arena/Boss/UICellWorldBossPlayerInfo.h"
#include "Logic/UI/Ctrl/Arena/Boss/UICellWorldBossRank.h"
#include "Logic/UI/Ctrl/Arena/Boss/UICtrlWorldBossChallenge.h"
#include "Logic/UI/Ctrl/Arena/Seats/UIArenaNode.h"
#include "Logic/UI/Ctrl/Arena/Seats/UICellArena.h"
#include "Logic/UI/Ctrl/Arena/Seats/UICellArenaAward.h"
#include "Logic/UI/Ctrl/Arena/UICellLegionRank.h"
#include "Logic/UI/Wnd/Arena/Boss/UIBossSelection.h"
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossBuyTimes.h"
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossChallenge.h"
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossPlayerInfo.h"
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossRank.h"
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossRankAward.h"
#include "Logic/UI/Wnd/Arena/Ladder/UIArena.h"
#include "Logic/UI/Wnd/Arena/Ladder/UIArenaAward.h"
#include "Logic/UI/Wnd/Arena/Ladder/UIArenaEnter.h"
#include "Logic/UI/Wnd/Arena/Ladder/UITeamDetail.h"
#include "Logic/UI/Wnd/Arena/Legion/UILegionSelectBuff.h"
#include "Logic/UI/Wnd/Arena/Legion/UILegionWar.h"
#include "Logic/UI/Wnd/Arena/Legion/UILegionWarAwards.h"
#include "Logic/UI/Wnd/Arena/UIStarDiagram.h"

namespace qelvo {

// The string is what layouts have to spell, and the compiler doesn't compare it with the type
// beside it. Whoever renames a class has to decide about the string and the layouts as well.
void add_arena_classes(engine::LoaderLibrary& library) {
    library.add<UIArena>("UIArena");
    library.add<UIArenaAward>("UIArenaAward");
    library.add<UIArenaEnter>("UIArenaEnter");
    library.add<UIArenaNode>("UIArenaNode");
    // Names a loader because its layouts may set the properties of a layer; the entries without a
    // second type take the library's default loader.
    library.add<UIBossSelection, engine::LayerLoader>("UIBossSelection");
    library.add<UICellArena>("UICellArena");
    library.add<UICellArenaAward>("UICellArenaAward");
    library.add<UICellLegionRank>("UICellLegionRank");
    // Like UICellWorldBossRankAward below, this class has no header of its own name; its
    // declaration comes in with one of the other includes.
    library.add<UICellLegionWarAward>("UICellLegionWarAward");
    library.add<UICellWorldBossPlayerDetail>("UICellWorldBossPlayerDetail");
    library.add<UICellWorldBossPlayerInfo>("UICellWorldBossPlayerInfo");
    library.add<UICellWorldBossRank>("UICellWorldBossRank");
    library.add<UICellWorldBossRankAward>("UICellWorldBossRankAward");
    library.add<UICtrlWorldBossChallenge>("UICtrlWorldBossChallenge");
    library.add<UILegionSelectBuff>("UILegionSelectBuff");
    library.add<UILegionWar>("UILegionWar");
    library.add<UILegionWarAwards>("UILegionWarAwards");
    library.add<UIStarDiagram, engine::LayerLoader>("UIStarDiagram");
    library.add<UITeamDetail>("UITeamDetail");
    library.add<UIWorldBossBuyTimes>("UIWorldBossBuyTimes");
    library.add<UIWorldBossChallenge, engine::LayerLoader>("UIWorldBossChallenge");
    library.add<UIWorldBossPlayerInfo, engine::LayerLoader>("UIWorldBossPlayerInfo");
    library.add<UIWorldBossRank, engine::LayerLoader>("UIWorldBossRank");
    library.add<UIWorldBossRankAward>("UIWorldBossRankAward");
}

} // namespace qelvo
