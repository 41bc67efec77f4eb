#pragma once

#include "Logic/UI/UIWndBase.h"

#include <memory>

namespace qelvo {

class Npc;
class NpcFigure;

/// A little theatre, which is one large button: a window stands a pet or a picture on its stage, and moves
/// the curtains itself.
class UIPetImage : public UIWndBase {
public:
    UIPetImage();

    void setOnClick(std::function<void(UIPetImage*)> handler) { onClick = std::move(handler); }
    /// Off, the stage takes no touches at all.
    void setTouchShield(bool on) override;

    void showImage(bool visible);
    void showDesc(bool visible);
    void showDesc(const char* words);
    void setFloorVisible(bool visible);

    /// In the picture's place; the picture stays. Null leaves the stage empty.
    void showNpcOnStage(const std::shared_ptr<Npc>& pet, bool flipped);
    void removeNpcFromStage();
    const std::shared_ptr<NpcFigure>& getNpcFigureFromStage() const { return figure; }

    engine::Sprite* getSprImage() const { return sprImage; }
    engine::LabelTTF* getLblDesc() const { return lblDesc; }
    engine::Layer* getLayerStage() const { return layerStage; }
    engine::Layer* getLayerStageTop() const { return layerStageTop; }
    engine::Sprite* getSprCurtainL() const { return sprCurtainL; }
    engine::Sprite* getSprCurtainR() const { return sprCurtainR; }

private:
    engine::Sprite* sprImage = nullptr;
    engine::LabelTTF* lblDesc = nullptr;
    engine::Layer* layerStage = nullptr;
    engine::Layer* layerStageTop = nullptr;
    engine::Sprite* sprCurtainL = nullptr;
    engine::Sprite* sprCurtainR = nullptr;
    UIControlButton* btnAll = nullptr;
    engine::Sprite* sprFloor = nullptr;

    std::function<void(UIPetImage*)> onClick;
    std::shared_ptr<NpcFigure> figure;
};

} // namespace qelvo
