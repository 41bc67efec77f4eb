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

    UIStyleLabelTTF* getLblTitle() const { return lblTitle; }
    UIStyleLabelTTF* getLblSummary() const { return lblSummary; }
    UIStyleLabelTTF* getLblDetail() const { return lblDetail; }

    void onTouchEnded(engine::Touch& touch) override;

private:
    UIStyleLabelTTF* lblTitle = nullptr;
    UIStyleLabelTTF* lblSummary = nullptr;
    UIStyleLabelTTF* lblDetail = nullptr;
    engine::Layer* layerMain = nullptr;
    engine::NineSlice* spr9Bcg = nullptr;
};

} // namespace qelvo
