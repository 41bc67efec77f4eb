/*
 * Applies an unpacked package to the storage in three stages: read the list, check all of it, then
 * carry it out entry by entry. Paths are normalised while reading, so the later stages can append
 * them straight to a directory. The check stage changes nothing on disk, and its first error ends
 * the work. Placing files moves them out of the package, so another attempt needs the package
 * unpacked again.
 */
#include "Core/Update/UpdateList.h"

#include "Engine/Files/Files.h"
#include "Foundation/Crypto/Md5.h"
#include "Foundation/IO/File/Files.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Strings.h"

#include <algorithm>
#include <set>
#include <vector>

namespace qelvo {

namespace {

struct FileInfor {
    // The list stores these as numbers, so the order of the names must stay. The fields are plain
    // ints to let check_list see values outside the enums.
    enum Type { Directory, File };
    enum Operator { Add, Delete, Replace };

    std::string id; // the file's name in the package
    std::string relativePath;
    std::string md5;
    int fileType = Directory;
    int operatorType = Add;

    bool placesFile() const { return fileType == File && operatorType != Delete; }
    bool addsDirectory() const { return fileType == Directory && operatorType == Add; }
};

/// The path with one slash before each part, "/" for the directory itself. Empty when it leads outside.
std::string inside(std::string path) {
    // `a\b/./c` becomes `/a/b/c`. A `..` is refused even where it would stay inside, as in
    // `a/../b`.
    std::replace(path.begin(), path.end(), '\\', '/');
    std::string result;
    for (const std::string& part : strings::split(path, '/')) {
        if (part == "..")
            return {};
        if (!part.empty() && part != ".")
            result += '/' + part;
    }
    return result.empty() ? "/" : result;
}

std::string getFileMd5(const std::string& path) {
    const engine::Bytes content = engine::Files::instance().read(path);
    Md5 md5;
    md5.append(content.text().data(), content.size());
    return md5.toString();
}

std::vector<FileInfor> readUpdateList(const std::string& package) {
    static const auto fields = RowFields<FileInfor>()
                                   .col("id", &FileInfor::id)
                                   .col("relative_path", &FileInfor::relativePath)
                                   .col("md5", &FileInfor::md5)
                                   .col("file_type", &FileInfor::fileType)
                                   .col("operator_type", &FileInfor::operatorType);
    std::vector<FileInfor> list;
    TabFile table;
    // A list that can't be opened leaves the result empty, which check_list reports as
    // UpdateError::Files.
    if (table.open((package + "/updatelist.txt").c_str()))
        read_rows(table, fields, [&](FileInfor& file) {
            file.id = inside(file.id);
            file.relativePath = inside(file.relativePath);
            list.push_back(std::move(file));
        });
    return list;
}

UpdateError check_list(const std::vector<FileInfor>& list, const std::string& package) {
    std::set<std::string> ids;
    for (const FileInfor& file : list) {
        if (file.operatorType < FileInfor::Add || file.operatorType > FileInfor::Replace)
            return UpdateError::Operator;
        if (file.fileType != FileInfor::Directory && file.fileType != FileInfor::File)
            return UpdateError::FileType;
        // A list may begin with the storage itself, but not delete or replace it.
        if (file.relativePath.empty() || (file.relativePath == "/" && !file.addsDirectory()))
            return UpdateError::Files;
        // Deletions and directories take nothing from the package, so they have no id or digest to
        // check.
        if (!file.placesFile())
            continue;
        // An id may serve only one entry, because its file is moved away and would be gone for the
        // second.
        if (file.id.empty() || !ids.insert(file.id).second || !files::is_file(package + file.id))
            return UpdateError::Files;
        // The texts are compared as they are, so the list must write digests in the form that
        // Md5::toString gives.
        if (getFileMd5(package + file.id) != file.md5)
            return UpdateError::Digest;
    }
    return list.empty() ? UpdateError::Files : UpdateError::None;
}

/// What is to go may be gone already, when this package was applied half way before.
void deleteDirOrFile(const FileInfor& file, const std::string& storage) {
    const std::string target = storage + file.relativePath;
    // A directory is emptied first, then removed itself by the call below.
    if (file.fileType == FileInfor::Directory)
        files::clear_directory(target);
    files::remove_file(target);
}

bool addDirOrFile(const FileInfor& file, const std::string& package, const std::string& storage) {
    const std::string target = storage + file.relativePath;
    if (file.fileType == FileInfor::Directory)
        return files::resursionCreateDir(target);
    // The path starts with a slash, so rfind finds one: for `/a/b.txt` this creates `/a` below the
    // storage. A failure here is left to show in the move.
    files::resursionCreateDir(target.substr(0, target.rfind('/')));
    return files::move(package + file.id, target);
}

UpdateError parseUpdateList(
    const std::vector<FileInfor>& list, const std::string& package, const std::string& storage) {
    UpdateError errorCode = UpdateError::None;
    // Entries run in list order, so deleting a directory after files were placed in it takes them
    // along.
    for (const FileInfor& file : list) {
        // A new file takes the old one's place in one step, so that one of the two is there at any moment.
        const bool overwrites = file.placesFile() && !files::is_directory(storage + file.relativePath);
        // Replacing a directory empties and removes it before it is made anew; replacing a file
        // goes straight to the move.
        if (file.operatorType != FileInfor::Add && !overwrites)
            deleteDirOrFile(file, storage);
        // A failure is remembered, but the remaining entries are still carried out and nothing is
        // rolled back.
        if (file.operatorType != FileInfor::Delete && !addDirOrFile(file, package, storage))
            errorCode = UpdateError::Files;
    }
    // Done after failures too, since other entries may have changed the storage.
    engine::Files::instance().forgetFound();
    return errorCode;
}

} // namespace

UpdateError apply_package(const std::string& package, const std::string& storage) {
    const std::vector<FileInfor> fileInfos = readUpdateList(package);
    const UpdateError errorCode = check_list(fileInfos, package);
    return errorCode == UpdateError::None ? parseUpdateList(fileInfos, package, storage) : errorCode;
}

} // namespace qelvo
