#pragma once

#include "Engine/Controls/EditBox.h"
#include "Logic/UI/UIWndBase.h"

#include <functional>
#include <string>

namespace qelvo::engine {
class LabelProtocol;
} // namespace qelvo::engine

namespace qelvo {

class UIControlButton;

/// Asks for a code of 8 to 14 characters. Who opens it gives it its texts and takes the code.
class UIExchangeCode : public UIWndBase, private engine::EditBoxDelegate {
public:
    UIExchangeCode();
    ~UIExchangeCode() override;

    void setTitle(const std::string& title);
    void setBtnString(const std::string& title);
    /// Shown while nothing is typed.
    void setDefaultString(const std::string& hint);
    /// Gets each code that is long enough. The window stays open.
    void setBtnCallBack(std::function<void(const std::string& code)> handler) { onCode = std::move(handler); }

    void onLoaded() override;
    void onShow() override { clear(); }
    void onHide() override { clear(); }
    /// Outside its panel it closes the window.
    void onTouchEnded(engine::Touch& touch) override;

private:
    void clear();
    void confirm();
    /// Whether the code is long enough; the button follows.
    bool check();
    void editBoxTextChanged(engine::EditBox*, const std::string&) override { check(); }
    void editBoxReturn(engine::EditBox*) override { confirm(); }

    engine::Layer* layerMain = nullptr;
    engine::Layer* layerEditBox = nullptr;
    engine::Node* lblTips = nullptr; // whoever opens the window may show it
    engine::LabelProtocol* lblTitle = nullptr;
    UIControlButton* button = nullptr;
    engine::Ref<engine::EditBox> box;
    std::function<void(const std::string&)> onCode;
};

} // namespace qelvo
