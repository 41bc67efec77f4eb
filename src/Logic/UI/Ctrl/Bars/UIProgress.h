#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// A plain bar: a fill that is as wide as its share of `layerProgress`.
class UIProgress : public UIWndBase {
public:
    UIProgress();

    /// Of its layout file in client/ui/ctrl.
    virtual const char* getName() const { return "progress"; }

    /// Both numbers lose their sign and the value ends at the maximum, for the caller as well.
    void setProgress(int& value, int& maximum);

    void onLoaded() override;

private:
    engine::NineSlice* spr9Progress = nullptr;
    engine::Layer* layerProgress = nullptr;
};

} // namespace qelvo
