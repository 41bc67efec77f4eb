#pragma once

#include "Engine/Nodes/Layer.h"

#include <vector>

namespace qelvo::engine {
class NineSlice;
} // namespace qelvo::engine

namespace qelvo {

class UILegion;

/// All legions at their places on the star diagram, with a line from the player's own to its enemy.
class LegionView : public engine::Layer {
public:
    /// Autoreleased.
    static LegionView* create() { return engine::create<LegionView>(); }
    bool init() override;

    /// Sets up a marker for each legion. Once.
    void initThroneDiagram();
    /// Colours the markers by who fights whom now, and lets them scan.
    void showLegions();
    void setLegionsState(int ownId, int enemyId);
    void initThroneLine();
    /// Ends all scans.
    void resetAllLegions();
    /// Legions don't move, so there is nothing to do.
    void updateData() {}

    bool isIndexValid(int index) const { return index >= 0 && index < std::ssize(markers); }

private:
    void initLegionView();

    std::vector<UILegion*> markers; // in the order of the legion table
    engine::NineSlice* throneLine = nullptr;
};

} // namespace qelvo
