/*
 * Switches the plots' auto play off and later puts the remembered state back.
 */
#include "Logic/UI/Wnd/Shared/StoryPause.h"

#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Shortcuts.h"

#include <utility>

namespace qelvo {

void StoryPause::begin() {
    PlotManager& plots = client().plotManager;
    // A second `begin` would otherwise remember the false that the first one set.
    if (!savedAutoPlay)
        savedAutoPlay = plots.isAutoPlay();
    plots.setAutoPlay(false);
}

void StoryPause::end() {
    // The exchange empties the memory, so a repeated `end` changes nothing.
    if (const std::optional<bool> saved = std::exchange(savedAutoPlay, std::nullopt))
        client().plotManager.setAutoPlay(*saved);
}

} // namespace qelvo
