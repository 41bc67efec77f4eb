#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void add_layout_classes(engine::LoaderLibrary& library) {
    add_framework_classes(library);
    add_shell_classes(library);
    add_main_screen_classes(library);
}

} // namespace qelvo
