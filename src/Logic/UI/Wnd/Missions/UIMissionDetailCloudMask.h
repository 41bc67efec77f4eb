#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "mission_detail_cloud_mask": the clouds around a chapter's map. They take no touches.
class UIMissionDetailCloudMask : public UIWndBase {
public:
    void onLoaded() override { setTouchEnabled(false); }
};

} // namespace qelvo
