/*
 * Fills the loader library with the classes for pets: cells, figures and property bars as well as
 * the windows for details, growth, the manual and sales. Every entry ties a type to a string equal
 * to its name, and the calls share no state but the library. They are sorted by name and not by
 * folder, so a control and a window on the same subject may stand apart.
 */
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/Pets/Detail/UICellPetDetail.h"
#include "Logic/UI/Ctrl/Pets/Detail/UIPetDetailInfo.h"
#include "Logic/UI/Ctrl/Pets/Detail/UIPetObtain.h"
#include "Logic/UI/Ctrl/Pets/Detail/UIPetSkillIcons.h"
#include "Logic/UI/Ctrl/Pets/Growth/UIPropertyBars.h"
#include "Logic/UI/Ctrl/Pets/Growth/UITurntable.h"
#include "Logic/UI/Ctrl/Pets/Manual/UICellPetFosterFigure.h"
#include "Logic/UI/Ctrl/Pets/Manual/UICellPetManualHead.h"
#include "Logic/UI/Ctrl/Pets/Manual/UIPetManualCard.h"
#include "Logic/UI/Ctrl/Pets/UICellPetCommon.h"
#include "Logic/UI/Ctrl/Pets/UIPetFigure.h"
#include "Logic/UI/Ctrl/Pets/UIPetImage.h"
#include "Logic/UI/Wnd/Pets/Growth/UIEvolvePet.h"
#include "Logic/UI/Wnd/Pets/Growth/UIPetEvolveSuccess.h"
#include "Logic/UI/Wnd/Pets/Growth/UIPetFoster.h"
#include "Logic/UI/Wnd/Pets/Growth/UIUpgradePet.h"
#include "Logic/UI/Wnd/Pets/Manual/UIPetFosterFigure.h"
#include "Logic/UI/Wnd/Pets/Manual/UIPetManual.h"
#include "Logic/UI/Wnd/Pets/Manual/UIPetManualEvolve.h"
#include "Logic/UI/Wnd/Pets/UIDischarge.h"
#include "Logic/UI/Wnd/Pets/UIPetDetail.h"
#include "Logic/UI/Wnd/Pets/UIPetDetailSale.h"
#include "Logic/UI/Wnd/Pets/UIPetHandIn.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"
#include "Logic/UI/Wnd/Pets/UISureSaleNpc.h"

namespace qelvo {

// The class is a template argument, so it must be declared before its line. A new entry therefore
// needs its include as well as its call.
void add_pets_classes(engine::LoaderLibrary& library) {
    library.add<UICellPetCommon>("UICellPetCommon");
    library.add<UICellPetDetail>("UICellPetDetail");
    library.add<UICellPetFosterFigure>("UICellPetFosterFigure");
    // This cell, UICellPetManualHead and the window UIPetManual are three types whose names differ
    // by a few letters. Mixing up their strings would still compile.
    library.add<UICellPetManual>("UICellPetManual");
    library.add<UICellPetManualHead>("UICellPetManualHead");
    library.add<UIDischarge>("UIDischarge");
    library.add<UIDischargeProduct>("UIDischargeProduct");
    library.add<UIEvolvePet>("UIEvolvePet");
    // Neither the name nor an include of that name shows where this class comes from; one of the
    // pet headers above brings it in.
    library.add<UIJump>("UIJump");
    library.add<UIPetDetail>("UIPetDetail");
    library.add<UIPetDetailInfo>("UIPetDetailInfo");
    library.add<UIPetDetailSale>("UIPetDetailSale");
    library.add<UIPetEvolveSuccess>("UIPetEvolveSuccess");
    library.add<UIPetFigure>("UIPetFigure");
    library.add<UIPetFoster>("UIPetFoster");
    library.add<UIPetFosterFigure>("UIPetFosterFigure");
    library.add<UIPetHandIn>("UIPetHandIn");
    library.add<UIPetImage>("UIPetImage");
    library.add<UIPetLotteryPetDetail>("UIPetLotteryPetDetail");
    library.add<UIPetManual>("UIPetManual");
    library.add<UIPetManualCard>("UIPetManualCard");
    library.add<UIPetManualEvolve>("UIPetManualEvolve");
    library.add<UIPetObtain>("UIPetObtain");
    // Singular and plural are two classes, and each needs its own entry.
    library.add<UIPetSkillIcon>("UIPetSkillIcon");
    library.add<UIPetSkillIcons>("UIPetSkillIcons");
    library.add<UIPropertyBar>("UIPropertyBar");
    library.add<UIPropertyBarCommon>("UIPropertyBarCommon");
    library.add<UIPropertyChangeBar>("UIPropertyChangeBar");
    library.add<UISureSaleNpc>("UISureSaleNpc");
    library.add<UITurntable>("UITurntable");
    library.add<UIUpgradePet>("UIUpgradePet");
}

} // namespace qelvo
