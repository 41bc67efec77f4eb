#pragma once

#include "Foundation/FinalClass.h"

namespace qelvo {

/// The place for timed activities that have no manager of their own. There are none, so nothing makes one.
class ActivityManager : private virtual FinalClass<ActivityManager, true> {
public:
    void init() {}
};

} // namespace qelvo
