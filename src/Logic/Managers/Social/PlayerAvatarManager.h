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
    void init();

    /// Shows the avatar platform's screen on which players choose their picture.
    void openUploadAvatar();
    bool isAvatarInLocalCache(const std::string& key, bool small);
    /// The answer comes to onGetPlayerAvatarPathCallback in a later frame.
    void obtainAvatarPath(const std::string& key, bool small, bool large);

    void onGetPlayerAvatarPathCallback(const AvatarCallbackInfo&) {}
    void onUploadAvatarSuccessCallback();

private:
    void setAvatarCacheDir(const std::string& dir);
};

} // namespace qelvo
