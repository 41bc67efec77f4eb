/*
 * Opens the feedback screen through a static Java method without arguments or result.
 */
#include "platform/Application/UMeng.h"

#include "Engine/Host/Jni.h"

namespace qelvo {

void UMeng::showFeedBack() {
    engine::jni::static_method("com/qelvo/tovik/operationtools/UMengFeedBack", "showFeedBack", "()V").call();
}

} // namespace qelvo
