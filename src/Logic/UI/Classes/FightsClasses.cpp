#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void add_fights_classes(engine::LoaderLibrary&) {}

} // namespace qelvo
