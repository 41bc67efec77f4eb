#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void add_ranks_classes(engine::LoaderLibrary&) {}

} // namespace qelvo
