#pragma once

#include "Engine/Files/Bytes.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"

#include <memory>
#include <string>

namespace qelvo {

/// Serves the game's files from one package file, before the disk is asked.
class ZpackManager : public Singleton<ZpackManager, ZpackManager>,
                     private virtual FinalClass<ZpackManager, true> {
public:
    /// Looks the package up by its name, as any game file. What it holds is named relative to the search path
    /// that it was found on. False when there is no sound package: all files come from disk then.
    bool init(const std::string& packagePath);

    // By full path. No file is found before `init` has succeeded.
    bool isFileExist(const std::string& path) const;
    /// No file when the package hasn't got it.
    engine::Bytes getDataByFileName(const std::string& path) const;

    // By the name that the file has in the package.
    bool getFileInfo(const std::string& name, unsigned& unpackedBytes, unsigned& storedBytes) const;
    /// How many bytes of its beginning it has read.
    unsigned readFileDataByName(const std::string& name, unsigned char* buffer, unsigned size) const;

private:
    class Impl;
    std::shared_ptr<const Impl> impl;
};

} // namespace qelvo
