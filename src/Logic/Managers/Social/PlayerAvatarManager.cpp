/*
 * Brings pictures from the Java helper to sprites. setPlayerAvatarAsync shows a default if the
 * cache lacks the picture, notes the sprite's wish in spriteRequests and calls requestPath, which
 * gathers the callers waiting for one key in `pending`. The platform's callback takes that entry
 * out and runs them, and applyAnswer loads the file only if the sprite still wants this key.
 */
#include "Logic/Managers/Social/PlayerAvatarManager.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Engine/Base/Log.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Host/Jni.h"
#include "Engine/Textures/Textures.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/WorldBroadcast.h"
#include "platform/Application/Applications.h"

namespace qelvo {

namespace {

// The signature is a JNI descriptor and has to match the Java method exactly:
// "(Ljava/lang/String;Z)Z" takes a string and a boolean and returns a boolean. A failed lookup is
// logged, and the empty method is returned all the same.
engine::jni::Method platform(const char* name, const char* signature) {
    auto method = engine::jni::static_method("com/qelvo/tovik/tessik/avatar/AvatarHelper", name, signature);
    if (!method)
        engine::log("Cannot find AvatarHelper.%s:%s", name, signature);
    return method;
}

std::string default_avatar_path(int characterType) {
    const NpcFigureType* figure = client().npcModule.getNpcTypeById(characterType).figure;
    return figure ? figure->icon : client().imagePathConfig.getImageSrcPath("MALE_PLAYER_AVATAR");
}

float side_of(AvatarSize size) {
    return size == AvatarSize::badge ? 58 : size == AvatarSize::rank ? 82 : 72;
}

} // namespace

// Both are defined here because the header only forward-declares Sprite, while destroying a
// SpriteRequest lets go of its Ref.
PlayerAvatarManager::PlayerAvatarManager() = default;
PlayerAvatarManager::~PlayerAvatarManager() = default;

void PlayerAvatarManager::init() {
    setAvatarCacheDir(applications::get_ext_caches_dir());
}

// Sprites

void PlayerAvatarManager::setPlayerAvatarAsync(engine::Sprite* sprite, const std::string& key,
    int characterType, AvatarSize size, const char* defaultImage) {
    if (!sprite)
        return;
    const bool large = size == AvatarSize::large;
    if (key.empty() || !isAvatarInLocalCache(key, !large))
        setAvatarSprite(sprite, defaultImage ? defaultImage : default_avatar_path(characterType), size);

    // No answer comes for an empty key, so nothing would ever let go of the sprite.
    if (key.empty()) {
        // This also cancels an earlier request: a late answer for the old key finds nothing here
        // and can't replace the default picture.
        spriteRequests.erase(sprite);
        return;
    }
    // Replaces the sprite's older wish, if any. The Ref in the request keeps the sprite alive
    // until the answer comes.
    spriteRequests.insert_or_assign(sprite, SpriteRequest{sprite, key, size});
    requestPath(
        key, large, [this, sprite](const AvatarCallbackInfo& answer) { applyAnswer(sprite, answer); });
}

void PlayerAvatarManager::requestPath(
    const std::string& key, bool large, std::function<void(const AvatarCallbackInfo&)> then) {
    std::shared_ptr<Answer>& answer = pending[key];
    const bool first = !answer;
    if (first)
        answer = std::make_shared<Answer>();
    *answer += std::move(then);

    // Later callers for a key just join the fetch under way. A large picture is asked for
    // regardless, since that fetch may cover only the small one.
    if (first || large)
        obtainAvatarPath(key, !large, large);
}

void PlayerAvatarManager::onGetPlayerAvatarPathCallback(const AvatarCallbackInfo& answer) {
    // The entry leaves the map before its functions run, so one that asks for the same key again
    // starts a new entry instead of changing the event being raised. A key that nobody waits for
    // is ignored.
    if (const auto waiting = pending.extract(answer.avatarKey))
        (*waiting.mapped())(answer);
}

/// Without its request the sprite may be gone.
void PlayerAvatarManager::applyAnswer(engine::Sprite* sprite, const AvatarCallbackInfo& answer) {
    // If a sprite went from key A to key B, the answer for A stops here and leaves the request for
    // B in place.
    const auto found = spriteRequests.find(sprite);
    if (found == spriteRequests.end() || found->second.key != answer.avatarKey)
        return;
    // Moved into a local, the request is gone from the map on every path below, while its Ref
    // holds the sprite until the method returns.
    const SpriteRequest request = std::move(spriteRequests.extract(found).mapped());

    // A count of 1 means that only this request still holds the sprite, so there is no one left to
    // show it.
    const bool abandoned = sprite->count() == 1;
    if (abandoned || !answer.hasValidPath())
        return;
    const std::string& path = request.size == AvatarSize::large ? answer.largePath : answer.smallPath;
    if (path.empty())
        return;

    // An upload replaces the file under the same path.
    engine::Textures::instance().remove(path);
    setAvatarSprite(sprite, path, request.size);
}

void PlayerAvatarManager::setAvatarSprite(engine::Sprite* sprite, const std::string& path, AvatarSize size) {
    if (!load_picture(sprite, path))
        return;
    sprite->setVisible(true);
    if (size == AvatarSize::large)
        return sprite->setScale(1);
    // Has to follow the loading, as the content size is that of the new picture. Each axis is
    // scaled by itself, so the result is square: a 144 by 96 picture as a portrait gets 0.5 and
    // 0.75, which makes 72 by 72.
    sprite->setScaleX(side_of(size) / sprite->getContentSize().width);
    sprite->setScaleY(side_of(size) / sprite->getContentSize().height);
}

// The platform

void PlayerAvatarManager::setAvatarCacheDir(const std::string& dir) {
    platform("initWithCachePath", "(Ljava/lang/String;)V").call(dir);
}

void PlayerAvatarManager::openUploadAvatar() {
    platform("openUploadAvatar", "()V").call();
}

bool PlayerAvatarManager::isAvatarInLocalCache(const std::string& key, bool small) {
    return platform("isAvatarInLocalCache", "(Ljava/lang/String;Z)Z").call<bool>(key, small);
}

void PlayerAvatarManager::obtainAvatarPath(const std::string& key, bool small, bool large) {
    platform("obtainAvatarPath", "(Ljava/lang/String;ZZ)V").call(key, small, large);
}

void PlayerAvatarManager::onUploadAvatarSuccessCallback() {
    client().getWorldBroadcast()->onAvatarUploaded();
}

} // namespace qelvo
