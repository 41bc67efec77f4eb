#pragma once

namespace qelvo {

/// The analytics service's screen on which players write what they think.
class UMeng {
public:
    static void showFeedBack();
};

} // namespace qelvo
