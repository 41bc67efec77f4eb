#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void add_carnival_classes(engine::LoaderLibrary&) {}

} // namespace qelvo
