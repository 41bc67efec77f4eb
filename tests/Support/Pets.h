#pragma once

#include "BuildPaths.h"

#include <string>

namespace qelvo {

/// Loads the pets of built content into the game, with their skills, buffs and texts, as the loading scene
/// does, and once in a process. Formulas need a Java machine: without one give ScriptCalculator an engine
/// first.
void load_pets(const std::string& content = BUILD_DIR "/content");
/// An engine for tests without a Java machine: a function of the scripts gives the sum of its arguments.
void add_up_formulas();

} // namespace qelvo
