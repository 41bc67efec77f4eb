#pragma once

#include "Engine/Nodes/Node.h"

namespace qelvo::engine {
class Sprite;
class SpriteBatch;
} // namespace qelvo::engine

namespace qelvo {

/// A sweep of rings that grow from the middle of its parent and fade, one after the other. Hidden before and
/// after.
class UIRadarScan : public engine::Node {
public:
    bool init() override;

    /// A sweep that is under way begins again.
    void show();
    void hide();

    void updateSize();
    void beginActions();
    void stopActions();

    void onExit() override;

private:
    void beginScanAction(engine::Sprite* ring, float wait, bool last);

    // Children.
    engine::SpriteBatch* batch = nullptr;
    engine::Sprite* rings[4] = {};
};

} // namespace qelvo
