#pragma once

#include "Engine/Layout/EngineLoaders.h"
#include "Engine/Layout/LoaderLibrary.h"

/// The game's classes that layout files may name. Each feature lists its own in a file of this folder:
///
///     library.add<UIStarBar>("UIStarBar");
///     library.add<UIMessage, engine::LayerLoader>("UIMessage"); // with the properties of a layer
///
/// A class with properties of its own brings the loader that knows them, derived from one of the engine's.
namespace qelvo {

/// All that layouts may name, the engine's classes included.
void registerWndLoader(engine::LoaderLibrary& library);

/// The game's classes, of all features:
void createWndLoader(engine::LoaderLibrary& library);
void add_framework_classes(engine::LoaderLibrary& library);
void add_shell_classes(engine::LoaderLibrary& library);
void add_main_screen_classes(engine::LoaderLibrary& library);
void add_settings_classes(engine::LoaderLibrary& library);
void add_pets_classes(engine::LoaderLibrary& library);
void add_fights_classes(engine::LoaderLibrary& library);
void add_team_classes(engine::LoaderLibrary& library);
void add_missions_classes(engine::LoaderLibrary& library);
void add_streets_classes(engine::LoaderLibrary& library);
void add_tasks_classes(engine::LoaderLibrary& library);
void add_arena_classes(engine::LoaderLibrary& library);
void add_carnival_classes(engine::LoaderLibrary& library);
void add_social_classes(engine::LoaderLibrary& library);
void add_ranks_classes(engine::LoaderLibrary& library);
void add_shop_classes(engine::LoaderLibrary& library);

} // namespace qelvo
