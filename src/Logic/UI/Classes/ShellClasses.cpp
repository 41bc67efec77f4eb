#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/UIActiveBeauty.h"
#include "Logic/UI/Wnd/UIHelp.h"
#include "Logic/UI/Wnd/UINetwork.h"

namespace qelvo {

void add_shell_classes(engine::LoaderLibrary& library) {
    library.add<UIActiveBeauty>("UIActiveBeauty");
    library.add<UIHelp>("UIHelp");
    library.add<UINetwork>("UINetwork");
}

} // namespace qelvo
