/*
 * Gets facts about the application from static Java methods. Those that are a single text go
 * through `source`, so replacing that function redirects them all; the list of external folders
 * asks Java directly.
 */
#include "platform/Application/Applications.h"

#include "Engine/Host/Jni.h"

namespace qelvo::applications {

namespace jni = engine::jni;

namespace {

constexpr char javaClass[] = "com/qelvo/tovik/applications/Applications";

} // namespace

// The signature stands for no arguments and a String as result, so each Java method named below
// must have that form.
std::function<std::string(const char*)> source = [](const char* method) {
    return jni::static_method(javaClass, method, "()Ljava/lang/String;").call<std::string>();
};

std::string get_application_name() {
    return source("getAppName");
}
std::string get_application_version() {
    return source("getVersion");
}
std::string get_application_identifier() {
    return source("getPackageName");
}
std::string get_tmp_dir() {
    return source("getTmpDir");
}
std::string get_resources_dir() {
    return source("getInternalAssetsDir");
}
std::string get_caches_dir() {
    return source("getCachesDir");
}
std::string get_ext_caches_dir() {
    return source("getExtCachesDir");
}
std::string get_expansion_apk_file_name() {
    return source("getExpansionAPKFileName");
}
std::string get_expansion_apk_file_path() {
    return source("getExpansionApkFilePath");
}

std::vector<std::string> get_external_resources_dirs() {
    // The result is an array, which `source` cannot return. The temporary that holds it lives to
    // the end of the statement, so to_texts can still read from it.
    const auto method = jni::static_method(javaClass, "getExternalAssetsDirs", "()[Ljava/lang/String;");
    return jni::to_texts(method.call<jni::Local<jobjectArray>>().get());
}

} // namespace qelvo::applications
