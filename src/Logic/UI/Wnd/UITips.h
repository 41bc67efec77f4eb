#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// The popup that explains something: title, summary and detail, in a box as large as they need. Opened by
/// `uiSystem.showTips`.
class UITips : public UIWndBase {
public:
    UITips();

    /// An empty text takes no room.
    void showTips(const std::string& title, const std::string& summary, const std::string& detail);
    /// After a moment to read on.
    void hideTips();

    engine::Node* getLblTitle() const { return lblTitle; }
    engine::Node* getLblSummary() const { return lblSummary; }
    engine::Node* getLblDetail() const { return lblDetail; }

    void onTouchEnded(engine::Touch& touch) override;

private:
    // The labels show texts of any kind of label.
    engine::Node* lblTitle = nullptr;
    engine::Node* lblSummary = nullptr;
    engine::Node* lblDetail = nullptr;
    engine::Node* layerMain = nullptr;
    engine::Node* spr9Bcg = nullptr;
};

} // namespace qelvo
