#pragma once

#include "Logic/MissionMap/FrameWorker.h"
#include "Logic/UI/UIWndBase.h"

#include <memory>

namespace qelvo {

class Npc;
class NpcFigure;
class ZqSprite;

/// "boss_selection", the hub of the world boss: the bosses stand around a rift, alive if the player has got
/// as far as them, else as grey ghosts. A tapped one walks into the rift, and its challenge window opens.
class UIBossSelection : public UIWndBase {
public:
    UIBossSelection();

    void onLoaded() override;
    void onEnter() override;
    void update(float dt) override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    static constexpr int slotCount = 6, noSlot = -1;

    void onShow() override;
    void onHide() override;

    void showActivityTime();
    void showRemainTimes();
    void askBuyFights() const;

    // One figure at a time, so that opening doesn't stall a frame.
    void queueFigures();
    void queueFigure(int slot);
    void refreshFigures();
    void addAliveFigure(int slot, const std::shared_ptr<Npc>& boss);
    void addSoul(int slot, const std::shared_ptr<Npc>& boss);
    void removeFigures();

    int slotAt(engine::Point world) const;
    void select(int slot);
    void beamAway();
    void openChallenge();
    void cancelSelection();

    engine::Node* positionNode = nullptr;
    engine::Node* nodeSelection = nullptr;
    engine::Node* nodes[slotCount] = {};
    engine::LabelTTF* lblActivityTime = nullptr;
    engine::LabelTTF* lblRemainTimes = nullptr;
    engine::Sprite* sprGeosuture = nullptr;
    engine::Sprite* sprLight = nullptr;
    engine::Sprite* sprWorldBack = nullptr;

    // Children of positionNode; null where there is none.
    NpcFigure* figures[slotCount] = {};
    ZqSprite* souls[slotCount] = {};
    FrameWorker worker;
    int selected = noSlot;
};

} // namespace qelvo
