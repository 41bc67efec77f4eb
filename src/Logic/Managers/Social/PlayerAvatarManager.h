#pragma once

#include "Engine/Base/Counted.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

enum class AvatarSize {
    large,    // the large picture as it is
    portrait, // 72 points
    badge,    // 58 points, on the street map
    rank,     // 82 points
};

/// Where the avatar platform has stored the pictures of a key.
struct AvatarCallbackInfo {
    std::string avatarKey;
    std::string largePath;
    std::string smallPath;

    bool hasValidPath() const { return !largePath.empty() || !smallPath.empty(); }
};

/// Puts the pictures that players chose for themselves on sprites. The server names them by keys; the avatar
/// platform on the Java side fetches them.
class PlayerAvatarManager : private virtual FinalClass<PlayerAvatarManager, true> {
public:
    PlayerAvatarManager();
    ~PlayerAvatarManager();

    void init();

    /// The sprite gets the key's picture when it has come, unless it was given another key meanwhile. While
    /// the platform has to fetch it, and for an empty key, it shows `defaultImage`: for null, the icon of the
    /// character type; for an empty path, what it showed before. Sets the sprite's scale.
    void setPlayerAvatarAsync(engine::Sprite* sprite, const std::string& key, int characterType,
        AvatarSize size, const char* defaultImage = nullptr);
    /// At once, from a file. One that can't be read changes nothing.
    void setAvatarSprite(engine::Sprite* sprite, const std::string& path, AvatarSize size);

    /// Shows the avatar platform's screen on which players choose their picture.
    void openUploadAvatar();
    bool isAvatarInLocalCache(const std::string& key, bool small);
    /// The answer comes to onGetPlayerAvatarPathCallback in a later frame.
    void obtainAvatarPath(const std::string& key, bool small, bool large);

    void onGetPlayerAvatarPathCallback(const AvatarCallbackInfo& answer);
    void onUploadAvatarSuccessCallback();

private:
    using Answer = Event<const AvatarCallbackInfo&>;
    struct SpriteRequest {
        engine::Ref<engine::Sprite> sprite;
        std::string key;
        AvatarSize size;
    };

    void setAvatarCacheDir(const std::string& dir);
    void requestPath(const std::string& key, bool large, std::function<void(const AvatarCallbackInfo&)> then);
    void applyAnswer(engine::Sprite* sprite, const AvatarCallbackInfo& answer);

    std::map<std::string, std::shared_ptr<Answer>> pending;  // by key
    std::map<engine::Sprite*, SpriteRequest> spriteRequests; // what each asked for last
};

} // namespace qelvo
