#pragma once

#include "Engine/Layout/EngineLoaders.h"
#include "Engine/Layout/LoaderLibrary.h"

/// The game's classes that layout files may name, one list for each part of the game:
///
///     library.add<UIStarBar>("UIStarBar");
///     library.add<UIMessage, engine::LayerLoader>("UIMessage"); // with the properties of a layer
///
/// A class with properties of its own brings the loader that knows them, derived from one of the engine's.
namespace qelvo {

void add_layout_classes(engine::LoaderLibrary& library);

void add_framework_classes(engine::LoaderLibrary& library);
void add_shell_classes(engine::LoaderLibrary& library);
void add_main_screen_classes(engine::LoaderLibrary& library);

} // namespace qelvo
