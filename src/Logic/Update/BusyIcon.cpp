#include "Logic/Update/BusyIcon.h"

#include "Engine/Host/Jni.h"
#include "Logic/UI/Layers/MaskLayer.h"

namespace qelvo {

namespace {

void call(const char* method) {
    engine::jni::static_method("com/qelvo/tovik/busyicon/BusyIcon", method, "()V").call();
}

} // namespace

BusyIcon::~BusyIcon() {
    call("hideBusyIcon");
}

void BusyIcon::show() {
    call("showBusyIcon");
    MaskLayer::getSingleton().show();
}

void BusyIcon::hide() {
    call("hideBusyIcon");
    MaskLayer::getSingleton().hide();
}

} // namespace qelvo
