#pragma once

#include "Engine/Audio/Audio.h"
#include "Engine/Director/Director.h"
#include "Engine/Director/Scheduler.h"

/// For the managers that follow the frames or play sound without being nodes. Not for headers.
namespace qelvo {

inline engine::Scheduler& scheduler() {
    return engine::Director::instance().scheduler();
}

inline engine::Audio& audio() {
    return engine::Audio::instance();
}

} // namespace qelvo
