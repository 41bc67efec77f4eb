#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// The lines that lead from up to three prerequisites to one node of a skill tree. Other indexes than 0 to 2
/// are ignored.
class UISkillRelyLine : public UIWndBase {
public:
    static constexpr int lineCount = 3;

    UISkillRelyLine();

    void showRelyLine(int index, bool visible);
    /// Lays the line between two points of the tree, and lets it grow after `delay` seconds.
    void updateRelyLine(int index, engine::Point from, engine::Point to, float delay);
    void hideAllRelyLines();
    /// No line is waiting to grow.
    bool isHideAll() const;

    void onLoaded() override;

private:
    /// One line, and the node whose action is its wait.
    class RelyLine : public engine::Node {
    public:
        explicit RelyLine(engine::NineSlice* sprite) : sprite(sprite) {}

        void place(engine::Point from, engine::Point to, float delay);
        void hide();
        bool isPending() const { return numberOfRunningActions() > 0; }

    private:
        void grow();

        engine::NineSlice* sprite;
    };

    engine::NineSlice* sc9Lines[lineCount] = {};
    RelyLine* lines[lineCount] = {}; // children
};

} // namespace qelvo
