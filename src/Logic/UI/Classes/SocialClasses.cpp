#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void add_social_classes(engine::LoaderLibrary&) {}

} // namespace qelvo
