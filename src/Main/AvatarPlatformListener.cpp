// What the avatar platform reports.

#include "Engine/Host/Jni.h"
#include "Logic/Client.h"
#include "Logic/Managers/Social/PlayerAvatarManager.h"

using namespace qelvo;

extern "C" {

// The runtime finds this function by its name, which spells out the Java package, class and
// method; both sides have to be renamed together.
JNIEXPORT void JNICALL
Java_com_qelvo_tovik_tessik_avatar_AvatarPlatformListener_onGetPlayerAvatarPathCallback(
    JNIEnv*, jclass, jstring key, jstring largePath, jstring smallPath) {
    using engine::jni::to_text;
    // The strings are converted here, because their Java references end with this call.
    Client::getSingleton().getPlayerAvatarManager()->onGetPlayerAvatarPathCallback(
        {to_text(key), to_text(largePath), to_text(smallPath)});
}

JNIEXPORT void JNICALL
Java_com_qelvo_tovik_tessik_avatar_AvatarPlatformListener_onUploadAvatarSuccessCallback(JNIEnv*, jclass) {
    Client::getSingleton().getPlayerAvatarManager()->onUploadAvatarSuccessCallback();
}

} // extern "C"
