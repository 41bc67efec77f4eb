/*
 * Builds update packages in memory: a zip whose `updatelist.txt` has one tab-separated row for
 * each file, with the contents stored under the ids from those rows.
 */
#include "Support/Files/UpdatePackage.h"

#include "Foundation/Crypto/Md5.h"
#include "Support/Files/Zip.h"

namespace {

const std::string header = "id\trelative_path\tmd5\tfile_type\toperator_type\n";

} // namespace

std::string update_package(const std::vector<std::pair<std::string, std::string>>& files) {
    std::vector<std::pair<std::string, std::string>> packed = {{"updatelist.txt", header}};
    for (const auto& [path, content] : files) {
        // The list itself is the first entry, so the size before adding is the next free id: 1 for
        // the first file, then 2.
        const std::string id = std::to_string(packed.size());
        packed.front().second += id + '\t' + path + '\t' + md5_of(content) + "\t1\t2\n";
        packed.emplace_back(id, content);
    }
    return zip_of(packed);
}

// Neither the row nor its match with `id` is checked, so a test can describe a file wrongly on
// purpose.
std::string update_package_with_row(const std::string& row, const std::string& id) {
    return zip_of({{"updatelist.txt", header + row + '\n'}, {id, "data"}});
}

std::string md5_of(const std::string& text) {
    qelvo::Md5 digest;
    digest.append(text.data(), text.size());
    return digest.toString();
}
