#pragma once

#include "Logic/UI/UICellBase.h"

#include <string>

namespace qelvo::engine {
class ColorNode;
} // namespace qelvo::engine

namespace qelvo {

/// A designation on its ribbon, with its state and a mark for each special effect. 300 × 92 points.
class UICellDesig : public UICellBase {
public:
    UICellDesig();

    const char* getName() const override { return "cell_designation"; }

    /// Everything, as the player has this designation now. An unknown id changes nothing.
    void setDesignation(int id, bool isNew);

    void setProperty(const std::string& stateImageKey, const std::string& name, const std::string& imagePath,
        engine::Color3 nameColor, bool isNew);
    /// There are marks for up to three effects; more change nothing.
    void setCellStateProperty(int total, int finished);
    void setImageProperty(const std::string& imagePath);
    /// Takes the mark of a new one away.
    void removeHint();

    /// A selected one is larger.
    void playClickedEffect(bool selected, bool immediate);
    void setCellDark(bool dark);

    void onEnter() override;

private:
    void pulseHint();

    engine::Sprite* sprState = nullptr;
    engine::Sprite* sprBack = nullptr;
    UIStyleLabelTTF* lblDesigName = nullptr;
    engine::ColorNode* nodeAll = nullptr;
    engine::Node* nodeStates[3] = {};    // by the number of effects
    engine::Sprite* sprMarks[3][3] = {}; // in each of them
};

} // namespace qelvo
