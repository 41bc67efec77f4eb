#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void add_arena_classes(engine::LoaderLibrary&) {}

} // namespace qelvo
