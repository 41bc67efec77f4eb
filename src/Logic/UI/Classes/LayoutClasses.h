#pragma once

#include "Engine/Layout/EngineLoaders.h"
#include "Engine/Layout/LoaderLibrary.h"

#include <span>

/// The game's classes that layout files may name. All of their names stand in one list, and each
/// feature supplies its loaders in a file of this folder:
///
///     library.add<UIStarBar>("UIStarBar");
///     library.add<UIMessage, engine::LayerLoader>("UIMessage"); // with the properties of a layer
///
/// A class with properties of its own brings the loader that knows them, derived from one of the engine's.
namespace qelvo {

std::span<const char* const> layout_class_names();

/// The classes of the list.
void registerWndLoader(engine::LoaderLibrary& library);

/// What all parts of the game have, listed or not.
void createWndLoader(engine::LoaderLibrary& library);

void add_framework_classes(engine::LoaderLibrary& library);
void add_shell_classes(engine::LoaderLibrary& library);
void add_main_screen_classes(engine::LoaderLibrary& library);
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
