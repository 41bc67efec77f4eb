#pragma once

#include <string>

namespace qelvo {

/// Where the pictures of an avatar were stored.
struct AvatarCallbackInfo {
    std::string key;
    std::string largePath;
    std::string smallPath;
};

/// Pictures that players chose for themselves. Everybody has the standard one so far.
class PlayerAvatarManager {
public:
    void init() {}

    void onGetPlayerAvatarPathCallback(const AvatarCallbackInfo&) {}
    void onUploadAvatarSuccessCallback() {}
};

} // namespace qelvo
