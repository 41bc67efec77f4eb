#include "Logic/UI/Classes/LayoutClasses.h"

#include "Logic/UI/Ctrl/Ranks/UICellDesig.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesigFigure.h"
#include "Logic/UI/Ctrl/Ranks/UIReputationBar.h"
#include "Logic/UI/Ctrl/Ranks/UIReputationBox.h"
#include "Logic/UI/Wnd/Ranks/UIDesignationBar.h"

namespace qelvo {

void add_ranks_classes(engine::LoaderLibrary& library) {
    library.add<UICellDesig>("UICellDesig");
    library.add<UICellDesigFigure>("UICellDesigFigure");
    library.add<UIReputationBar>("UIReputationBar");
    library.add<UIReputationBox>("UIReputationBox");
    library.add<UIDesignationBar>("UIDesignationBar");
}

} // namespace qelvo
