/*
 * Switches the phone's location updates on and off through static Java methods, and passes each
 * reported position on to the listeners of the device's GPS.
 */
#include "platform/Map/Gps.h"

#include "Engine/Base/Log.h"
#include "Engine/Host/Jni.h"
#include "Foundation/Device/Device.h"

namespace qelvo {

namespace {

bool call(const char* name) {
    const auto method = engine::jni::static_method("com/qelvo/tovik/gps/GpsManager", name, "()V");
    if (!method)
        engine::log("Cannot find GpsManager::%s", name);
    method.call();
    // Says that the Java method exists, not that the GPS runs: the method itself returns nothing.
    return static_cast<bool>(method);
}

} // namespace

bool AndroidGps::openGps() {
    return call("openGps");
}
bool AndroidGps::closeGps() {
    return call("closeGps");
}

} // namespace qelvo

extern "C" JNIEXPORT void JNICALL Java_com_qelvo_tovik_gps_GpsManager_nativeLocationUpdated(
    JNIEnv*, jclass, jdouble latitude, jdouble longitude) {
    // Without a GPS on the device the position is dropped.
    if (qelvo::Gps* gps = qelvo::Device::getCurrentDevice()->getGps())
        gps->onLocationUpdated(*gps, {latitude, longitude});
}
