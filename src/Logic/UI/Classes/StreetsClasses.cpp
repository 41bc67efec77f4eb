#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/Streets/UISuperiorSubordinateTag.h"

namespace qelvo {

void add_streets_classes(engine::LoaderLibrary& library) {
    library.add<UISuperiorSubordinateTag>("UISuperiorSubordinateTag");
}

} // namespace qelvo
