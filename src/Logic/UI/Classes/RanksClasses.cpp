/*
 * Enters the classes for ranks, credits, designations and reputation in the caller's loader
 * library, each under its own class name. The calls run in the order of the includes: first the
 * cells, then the smaller controls, then the windows. Keeping to that order makes it easy to see
 * whether a header has its entry.
 */
#include "Logic/UI/Classes/LayoutClasses.h"

#include "Logic/UI/Ctrl/Ranks/RankCells.h"
#include "Logic/UI/Ctrl/Ranks/UICellCreditExchange.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesig.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesigFigure.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesigSpecial.h"
#include "Logic/UI/Ctrl/Ranks/UICellReputation.h"
#include "Logic/UI/Ctrl/Ranks/UIRankAvatar.h"
#include "Logic/UI/Ctrl/Ranks/UIReputationBar.h"
#include "Logic/UI/Ctrl/Ranks/UIReputationBox.h"
#include "Logic/UI/Wnd/Ranks/UICreditExchange.h"
#include "Logic/UI/Wnd/Ranks/UICreditGet.h"
#include "Logic/UI/Wnd/Ranks/UIDesignation.h"
#include "Logic/UI/Wnd/Ranks/UIDesignationBar.h"
#include "Logic/UI/Wnd/Ranks/UIRank.h"
#include "Logic/UI/Wnd/Ranks/UIRankDesc.h"
#include "Logic/UI/Wnd/Ranks/UIReputation.h"

namespace qelvo {

void add_ranks_classes(engine::LoaderLibrary& library) {
    // This class and the three after it have no headers of their own names, so an include can
    // stand for several entries. The cell here isn't the UIRankAvatar further down, which is
    // entered separately.
    library.add<UICellRankAvatar>("UICellRankAvatar");
    library.add<UICellRank>("UICellRank");
    library.add<UICellRankAward>("UICellRankAward");
    library.add<UICellRankDesc>("UICellRankDesc");
    library.add<UICellCreditExchange>("UICellCreditExchange");
    library.add<UICellDesig>("UICellDesig");
    library.add<UICellDesigFigure>("UICellDesigFigure");
    library.add<UICellDesigSpecial>("UICellDesigSpecial");
    library.add<UICellReputation>("UICellReputation");
    library.add<UIRankAvatar>("UIRankAvatar");
    library.add<UIReputationBar>("UIReputationBar");
    library.add<UIReputationBox>("UIReputationBox");
    library.add<UICreditExchange>("UICreditExchange");
    library.add<UICreditGet>("UICreditGet");
    library.add<UIDesignation>("UIDesignation");
    library.add<UIDesignationBar>("UIDesignationBar");
    library.add<UIRank>("UIRank");
    library.add<UIRankDesc>("UIRankDesc");
    library.add<UIReputation>("UIReputation");
}

} // namespace qelvo
