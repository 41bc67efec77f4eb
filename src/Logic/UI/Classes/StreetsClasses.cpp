#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void add_streets_classes(engine::LoaderLibrary&) {}

} // namespace qelvo
