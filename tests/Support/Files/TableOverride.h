#pragma once

#include "Engine/Files/Files.h"
#include "Support/Files/TempDir.h"

#include <string>
#include <string_view>
#include <vector>

namespace qelvo {

/// While it lives, whoever opens this file of the content reads this text.
class TableOverride {
public:
    TableOverride(std::string_view name, std::string_view text) {
        folder.write(name, text);
        engine::Files::instance().searchFirst(folder.path());
    }
    ~TableOverride() { engine::Files::instance().setSearchPaths(pathsBefore); }

private:
    TempDir folder;
    std::vector<std::string> pathsBefore = engine::Files::instance().searchPaths();
};

} // namespace qelvo
