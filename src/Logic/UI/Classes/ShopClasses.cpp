#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void add_shop_classes(engine::LoaderLibrary&) {}

} // namespace qelvo
