#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void add_tasks_classes(engine::LoaderLibrary&) {}

} // namespace qelvo
