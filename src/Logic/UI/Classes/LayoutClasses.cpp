/*
 * Fills a loader library in two layers, the engine's classes first and then the game's, feature by
 * feature.
 */
#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

void registerWndLoader(engine::LoaderLibrary& library) {
    library.addEngineClasses();
    createWndLoader(library);
}

// Called alone, this leaves out the engine's classes. A feature's function has to be called here,
// or its names stay unknown to the library.
void createWndLoader(engine::LoaderLibrary& library) {
    add_framework_classes(library);
    add_shell_classes(library);
    add_main_screen_classes(library);
    add_settings_classes(library);
    add_pets_classes(library);
    add_fights_classes(library);
    add_team_classes(library);
    add_missions_classes(library);
    add_streets_classes(library);
    add_tasks_classes(library);
    add_arena_classes(library);
    add_carnival_classes(library);
    add_social_classes(library);
    add_ranks_classes(library);
    add_shop_classes(library);
}

} // namespace qelvo
