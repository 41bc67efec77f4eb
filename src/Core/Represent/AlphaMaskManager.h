#pragma once

#include "Foundation/Singleton.h"

#include <string>

namespace qelvo {

namespace engine {
struct Image;
} // namespace engine

/// Pictures that ship as a JPEG and a mask of their own. None does so far. Any thread may decode.
class AlphaMaskManager : public Singleton<AlphaMaskManager, AlphaMaskManager> {
public:
    /// Before a picture is read. True when another file stands for it.
    bool changePath(std::string& /*path*/) { return false; }
    /// After it was decoded.
    void handleImage(const std::string& /*path*/, engine::Image& /*image*/) {}
};

} // namespace qelvo
