#pragma once

#include <functional>
#include <string>
#include <vector>

/// Facts about the application around the core. The Java side is asked on every call; without it a fact is
/// empty.
namespace qelvo::applications {

/// Who knows them, by the name of the Java method: the Java side, unless a test puts something else here.
extern std::function<std::string(const char* method)> source;

std::string get_application_name();
std::string get_application_version();
std::string get_application_identifier();

std::string get_tmp_dir();
std::string get_resources_dir();
std::vector<std::string> get_external_resources_dirs();
std::string get_caches_dir();
std::string get_ext_caches_dir();

/// The resource package's name, to be found along the search paths, and the folder that holds it.
std::string get_expansion_apk_file_name();
std::string get_expansion_apk_file_path();

// This platform has none of these.
inline std::string get_application_dir() {
    return {};
}
inline std::string get_application_short_version() {
    return {};
}
inline std::string get_documents_dir() {
    return {};
}

} // namespace qelvo::applications
