#include "platform/Application/Applications.h"

#include "Engine/Host/Jni.h"

namespace qelvo::applications {

namespace jni = engine::jni;

namespace {

constexpr char java_class[] = "com/qelvo/tovik/applications/Applications";

std::string ask(const char* method) {
    return jni::static_method(java_class, method, "()Ljava/lang/String;").call<std::string>();
}

} // namespace

std::string get_application_name() {
    return ask("getAppName");
}
std::string get_application_version() {
    return ask("getVersion");
}
std::string get_application_identifier() {
    return ask("getPackageName");
}
std::string get_tmp_dir() {
    return ask("getTmpDir");
}
std::string get_resources_dir() {
    return ask("getInternalAssetsDir");
}
std::string get_caches_dir() {
    return ask("getCachesDir");
}
std::string get_ext_caches_dir() {
    return ask("getExtCachesDir");
}
std::string get_expansion_apk_file_name() {
    return ask("getExpansionAPKFileName");
}
std::string get_expansion_apk_file_path() {
    return ask("getExpansionApkFilePath");
}

std::vector<std::string> get_external_resources_dirs() {
    const auto method = jni::static_method(java_class, "getExternalAssetsDirs", "()[Ljava/lang/String;");
    return jni::to_texts(method.call<jni::Local<jobjectArray>>().get());
}

} // namespace qelvo::applications
