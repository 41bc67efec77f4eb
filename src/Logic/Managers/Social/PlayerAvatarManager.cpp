#include "Logic/Managers/Social/PlayerAvatarManager.h"

#include "Engine/Base/Log.h"
#include "Engine/Host/Jni.h"
#include "Logic/Shortcuts.h"
#include "Logic/WorldBroadcast.h"
#include "platform/Application/Applications.h"

namespace qelvo {

namespace {

engine::jni::Method platform(const char* name, const char* signature) {
    auto method = engine::jni::static_method("com/qelvo/tovik/tessik/avatar/AvatarHelper", name, signature);
    if (!method)
        engine::log("Cannot find AvatarHelper.%s:%s", name, signature);
    return method;
}

} // namespace

void PlayerAvatarManager::init() {
    setAvatarCacheDir(applications::get_ext_caches_dir());
}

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
