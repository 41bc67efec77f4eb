#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void add_team_classes(engine::LoaderLibrary&) {}

} // namespace qelvo
