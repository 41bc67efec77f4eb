/*
 * Passes map requests to static methods of a Java class and turns the answers into native values.
 * Each request looks its method up again by name and signature. Converted coordinates come back at
 * once as the fields of a small Java object. Tile pictures come in separately, through the
 * exported function at the end, which hands them to `tileReceiver`.
 */
#include "platform/Map/AMapAPI.h"

#include "Engine/Base/Log.h"
#include "Engine/Host/JavaObject.h"
#include "Foundation/Calls.h"

#include <algorithm>
#include <vector>

namespace qelvo {

namespace jni = engine::jni;

namespace {

// Returns the method whether it was found or not; a miss is only logged, and only when there is a
// Java environment.
jni::Method service(const char* name, const char* signature) {
    auto method = jni::static_method("com/qelvo/tovik/amap/AMapAPI", name, signature);
    if (!method && jni::env()) // most tests run without Java
        engine::log("Cannot find AMapAPI::%s", name);
    return method;
}

} // namespace

void AMapAPI::setContainerSize(float width, float height) {
    service("setContainerSize", "(FF)V").call(width, height);
}

void AMapAPI::getTileData(const TileGID& tile) {
    service("getTileData", "(III)V").call(tile.x, tile.y, tile.z);
}

TileGID AMapAPI::getTiledGIDWithLocation(const LocationCoordinate& location, int zoom) {
    // Latitude goes first. Both are doubles, so the signature would not catch a swap.
    const jni::JavaObject tile(service("getTiledGIDWithLocation", "(DDI)Lcom/qelvo/tovik/amap/TileGID;")
                                   .call<jni::Local<>>(location.latitude, location.longitude, zoom));
    return {tile.getInt("x"), tile.getInt("y"), tile.getInt("z")};
}

MapPoint AMapAPI::locationToScreenPoint(const LocationCoordinate& location, int zoom) {
    const jni::JavaObject point(service("locationToScreenPoint", "(DDI)Lcom/qelvo/tovik/amap/ScreenPoint;")
                                    .call<jni::Local<>>(location.latitude, location.longitude, zoom));
    // Java answers in whole pixels here, but takes floats for the way back in
    // `screenPointToLocation`.
    return MapPoint(point.getInt("x"), point.getInt("y"));
}

LocationCoordinate AMapAPI::screenPointToLocation(const MapPoint& point, int zoom) {
    const jni::JavaObject place(
        service("screenPointToLocation", "(FFI)Lcom/qelvo/tovik/amap/LocationCoordinate;")
            .call<jni::Local<>>(static_cast<float>(point.x), static_cast<float>(point.y), zoom));
    return {place.getDouble("latitude"), place.getDouble("longitude")};
}

} // namespace qelvo

// Java finds this function by its name, which spells out package, class and method; renaming any
// of them on one side breaks the link.
extern "C" JNIEXPORT void JNICALL Java_com_qelvo_tovik_amap_AMapAPI_onTileTextureReceive(
    JNIEnv* env, jclass, jbyteArray data, jint size, jint x, jint y, jint z, jint tag) {
    // The smaller number keeps the copy inside the array: a size of 5000 with 4096 bytes copies
    // 4096. A null array counts as 0, and a negative size is turned away below as well.
    const jint count = data ? std::min(size, env->GetArrayLength(data)) : 0;
    if (count < 1)
        return;
    // Lives only until this function returns, so the receiver can't keep the pointer.
    std::vector<jbyte> bytes(static_cast<size_t>(count));
    env->GetByteArrayRegion(data, 0, count, bytes.data());
    qelvo::call_copy(
        qelvo::AMapAPI::getSingleton().tileReceiver, bytes.data(), count, qelvo::TileGID{x, y, z}, tag);
}
