/*
 * Turns the number of a kind into a new, initialised figure for the map, owned by the shared
 * pointer that is returned. What a number stands for is fixed by this switch alone, so changing a
 * number changes what existing data shows.
 */
#include "Foundation/SharedObject.h"
#include "Logic/MissionMap/Objects/MMECreatures.h"
#include "Logic/MissionMap/Objects/MMEProps.h"
#include "Logic/MissionMap/Objects/MMETravellers.h"

namespace qelvo {

std::shared_ptr<MMEDisplayBaseNode> make_display_object(int kind) {
    switch (kind) {
    // The base class itself serves as the plain figure without behaviour of its own.
    case 1:
        return make_shared_ccobject_with_init<MMEDisplayBaseNode>();
    case 2:
        return make_shared_ccobject_with_init<MMEEagle>();
    case 3:
        return make_shared_ccobject_with_init<MMECorsair>();
    case 4:
        return make_shared_ccobject_with_init<MMEDolphin>();
    case 5:
        return make_shared_ccobject_with_init<MMEAttackedShip>();
    case 6:
        return make_shared_ccobject_with_init<MMEWhale>();
    case 7:
        return make_shared_ccobject_with_init<MMEDropBox>();
    case 8:
        return make_shared_ccobject_with_init<MMEAutoDisplayover>();
    case 9:
        return make_shared_ccobject_with_init<MMEVolcano>();
    case 10:
        return make_shared_ccobject_with_init<MMEAutoMove>();
    case 11:
        return make_shared_ccobject_with_init<MMEShadowNpc>();
    // An unknown number gives null, not a plain figure, so callers have to test the result.
    default:
        return nullptr;
    }
}

} // namespace qelvo
