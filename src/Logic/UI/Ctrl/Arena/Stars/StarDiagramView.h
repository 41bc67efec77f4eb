#pragma once

#include "Engine/Nodes/Layer.h"
#include "Foundation/Random.h"
#include "Foundation/Subscriptions.h"

#include <vector>

namespace qelvo::engine {
class RenderTexture;
class Sprite;
class SpriteBatch;
} // namespace qelvo::engine

namespace qelvo {

/// All players as twinkling stars, the top players as blinks, and the mark of the world boss, to lie over the
/// picture of the land. Stars and blinks are drawn into a picture of their own, where a mask wipes out those
/// that fell into the sea.
class StarDiagramView : public engine::Layer {
public:
    /// Autoreleased.
    static StarDiagramView* create() { return engine::create<StarDiagramView>(); }
    bool init() override;

    /// Shows what the StarDiagramManager and the WorldBossManager know now.
    void updateData();
    /// Off freezes the picture.
    void setIsDraw(bool on) { isDraw = on; }

    /// How many stars a cell with so many players gets, and how large they are.
    static int getDrawPoints(int players);
    static float getStarScale(int players);
    int getStarCount() const { return static_cast<int>(stars.size()); }

    void update(float dt) override;
    void draw() override;

private:
    void initView();
    void initRenderTexture();
    void initFixationStar();
    void initEffect();

    void updateBlink();
    void updateStars();
    void drawStar(engine::Point centre, int players);
    void updateBoss();

    void blinkStar();
    /// One of those chosen to twinkle. It may be gone after an update with few stars.
    int pickTwinkleTag();

    engine::RenderTexture* picture = nullptr;
    // Children of the picture.
    engine::SpriteBatch* starLayer = nullptr;
    engine::SpriteBatch* blinkLayer = nullptr;
    engine::Sprite* mask = nullptr;
    bool isDraw = true;

    std::vector<engine::Sprite*> stars; // by tag
    int maxStars = 1;
    std::vector<int> twinkleTags;
    float twinkleTime = 0;
    Random random;
    Subscriptions timers;
};

} // namespace qelvo
