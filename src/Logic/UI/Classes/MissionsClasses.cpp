#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void add_missions_classes(engine::LoaderLibrary&) {}

} // namespace qelvo
