#pragma once

#include "Logic/Managers/Arena/ArenaSeats.h"
#include "Logic/UI/UICellBase.h"

namespace qelvo {

class UIArenaNode;

/// A row of up to four seats, with its share of what marks their layer: the frame and the challenge mark of
/// an open layer, and the ledge with the layer's number below its last row.
class UICellArena : public UICellBase {
public:
    UICellArena();
    const char* getName() const override { return "cell_arena"; }
    void onLoaded() override;

    /// For the seats that are set afterwards.
    void setArenaId(long long id) { arenaId = id; }
    /// Spreads `count` seats, from `first` on, evenly over the row.
    void setArenaNodes(const std::vector<ArenaNode>& seats, int first, int count);

    void setLayerHintVisible(bool visible);
    void setLayerHintPath(const std::string& path);
    void setDecorateVisible(bool visible);
    void setChallengeLayerVisible(bool visible);
    void setChallengeLayerAlignment(AlignmentType alignment);
    void setBlueFrameState(BlueFrameState state);

private:
    engine::NineSlice* spr9Decorate = nullptr;
    engine::Sprite* sprLayer = nullptr;
    engine::Sprite* sprChallengeLayer = nullptr;
    engine::Node* nodeGroup = nullptr;
    engine::Node* blueFrameTop = nullptr;
    engine::Node* blueFrameBtm = nullptr;
    engine::Sprite* sprBlueLineLeft = nullptr;
    engine::Sprite* sprBlueLineRight = nullptr;
    UIArenaNode* nodes[ArenaLayer::seatsInRow] = {};

    long long arenaId = -1;
};

} // namespace qelvo
