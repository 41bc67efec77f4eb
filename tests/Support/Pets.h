#pragma once

namespace qelvo {

/// Loads the sample pets of content/ into the game, with their skills, buffs and texts, as the loading scene
/// does. Formulas need a Java machine: without one give ScriptCalculator an engine first.
void load_pets();
/// An engine for tests without a Java machine: a function of the scripts gives the sum of its arguments.
void add_up_formulas();

} // namespace qelvo
