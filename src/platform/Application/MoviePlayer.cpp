/*
 * Passes commands to the Java video controller and brings its notices back as events. The exported
 * functions at the end carry no player, so `tell` fires the event on the one in `current`.
 */
#include "platform/Application/MoviePlayer.h"

#include "Engine/Files/Files.h"
#include "Engine/Host/Jni.h"

namespace qelvo {

namespace jni = engine::jni;

namespace {

constexpr char javaClass[] = "com/qelvo/tovik/video/VideoController";

// Not owned: the constructor enters the player, and the destructor takes it out.
MoviePlayer* current = nullptr;

// The member pointer picks which event to fire. A notice that arrives when there is no player is
// dropped.
void tell(Event<> MoviePlayer::*event) {
    if (current)
        (current->*event)();
}

} // namespace

MoviePlayer::MoviePlayer() {
    current = this;
}

MoviePlayer::~MoviePlayer() {
    // The next movie may have begun before this player goes.
    if (current == this)
        current = nullptr;
}

void MoviePlayer::play(const std::string& path) {
    // Java gets the full path, as it does not know the game's search paths.
    jni::static_method(javaClass, "playVideo", "(Ljava/lang/String;)V")
        .call(engine::Files::instance().fullPath(path));
}

void MoviePlayer::stop() {
    jni::static_method(javaClass, "stopVideo", "()V").call();
}

void MoviePlayer::resume() {
    jni::static_method(javaClass, "resumeVideo", "()V").call();
}

} // namespace qelvo

extern "C" {

JNIEXPORT void JNICALL Java_com_qelvo_tovik_video_VideoController_videoBeganNotify(JNIEnv*, jclass) {
    qelvo::tell(&qelvo::MoviePlayer::onVideoBegan);
}

JNIEXPORT void JNICALL Java_com_qelvo_tovik_video_VideoController_videoFinishedNotify(JNIEnv*, jclass) {
    qelvo::tell(&qelvo::MoviePlayer::onVideoFinished);
}

JNIEXPORT void JNICALL Java_com_qelvo_tovik_video_VideoController_videoTouchedNotify(JNIEnv*, jclass) {
    qelvo::tell(&qelvo::MoviePlayer::onVideoTouched);
}

} // extern "C"
