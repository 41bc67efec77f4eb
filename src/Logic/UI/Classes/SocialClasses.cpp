#include "Logic/UI/Classes/LayoutClasses.h"

#include "Logic/UI/Ctrl/Social/UIIconGender.h"
#include "Logic/UI/Ctrl/Social/UIIconRevenge.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"

namespace qelvo {

void add_social_classes(engine::LoaderLibrary& library) {
    library.add<UIIconGender>("UIIconGender");
    library.add<UIIconRevenge>("UIIconRevenge");
    library.add<UIPlayerPortrait>("UIPlayerPortrait");
}

} // namespace qelvo
