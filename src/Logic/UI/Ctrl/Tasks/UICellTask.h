#pragma once

#include "Logic/UI/UICellBase.h"

#include <memory>

namespace qelvo {

class VisibleTask;

/// A line of the task window's list: a book, or one task, a "page" of it.
class UICellTask : public UICellBase {
public:
    UICellTask();

    const char* getName() const override { return "cell_task"; }
    void onLoaded() override;

    void setBookMode(bool on);
    /// A book shows the book and the state of this task.
    void setContent(const std::shared_ptr<VisibleTask>& task, bool selected);
    /// A selected book is an open one.
    void setSelected(bool selected, bool animated);

    /// For the button over the task's state; it gets the task's id.
    void setOnClick(std::function<void(int taskId)> handler) { onClick = std::move(handler); }
    void setButtonTouchPriority(int priority);
    void setButtonVisible(bool visible);

private:
    void setBookContent(const VisibleTask& task);
    void setPageContent(const VisibleTask& task);
    void moveStateSprite(const VisibleTask& task);

    engine::Node* layerBook = nullptr;
    engine::Sprite* sprType = nullptr;
    engine::LabelTTF* lblSeries = nullptr;
    engine::Sprite* sprStateBook = nullptr;
    engine::Sprite* sprArrow = nullptr;
    engine::Node* layerDarkBook = nullptr;

    engine::Node* layerPage = nullptr;
    engine::Node* sprFade = nullptr;
    engine::Sprite* sprBcgPageDark = nullptr;
    engine::Sprite* sprBcgPageLight = nullptr;
    engine::Sprite* sprStatePage = nullptr;
    engine::Sprite* sprDifficulty = nullptr;
    engine::LabelTTF* lblTitle = nullptr;
    UIControlButton* btnAction = nullptr;

    float seriesWidth = 0, titleWidth = 0; // the room that the layout gives them
    bool bookMode = true;
    int taskId = -1;
    std::function<void(int)> onClick;
};

} // namespace qelvo
