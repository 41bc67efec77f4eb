#pragma once

#include "Logic/UI/UIWndBase.h"

#include <memory>

namespace qelvo {

class Npc;
class NpcFigure;
class UIStarBar;

/// A pet on a pedestal, with its level and stars. Now and then it walks, casts or flinches by itself.
class UIPetFigure : public UIWndBase {
public:
    UIPetFigure();

    /// Null changes nothing.
    void setNpc(const std::shared_ptr<Npc>& pet);
    /// `setNpc`, then `setPetFigure`.
    void initFigure(const std::shared_ptr<Npc>& pet, const char* imagePath);
    /// Shows a picture on the pedestal. Null changes nothing.
    void setPetFigure(const char* imagePath);
    void setPetLevel(int level);
    /// Other counts than 0 to 6 change nothing.
    void setPetStar(int stars);
    void setPartVisible(bool levelVisible, bool starsVisible);

    void onLoaded() override { setTouchShield(false); }
    void onEnter() override;
    void update(float dt) override;

private:
    /// From here on its pets just stand.
    void onHide() override;

    void showNpcOnStage(const std::shared_ptr<Npc>& pet, bool flipped);
    void removeNpcFromStage();
    void act();

    engine::Sprite* sprAura = nullptr;
    engine::Sprite* sprStarFrame = nullptr;
    engine::Node* nodeFigurePos = nullptr;
    UIStarBar* starBar = nullptr;
    engine::LabelTTF* labLevel = nullptr;
    engine::Node* layerStar = nullptr;

    std::shared_ptr<NpcFigure> figure;
    float elapsed = 0; // seconds since the last act
    bool acts = true;
};

} // namespace qelvo
