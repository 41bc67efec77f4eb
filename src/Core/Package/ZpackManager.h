#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"

#include <string>

namespace qelvo {

/// Serves the game's files from one package file, before the disk is asked.
class ZpackManager : public Singleton<ZpackManager, ZpackManager>,
                     private virtual FinalClass<ZpackManager, true> {
public:
    /// Looks the package up by its name, as any game file. What it holds is named relative to the search path
    /// that it was found on. False when there is no sound package: all files come from disk then.
    bool init(const std::string& packagePath);

private:
    class Impl;
};

} // namespace qelvo
