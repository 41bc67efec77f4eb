#include "platform/Application/Applications.h"

#include "Engine/Host/Jni.h"

namespace qelvo::applications {

namespace jni = engine::jni;

namespace {

constexpr char java_class[] = "com/qelvo/tovik/applications/Applications";

std::string ask(const char* method) {
    return jni::static_method(java_class, method, "()Ljava/lang/String;").call<std::string>();
}

const std::string& nothing() {
    static const std::string empty;
    return empty;
}

} // namespace

const std::string& get_application_name() {
    static std::string name;
    return name = ask("getAppName");
}

const std::string& get_application_version() {
    static std::string version;
    return version = ask("getVersion");
}

const std::string& get_application_identifier() {
    static std::string identifier;
    return identifier = ask("getPackageName");
}

const std::string& get_tmp_dir() {
    static std::string dir;
    return dir = ask("getTmpDir");
}

const std::string& get_resources_dir() {
    static std::string dir;
    return dir = ask("getInternalAssetsDir");
}

const std::vector<std::string>& get_external_resources_dirs() {
    static std::vector<std::string> dirs;
    dirs.clear();
    const auto method = jni::static_method(java_class, "getExternalAssetsDirs", "()[Ljava/lang/String;");
    const auto found = method.call<jni::Local<jobjectArray>>();
    const jsize count = found ? jni::env()->GetArrayLength(found.get()) : 0;
    for (jsize i = 0; i < count; ++i) {
        const jni::Local<> dir = jni::env()->GetObjectArrayElement(found.get(), i);
        dirs.push_back(jni::to_text(static_cast<jstring>(dir.get())));
    }
    return dirs;
}

const std::string& get_caches_dir() {
    static std::string dir;
    return dir = ask("getCachesDir");
}

const std::string& get_ext_caches_dir() {
    static std::string dir;
    return dir = ask("getExtCachesDir");
}

const std::string& get_expansion_apk_file_name() {
    static std::string name;
    return name = ask("getExpansionAPKFileName");
}

const std::string& get_expansion_apk_file_path() {
    static std::string path;
    return path = ask("getExpansionApkFilePath");
}

const std::string& get_application_dir() {
    return nothing();
}
const std::string& get_application_short_version() {
    return nothing();
}
const std::string& get_documents_dir() {
    return nothing();
}

} // namespace qelvo::applications
