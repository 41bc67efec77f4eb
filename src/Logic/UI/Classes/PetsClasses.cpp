#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void add_pets_classes(engine::LoaderLibrary&) {}

} // namespace qelvo
