#pragma once

#include <string>
#include <vector>

/// Facts about the application around the core. The Java side is asked on every call; without it a fact is
/// empty. A result stays valid until the next call of the same function.
namespace qelvo::applications {

const std::string& get_application_name();
const std::string& get_application_version();
const std::string& get_application_identifier();

const std::string& get_tmp_dir();
const std::string& get_resources_dir();
const std::vector<std::string>& get_external_resources_dirs();
const std::string& get_caches_dir();
const std::string& get_ext_caches_dir();

/// The resource package's name, to be found along the search paths, and the folder that holds it.
const std::string& get_expansion_apk_file_name();
const std::string& get_expansion_apk_file_path();

// This platform has none of these: always empty.
const std::string& get_application_dir();
const std::string& get_application_short_version();
const std::string& get_documents_dir();

} // namespace qelvo::applications
